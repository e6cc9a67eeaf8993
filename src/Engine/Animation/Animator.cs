/*
 * Runs a state machine whose states are clips. While the component is enabled, the loop calls
 * Update in its animation phase: Advance moves the time and calls the events passed, NextWay looks
 * for an open way to another state, and Show writes the tracks through the ClipPlayer. Setting a
 * parameter only stores it; the next Update acts on it. Begin starts the machine, from OnEnable or
 * from Use, whichever comes when both a graph and a running component are there.
 */
using Velmora.Engine.Scenes;

namespace Velmora.Engine.Animation;

/// <summary>Plays the clips of a graph; what it plays follows from parameters that code sets by name.</summary>
public class Animator : Component
{
    // More changes of state than this in one update are a circle in the graph.
    const int MostChanges = 8;

    /// <summary>
    /// Switches, whole numbers and triggers are all kept as floats. Only names that the graph
    /// declares get in.
    /// </summary>
    readonly Dictionary<string, float> parameters = [];
    ClipPlayer? player;
    AnimatorGraph? graph;
    ClipState? state;
    /// <summary>
    /// time moves with the speed of the clip, blendDone with plain update time, so a blend lasts
    /// equally long at any speed.
    /// </summary>
    float time, blendTime, blendDone;
    /// <summary>
    /// Set by Enter until the first Advance, so that an event right at the start of the clip is
    /// still called.
    /// </summary>
    bool isFresh;
    IDisposable? turn;

    /// <summary>Name of a file below <c>content/animations</c>.</summary>
    public string Graph
    {
        get;
        set
        {
            field = value;
            Use(Platform.Resources.Load<AnimatorGraph>("animations/" + value)
                ?? throw new FormatException($"There is no animation {value}."));
        }
    } = "";

    /// <summary>Below 0 all clips play backwards.</summary>
    public float Speed { get; set; } = 1;

    /// <summary>Runs on while game time stands.</summary>
    public bool UsesRealTime { get; set; }

    /// <summary>Empty once the machine has ended.</summary>
    public string CurrentState => state?.Name ?? "";

    /// <summary>How fast the current clip plays; below 0 backwards.</summary>
    public float CurrentSpeed => state == null ? 0 : Speed * state.Speed * (state.SpeedParameter == null ? 1 : Get(state.SpeedParameter));

    /// <summary>0 at the beginning of the current clip, 1 at its end.</summary>
    public float Progress => state is { Length: > 0 } ? time / state.Length : 1;

    /// <summary>A way to "Exit" was taken.</summary>
    public event Action? Exited;

    public void Use(AnimatorGraph newGraph)
    {
        graph = newGraph;
        parameters.Clear();
        // The values are copied, so setting a parameter leaves the graph's own starting values as
        // they are.
        foreach (var (name, value) in graph.Parameters)
            parameters[name] = value;
        if (IsRunning)
            Begin();
    }

    public void SetBool(string name, bool value) => Set(name, value ? 1 : 0);
    public void SetInteger(string name, int value) => Set(name, value);
    /// <summary>
    /// Stays set until a way that requires it is taken.
    /// </summary>
    public void SetTrigger(string name) => Set(name, 1);
    public bool GetBool(string name) => Get(name) != 0;
    public int GetInteger(string name) => (int)Get(name);

    void Set(string name, float value)
    {
        if (parameters.ContainsKey(name))
            parameters[name] = value;
        else
            Log.Warn($"The animation {Graph} of {Object} has no parameter {name}.");
    }

    float Get(string name) => parameters.GetValueOrDefault(name);

    /// <summary>
    /// Switches without a blend and shows at the next Update. A name that the graph does not have
    /// throws.
    /// </summary>
    public void Play(string name, float atTime = 0)
    {
        if (graph != null)
            Enter(graph[name], 0, atTime);
    }

