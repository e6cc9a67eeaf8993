using Velmora.Engine.States;

namespace Drayline.Core.States;

/// <summary>
/// Base of every state of the game. A state with the back link returns to the one it was entered from when
/// <see cref="Events.ToPreviousStateEvent"/> is raised.
/// </summary>
public abstract class DraylineState(string name, bool isPreviousState = false) : NestedState(name)
{
    protected readonly ILogger _logger = LoggingService.GetLogger<DraylineState>(name);
    readonly bool _isPreviousState = isPreviousState;
    bool _isExited;

    /// <summary>Has the back link.</summary>
    public bool IsPreviousState => _isPreviousState;

    public Connection ToPreviousConnection { get; } = new();

    protected sealed override void OnInit()
    {
        _OnInitInternal();
        _logger.Log("Init");
    }

    protected sealed override void OnEnter()
    {
        _isExited = false;
        _OnEnterInternal();
        _logger.Log("Enter");
    }

    protected sealed override void OnUpdate() => _OnUpdateInternal();

    protected sealed override void OnExit()
    {
        if (_isExited)
            return;
        _OnExitInternal();
        _isExited = true;
        _logger.Log("Exit");
    }

    protected sealed override void OnPause()
    {
        _OnPauseInternal();
        _logger.Log("Pause");
    }

    /// <summary>Before the first entry.</summary>
    protected virtual void _OnInitInternal()
    {
        if (_isPreviousState)
            SetupPreviousConnection();
    }

    /// <summary>Starts the inner machine and aims the back link. A derived state calls it where these are to happen.</summary>
    protected virtual void _OnEnterInternal()
    {
        base.OnEnter();
        if (!_isPreviousState)
            return;
        SetPreviousNodeWithCheck(Machine?.Previous);
        // Added last, so that the graph's own ways out are tested before it.
        Add(ToPreviousConnection);
    }

    protected virtual void _OnPauseInternal() => base.OnPause();
    protected virtual void _OnUpdateInternal() => base.OnUpdate();

    protected virtual void _OnExitInternal()
    {
        if (_isPreviousState)
            Remove(ToPreviousConnection);
        base.OnExit();
    }

    public void SetupPreviousConnection()
    {
        ToPreviousConnection.Source = this;
        ToPreviousConnection.Condition = new ToPreviousStateCondition();
    }

    public void SetPreviousNodeWithCheck(State? previous)
    {
        if (previous != null && ShouldGoBackToState(previous))
            ToPreviousConnection.Target = previous;
    }

    /// <summary>False where the ways back would lead from the other state to this one, and so in a circle.</summary>
    public bool ShouldGoBackToState(State previous)
    {
        State? state = previous;
        while (state != this && state is DraylineState { _isPreviousState: true } linked)
            state = linked.ToPreviousConnection.Target;
        return state != this;
    }
}
