namespace Velmora.Engine.Scenes;

/// <summary>
/// Behaviour of a scene object. Its life: wake (once, when first active with all parents), enable, start (before the first
/// update), then update, physics step and late update while it is enabled, disable, destroy.
/// </summary>
public abstract class Component
{
    CancellationTokenSource? destroyed;
    bool isEnabled = true;
    bool isAwake;

    internal bool IsStarted { get; set; }
    internal readonly int[] Slots = [-1, -1, -1, -1];

    public SceneObject Object { get; internal set; } = null!;
    public Transform Transform => Object.Transform;

    public bool Enabled
    {
        get => isEnabled;
        set
        {
            if (isEnabled == value)
                return;
            isEnabled = value;
            if (Object == null || !isAwake)
                return;
            if (value && Object.IsActive)
                Activate();
            else
                Deactivate();
        }
    }

    /// <summary>True between enable and disable.</summary>
    public bool IsRunning { get; private set; }

    /// <summary>Fires when the component is destroyed: hand it to everything that is awaited here.</summary>
    public CancellationToken DestroyToken
    {
        get
        {
            destroyed ??= new CancellationTokenSource();
            if (Object is { IsDestroyed: true })
                destroyed.Cancel();
            return destroyed.Token;
        }
    }

    protected internal virtual void OnWake() { }
    protected internal virtual void OnEnable() { }
    protected internal virtual void OnStart() { }
    protected internal virtual void OnUpdate() { }
    protected internal virtual void OnPhysicsStep() { }
    protected internal virtual void OnLateUpdate() { }
    protected internal virtual void OnDisable() { }
    protected internal virtual void OnDestroy() { }
    protected internal virtual void OnParentChanged() { }

    /// <summary>The size of the own rectangle has changed; only objects on a canvas have one.</summary>
    protected internal virtual void OnRectChanged() { }

    public T? Get<T>() where T : class => Object.Get<T>();

    internal void Activate()
    {
        if (!isAwake)
        {
            isAwake = true;
            Guard(static c => c.OnWake());
        }
        if (!isEnabled || IsRunning || !Object.IsActive)
            return;
        IsRunning = true;
        Platform.World.Register(this);
        Guard(static c => c.OnEnable());
    }

    internal void Deactivate()
    {
        if (!IsRunning)
            return;
        IsRunning = false;
        Platform.World.Unregister(this);
        Guard(static c => c.OnDisable());
    }

    internal void Destroyed()
    {
        destroyed?.Cancel();
        if (isAwake)
            Guard(static c => c.OnDestroy());
    }

    internal void TellRectChanged()
    {
        if (isAwake)
            Guard(static c => c.OnRectChanged());
    }

    internal void TellParentChanged()
    {
        if (isAwake)
            Guard(static c => c.OnParentChanged());
    }

    /// <summary>An error in one component is logged and stops neither its neighbours nor the frame.</summary>
    internal void Guard(Action<Component> callback)
    {
        try
        {
            callback(this);
        }
        catch (Exception error)
        {
            Log.Error(error, $"{GetType().Name} on {Object?.Name}");
        }
    }
}