    /// <summary>Moves on by so many seconds. 0 shows at once what the parameters ask for.</summary>
    public void Update(float deltaTime)
    {
        if (graph == null || state == null)
            return;
        Advance(deltaTime * CurrentSpeed);
        blendDone += deltaTime;
        // An entered state is checked for open ways at once, so one update can pass through
        // several states.
        for (var changes = 0; changes < MostChanges && state != null && NextWay() is { } way; changes++)
        {
            // Triggers fall back before the next round of the loop, so one trigger does not open
            // two ways in a row.
            foreach (var requirement in way.Requirements)
                if (graph.Triggers.Contains(requirement.Parameter))
                    parameters[requirement.Parameter] = 0;
            if (way.To == null)
            {
                // Cleared before the event, so that a handler sees the machine ended and may call
                // Play; the return then leaves the new state for the next update.
                state = null;
                Exited?.Invoke();
                return;
            }
            Enter(graph[way.To], deltaTime == 0 ? 0 : way.Blend, 0);
        }
        Show();
    }

    void Advance(float seconds)
    {
        var last = isFresh ? -1e-6f : time;
        var backwards = seconds < 0;
        if (isFresh && backwards && time == 0)
            (time, last) = (state!.Length, state.Length + 1e-6f);
        isFresh = false;
        var next = time + seconds;
        var length = state!.Length;
        // A step over the edge calls events in two parts. With length 2, time 1.8 and a step of
        // 0.5, those after 1.8 up to 2 are called, then those from 0 to 0.3. Backwards from 0.2 by
        // 0.5 it calls those below 0.2 down to 0, then from below 2 to 1.7.
        if (state.Loops && length > 0 && (next >= length || next < 0))
        {
            player!.Call(state.Events, last, backwards ? 0 : length);
            last = backwards ? length : -1e-6f;
            next -= MathF.Floor(next / length) * length;
        }
        time = Math.Clamp(next, 0, length);
        player!.Call(state.Events, last, time);
    }

    Way? NextWay()
    {
        // These ways go before the state's own. One that leads to the current state is passed
        // over, or it would restart the state while its requirements hold.
        foreach (var way in graph!.Any)
            if (way.To != state!.Name && way.Requirements.Length > 0 && IsOpen(way))
                return way;
        foreach (var way in state!.Ways)
            if (IsOpen(way))
                return way;
        return null;
    }

    bool IsOpen(Way way)
    {
        // A way without requirements waits for the end of the clip just like one marked atEnd.
        // Played backwards, the end is 0.
        if ((way.AtEnd || way.Requirements.Length == 0) && !(CurrentSpeed < 0 ? time <= 0 : time >= state!.Length))
            return false;
        foreach (var (name, comparison, value) in way.Requirements)
            if (!(comparison switch
            {
                '=' => Get(name) == value,
                '!' => Get(name) != value,
                '<' => Get(name) < value,
                _ => Get(name) > value,
            }))
                return false;
        return true;
    }

    void Enter(ClipState next, float blend, float atTime)
    {
        // Must happen before the new clip is shown, because it records the present values of the
        // tracks that the new clip moves.
        if (blend > 0)
            player?.Remember(next.Tracks);
        (state, time, blendTime, blendDone, isFresh) = (next, atTime, blend, 0, true);
    }

    /// <summary>
    /// With a blend of 0.4 seconds, of which 0.1 have gone, the weight is 0.25.
    /// </summary>
    void Show() => player!.Show(state!.Tracks, time, blendTime > 0 ? Math.Min(1, blendDone / blendTime) : 1);

    void Begin()
    {
        player = new ClipPlayer(Object);
        Enter(graph!.Start, 0, 0);
        // A step of 0 calls the events at the start, follows ways that are already open and shows
        // the result without waiting for a frame.
        Update(0);
    }

    protected internal override void OnEnable()
    {
        if (graph != null)
            Begin();
        var clock = Platform.Clock;
        turn = Platform.Loop.Add(Phase.Animation, () => Update(UsesRealTime ? clock.UnscaledDeltaTime : clock.DeltaTime));
    }

    protected internal override void OnDisable() => turn?.Dispose();
}
