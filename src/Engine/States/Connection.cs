namespace Velmora.Engine.States;

/// <summary>
/// A way out of a state. Without a condition it opens when the state has finished, with one when the condition holds.
/// </summary>
public sealed class Connection
{
    public Node? Source { get; set; }
    public State? Target { get; set; }
    public ConditionTask? Condition { get; set; }

    /// <summary>With a condition: the state must have finished as well.</summary>
    public bool WaitsForFinish { get; set; }

    /// <summary>From "any state" into the state that is running already: enters it again.</summary>
    public bool Again { get; set; }

    /// <summary>A connection that is switched off is not tested.</summary>
    public bool IsActive { get; set; } = true;

    internal bool Passes(State current) =>
        IsActive && Target != null
        && (current.IsFinished || (Condition != null && !WaitsForFinish))
        && Condition?.Check() != false;

    public override string ToString() => $"{Source} -> {Target}";
}
