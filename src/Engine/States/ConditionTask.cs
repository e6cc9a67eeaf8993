namespace Velmora.Engine.States;

/// <summary>
/// Guards a connection. It is enabled before the entry step of the state it leads away from, and disabled after that state
/// was left. A condition either hears of something and calls <see cref="SucceedOnce"/>, or is asked at each test.
/// </summary>
public abstract class ConditionTask
{
    StateMachine? machine;
    long heardAt = long.MinValue;

    public bool IsEnabled => machine != null;

    protected virtual void OnEnable() { }
    protected virtual void OnDisable() { }
    protected virtual bool OnCheck() => false;

    /// <summary>Makes the condition hold at the machine's next test; what is not taken then is forgotten.</summary>
    protected void SucceedOnce()
    {
        if (machine != null)
            heardAt = machine.Turn;
    }

    internal void Enable(StateMachine listeningMachine)
    {
        if (IsEnabled)
            return;
        machine = listeningMachine;
        heardAt = long.MinValue;
        Guard(OnEnable);
    }

    internal void Disable()
    {
        if (!IsEnabled)
            return;
        Guard(OnDisable);
        machine = null;
    }

    internal bool Check()
    {
        if (machine == null)
            return false;
        if (heardAt != long.MinValue && machine.Turn - heardAt <= 1)
        {
            heardAt = long.MinValue;
            return true;
        }
        try
        {
            return OnCheck();
        }
        catch (Exception error)
        {
            Log.Error(error, $"Condition {GetType().Name}");
            return false;
        }
    }

    void Guard(Action step)
    {
        try
        {
            step();
        }
        catch (Exception error)
        {
            Log.Error(error, $"Condition {GetType().Name}");
        }
    }
}

/// <summary>A condition in one line.</summary>
public sealed class TestCondition(Func<bool> test) : ConditionTask
{
    protected override bool OnCheck() => test();
}
