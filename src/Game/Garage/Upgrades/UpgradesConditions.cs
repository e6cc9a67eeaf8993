using Drayline.Core.Events;

namespace Drayline.Core.States;

/// <summary>Opens the upgrades, where wanted at one component.</summary>
public sealed class ShowUpgradesCondition : Condition<ShowUpgradesEvent>
{
    protected override void _OnEvent(ShowUpgradesEvent gameEvent)
    {
        base._OnEvent(gameEvent);
        if (gameEvent.CarComponentType is { } component)
            DraylineBlackboard.SelectedCarComponent = component;
    }
}

public sealed class BuyUpgradeCondition : Condition<BuyUpgradeEvent>
{
    protected override void _OnEvent(BuyUpgradeEvent gameEvent)
    {
        base._OnEvent(gameEvent);
        // Two clicks before the first purchase has begun: only one can be made, and both wait for an answer.
        DraylineBlackboard.BuyUpgradeEvent?.AfterUpgrade?.Invoke(StoreManagerStatus.Fail);
        DraylineBlackboard.BuyUpgradeEvent = gameEvent;
    }
}

public sealed class ShowPartSetupCondition : Condition<ShowPartSetupEvent>;
public sealed class SuccessfulPartSetupCondition : Condition<SuccessfulPartSetupEvent>;
