using Drayline.Core.Events;
using Velmora.Engine.States;

namespace Drayline.Core.States;

public sealed class ClaimArrivedTruckCondition : Condition<ClaimArrivedTruckEvent>
{
    protected override void _OnEvent(ClaimArrivedTruckEvent gameEvent)
    {
        base._OnEvent(gameEvent);
        DraylineBlackboard.ShowConcreteTruck = gameEvent.Data;
    }
}

public sealed class ClaimArrivedUpgradeCondition : Condition<ClaimArrivedUpgradeEvent>
{
    protected override void _OnEvent(ClaimArrivedUpgradeEvent gameEvent)
    {
        base._OnEvent(gameEvent);
        DraylineBlackboard.ShowConcreteUpgrade = gameEvent.Data;
    }
}

/// <summary>
/// Something has arrived. After a claim that failed the player is left in peace until the next visit to the garage.
/// </summary>
public abstract class ClaimCondition : ConditionTask
{
    /// <summary>The home screen has something to hand out.</summary>
    public static bool IsAnyDue => IsAllowed && Services.DeliveriesWatcher is ({ ArrivedTrucks.Count: > 0 } or { ArrivedComponents.Count: > 0 });

    protected abstract bool HasArrived { get; }

    static bool IsAllowed => !DraylineBlackboard.HasClaimFailed && Managers.Tutorial.IsFinished.CurrentValue;

    protected override bool OnCheck() => IsAllowed && HasArrived;
}

public sealed class ClaimArrivedTrucksCondition : ClaimCondition
{
    protected override bool HasArrived => Services.DeliveriesWatcher.ArrivedTrucks.Count > 0;
}

public sealed class ClaimArrivedUpgradesCondition : ClaimCondition
{
    protected override bool HasArrived => Services.DeliveriesWatcher.ArrivedComponents.Count > 0;
}
