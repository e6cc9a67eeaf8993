namespace Velmora.Engine.States;

/// <summary>
/// One phase of the application or of a screen. Its steps may be asynchronous; nobody waits for them, and the state
/// stays current until one of its connections opens.
/// </summary>
public abstract class State(string name) : Node(name)
{
    /// <summary>One stay in a state. Routines that began in an earlier stay carry that one with them.</summary>
    sealed class Stay(State state, Stay? outer)
    {
        public readonly State State = state;
        public readonly Stay? Outer = outer;
    }

    static readonly AsyncLocal<Stay?> Routine = new();

    Stay? stay;
    bool isInitialised;

    /// <summary>Entered and not left yet.</summary>
    public bool IsCurrent => stay != null;

    public bool IsFinished { get; private set; }
    public bool HasSucceeded { get; private set; }

    /// <summary>How many connections a graph may lead away from here.</summary>
    public virtual int MaxConnections => int.MaxValue;

    /// <summary>Before the first entry.</summary>
    protected virtual void OnInit() { }
    protected virtual void OnEnter() { }
    protected virtual void OnUpdate() { }
    protected virtual void OnExit() { }
    protected virtual void OnPause() { }

    /// <summary>The machine has stopped, whichever state was current: ends what may outlive the state's exit.</summary>
    protected virtual void OnMachineStopped() { }

    /// <summary>
    /// Opens the connections that wait for the end of this state. A routine that began in an earlier stay has no say in the
    /// present one: its call does nothing.
    /// </summary>
    public void Finish(bool success = true)
    {
        if (stay == null || IsFinished)
            return;
        for (var routine = Routine.Value; routine != null; routine = routine.Outer)
            if (routine.State == this && routine != stay)
                return;
            else if (routine == stay)
                break;
        IsFinished = true;
        HasSucceeded = success;
    }

    internal void Enter()
    {
        var outer = Routine.Value;
        stay = new Stay(this, outer);
        IsFinished = HasSucceeded = false;
        Routine.Value = stay;
        try
        {
            Listen();
            if (!isInitialised)
            {
                isInitialised = true;
                Guard(OnInit, "initialise");
            }
            Guard(OnEnter, "enter");
        }
        finally
        {
            Routine.Value = outer;
        }
    }

    internal void Update()
    {
        try
        {
            OnUpdate();
        }
        catch (Exception error)
        {
            Log.Error(error, $"State \"{Name}\" failed to update");
        }
    }

    internal void Exit()
    {
        Guard(OnExit, "exit");
        StopListening();
        stay = null;
    }

    internal void Pause() => Guard(OnPause, "pause");

    internal void MachineStopped()
    {
        if (isInitialised)
            Guard(OnMachineStopped, "stop");
    }
}

/// <summary>A start state without work: done at once, so that its connections choose where to begin.</summary>
public sealed class ChoiceState(string name = "Choice") : State(name)
{
    protected override void OnEnter() => Finish();
}

/// <summary>A state that rests until a condition leads away.</summary>
public sealed class IdleState(string name = "Idle") : State(name);
