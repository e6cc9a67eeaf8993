namespace Velmora.Engine.Rendering;

/// <summary>Things of the graphics card that are no longer needed. They may be given up on any thread, but only the loop may free them.</summary>
sealed class GlGarbage
{
    readonly Lock gate = new();
    List<Action> waiting = [], collected = [];

    public void Add(Action free)
    {
        lock (gate)
            waiting.Add(free);
    }

    public void Collect()
    {
        lock (gate)
            (waiting, collected) = (collected, waiting);
        foreach (var free in collected)
            free();
        collected.Clear();
    }
}
