/*
 * Keeps R3's work items in order of registration and moves each on once per Run, dropping those
 * that finish or throw.
 */
using R3;

namespace Velmora.Engine.Timing;

/// <summary>Lets R3 run its frame operators in one phase of the loop.</summary>
sealed class FrameSource(LoopClock clock) : FrameProvider
{
    readonly List<IFrameRunnerWorkItem> items = [];

    public override long GetFrameCount() => clock.FrameCount;
    public override void Register(IFrameRunnerWorkItem callback) => items.Add(callback);

    public void Run()
    {
        // Items registered during the run land behind this count and have their first turn in the
        // next one.
        var count = items.Count;
        var kept = 0;
        for (var i = 0; i < count; i++)
        {
            var item = items[i];
            var goesOn = false;
            try
            {
                goesOn = item.MoveNext(clock.FrameCount);
            }
            catch (Exception error)
            {
                Log.Error(error, "A frame operator failed");
            }
            // Closes gaps in place: of A, B, C with B finished, C moves to index 1 and one slot is
            // removed from index 2.
            if (goesOn)
                items[kept++] = item;
        }
        if (kept < count)
            items.RemoveRange(kept, count - kept);
    }
}
