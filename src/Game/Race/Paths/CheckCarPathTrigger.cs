using Velmora.Engine.States;

namespace Drayline.Physics.Triggers;

public enum TriggerType
{
    TriggerEnter,
    TriggerExit,
    TriggerStay,
}

/// <summary>Opens a connection of a graph when a truck enters a zone, leaves it, or is in it.</summary>
public sealed class CheckCarPathTrigger(CarPathTrigger agent, TriggerType checkType = TriggerType.TriggerEnter) : ConditionTask
{
    CustomEventRouter? _router;
    bool _stay;

    /// <summary>Only trucks with this tag count; without it all.</summary>
    public string? ObjectTag { get; init; }

    /// <summary>Is told the truck that opened the connection.</summary>
    public Action<AbstractPhysicsCarView>? SavePhysicsCarViewAs { get; init; }

    protected override void OnEnable()
    {
        _router ??= agent.Object.GetOrAdd<CustomEventRouter>();
        _router.onCarPathTriggerEnter += OnTriggerEnter;
        _router.onCarPathTriggerExit += OnTriggerExit;
    }

    protected override void OnDisable()
    {
        _router!.onCarPathTriggerEnter -= OnTriggerEnter;
        _router.onCarPathTriggerExit -= OnTriggerExit;
        // It would not hear the truck leave.
        _stay = false;
    }

    protected override bool OnCheck() => checkType == TriggerType.TriggerStay && _stay;

    void OnTriggerEnter(AbstractPhysicsCarView truck) => Hear(truck, isInside: true);

    void OnTriggerExit(AbstractPhysicsCarView truck) => Hear(truck, isInside: false);

    void Hear(AbstractPhysicsCarView truck, bool isInside)
    {
        if (ObjectTag is not null && truck.Object.Tag != ObjectTag)
            return;
        _stay = isInside;
        if (isInside == (checkType == TriggerType.TriggerExit))
            return;
        SavePhysicsCarViewAs?.Invoke(truck);
        SucceedOnce();
    }
}
