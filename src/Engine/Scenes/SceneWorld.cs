/*
 * Keeps one list of components for each kind of callback and calls them in list order. A
 * component's Slots hold its index in each of those lists, or -1 where it has no place, so
 * Unregister needs no search. Unregister only empties the place, because removing it would shift
 * the others under a loop that may be running; Run closes such gaps once its loop is over. Each
 * Run first gives the waiting components their start.
 */
using System.Reflection;

namespace Velmora.Engine.Scenes;

/// <summary>
/// Knows which components want which callback, and calls them in the order in which they were enabled. What is enabled during
/// a round has its first turn in the next one.
/// </summary>
public sealed class SceneWorld
{
    enum Round { Start, Update, PhysicsStep, LateUpdate }

    /// <summary>
    /// One answer per callback for each class, in the order of Callbacks, which must match the
    /// order of Round.
    /// </summary>
    static readonly Dictionary<Type, bool[]> Wishes = [];
    static readonly string[] Callbacks =
        [nameof(Component.OnStart), nameof(Component.OnUpdate), nameof(Component.OnPhysicsStep), nameof(Component.OnLateUpdate)];

    readonly List<Component?>[] rounds = [[], [], [], []];
    readonly List<SceneObject> doomed = [];

    /// <summary>Where objects without a parent go.</summary>
    public Scene? SceneForNewObjects { get; set; }

    public void RunStarts()
    {
        // A start may enable further components, whose start belongs to the same frame.
        var waiting = rounds[(int)Round.Start];
        // Count is read again on each turn, so components registered by an OnStart are reached by
        // this same loop.
        for (var i = 0; i < waiting.Count; i++)
            if (waiting[i] is { } component)
            {
                // Given up before the call: if OnStart disables its component, Unregister must not
                // touch a place in a list that is about to be cleared.
                component.Slots[(int)Round.Start] = -1;
                waiting[i] = null;
                component.IsStarted = true;
                component.Guard(static c => c.OnStart());
            }
        waiting.Clear();
    }

    public void RunUpdates() => Run(Round.Update, static c => c.OnUpdate());
    public void RunPhysicsStep() => Run(Round.PhysicsStep, static c => c.OnPhysicsStep());
    public void RunLateUpdates() => Run(Round.LateUpdate, static c => c.OnLateUpdate());

    public void DestroyLater(SceneObject target) => doomed.Add(target);

    public void DestroyDoomed()
    {
        // Count is read again on each turn, so what is doomed during a destruction goes in the
        // same pass.
        for (var i = 0; i < doomed.Count; i++)
            doomed[i].DestroyNow();
        doomed.Clear();
    }

    internal void Register(Component component)
    {
        var wishes = WishesOf(component.GetType());
        for (var round = 0; round < rounds.Length; round++)
            if (wishes[round] && !(round == (int)Round.Start && component.IsStarted))
            {
                component.Slots[round] = rounds[round].Count;
                rounds[round].Add(component);
            }
    }

    internal void Unregister(Component component)
    {
        for (var round = 0; round < rounds.Length; round++)
            if (component.Slots[round] >= 0)
            {
                rounds[round][component.Slots[round]] = null;
                component.Slots[round] = -1;
            }
    }

    void Run(Round round, Action<Component> callback)
    {
        RunStarts();
        var members = rounds[(int)round];
        // Taken after the starts, so what they register has its turn now, while what a callback
        // registers lands behind count and waits.
        var count = members.Count;
        var gaps = 0;
        for (var i = 0; i < count; i++)
            if (members[i] is { } component)
                component.Guard(callback);
            else
                gaps++;
        if (gaps > 0)
            Close(members, (int)round);
    }

    static void Close(List<Component?> members, int round)
    {
        // Moves the components forward in their order and corrects their slots: [A, null, B]
        // becomes [A, B], and B's slot goes from 2 to 1.
        var to = 0;
        for (var from = 0; from < members.Count; from++)
            if (members[from] is { } component)
            {
                component.Slots[round] = to;
                members[to++] = component;
            }
        members.RemoveRange(to, members.Count - to);
    }

    static bool[] WishesOf(Type type)
    {
        if (Wishes.TryGetValue(type, out var wishes))
            return wishes;
        const BindingFlags all = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic;
        // A callback is wanted when a class below Component overrides it. Overriding only OnUpdate
        // gives false, true, false, false.
        wishes = [.. Callbacks.Select(name => type.GetMethod(name, all, [])!.DeclaringType != typeof(Component))];
        return Wishes[type] = wishes;
    }
}
