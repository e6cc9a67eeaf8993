namespace Drayline.Physics.Triggers;

public interface ICarPathTriggerEnterEventReceiver
{
    void OnCarPathTriggerEnter(AbstractPhysicsCarView physicsCarView);
}

/// <summary>Nothing in the game uses it today.</summary>
public interface ICarPathTriggerStayEventReceiver
{
    void OnCarPathTriggerStay(AbstractPhysicsCarView physicsCarView);
}

public interface ICarPathTriggerExitEventReceiver
{
    void OnCarPathTriggerExit(AbstractPhysicsCarView physicsCarView);
}

/// <summary>
/// A zone along a lane. It tells the components beside it when a truck covers it, which also happens when the truck jumps
/// over it within one physics step. A zone longer than a truck is never covered.
/// </summary>
public sealed class CarPathTrigger : Component
{
    static readonly PerHost<List<CarPathTrigger>> _carPathTriggers = new(static () => []);
    readonly HashSet<AbstractPhysicsCarView> _physicsCarView = [];

    // Set in the scene.
    public CarPathBehaviour _carPathBehaviour = null!;

    /// <summary>Half of the zone's length, metres.</summary>
    public float _size;

    public bool _sendTriggerStayEvents;

    /// <summary>Every zone that is switched on.</summary>
    public static IReadOnlyList<CarPathTrigger> CarPathTriggers => _carPathTriggers.Value;

    /// <summary>Where a truck stands to a zone after a step. Places are middles, extents half lengths.</summary>
    public static void CheckTriggerState(
        float triggerPosition, float triggerExtents, float previousPosition, float currentPosition, float extents,
        out bool inside, out bool crossed)
    {
        var back = currentPosition - extents;
        var front = currentPosition + extents;
        var start = triggerPosition - triggerExtents;
        var end = triggerPosition + triggerExtents;
        inside = back == start || front == end || (back <= start && front >= end);
        crossed = !inside && back > end && previousPosition + extents < start;
    }

    /// <summary>Tests one truck after its physics step.</summary>
    public void OrderedUpdate(AbstractPhysicsCarView view)
    {
        var path = _carPathBehaviour.CarPath;
        if (!ReferenceEquals(path, view.CarPhysics.CarPath))
            return;

        var centre = view.CarPhysics.PathPosition + view.LocalBounds.Centre.Z;
        CheckTriggerState(
            path.GetPosition(Transform.Position), _size, centre - view.CarPhysics.DeltaDistance, centre, view.LocalBounds.Extents.Z,
            out var inside, out var crossed);

        if (inside)
        {
            if (_physicsCarView.Add(view))
                Enter(view);
            else if (_sendTriggerStayEvents)
                Stay(view);
        }
        else if (_physicsCarView.Remove(view))
        {
            Exit(view);
        }
        else if (crossed)
        {
            Enter(view);
            Exit(view);
        }
    }

    protected override void OnEnable() => _carPathTriggers.Value.Add(this);

    protected override void OnDisable()
    {
        _carPathTriggers.Value.Remove(this);
        _physicsCarView.Clear();
    }

    void Enter(AbstractPhysicsCarView view)
    {
        for (var i = 0; i < Object.Components.Count; i++)
            (Object.Components[i] as ICarPathTriggerEnterEventReceiver)?.OnCarPathTriggerEnter(view);
    }

    void Stay(AbstractPhysicsCarView view)
    {
        for (var i = 0; i < Object.Components.Count; i++)
            (Object.Components[i] as ICarPathTriggerStayEventReceiver)?.OnCarPathTriggerStay(view);
    }

    void Exit(AbstractPhysicsCarView view)
    {
        for (var i = 0; i < Object.Components.Count; i++)
            (Object.Components[i] as ICarPathTriggerExitEventReceiver)?.OnCarPathTriggerExit(view);
    }
}

/// <summary>Switches a piece of scenery on when a truck comes by. Nothing in the game uses it today.</summary>
public sealed class EnableSceneObjectTrigger : Component, ICarPathTriggerEnterEventReceiver
{
    public SceneObject? _activatableSceneObject;

    public void OnCarPathTriggerEnter(AbstractPhysicsCarView physicsCarView)
    {
        if (_activatableSceneObject.Alive())
            _activatableSceneObject.ActiveSelf = true;
    }
}

/// <summary>Passes the trucks that a zone meets on to whoever listens, such as a condition of a graph.</summary>
public sealed class CustomEventRouter : Component, ICarPathTriggerEnterEventReceiver, ICarPathTriggerExitEventReceiver
{
    public event Action<AbstractPhysicsCarView>? onCarPathTriggerEnter, onCarPathTriggerExit;

    public void OnCarPathTriggerEnter(AbstractPhysicsCarView physicsCarView) => onCarPathTriggerEnter?.Invoke(physicsCarView);
    public void OnCarPathTriggerExit(AbstractPhysicsCarView physicsCarView) => onCarPathTriggerExit?.Invoke(physicsCarView);
}
