namespace Velmora.Engine.States;

/// <summary>
/// A state that may hold a machine of its own. The machine starts where the base entry step is called and ends where the
/// base exit step is called, so a derived state decides what happens around it. When it comes to an end by itself, this
/// state finishes with the same result.
/// </summary>
public abstract class NestedState(string name) : State(name)
{
    StateMachine? inner;

    public StateMachine? Inner
    {
        get => inner;
        set
        {
            if (IsCurrent)
                throw new InvalidOperationException($"State \"{Name}\" is running; set its inner machine before it is entered.");
            if (inner != null)
                inner.Holder = null;
            inner = value;
            if (inner != null)
                inner.Holder = this;
        }
    }

    protected override void OnEnter() => inner?.Start();
    protected override void OnUpdate() => inner?.Update();
    protected override void OnExit() => inner?.Stop();
    protected override void OnPause() => inner?.Pause();
}
