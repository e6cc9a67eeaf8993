/*
 * Conditions by which shop events move the state machines. Those whose event carries data copy it
 * to DraylineBlackboard, where the state entered next can read it; the others only signal.
 */
using Drayline.Core.Events;

namespace Drayline.Core.States;

public sealed class ShopCurrencyCondition : Condition<ShowShopCurrencyEvent>
{
    protected override void _OnEvent(ShowShopCurrencyEvent gameEvent)
    {
        base._OnEvent(gameEvent);
        DraylineBlackboard.TabToOpen = gameEvent.Tab;
        // ShopState clears this after use, so one event brings the message up once.
        DraylineBlackboard.IsShowNotEnoughMessage = gameEvent.IsShowNotEnoughMessage;
        DraylineBlackboard.OfferId = gameEvent.OfferId;
    }
}

public sealed class OpenChestCondition : Condition<OpenChestEvent>
{
    protected override void _OnEvent(OpenChestEvent gameEvent)
    {
        base._OnEvent(gameEvent);
        // ShopOpenChestState reads this on entry and sets it back to Invalid on exit.
        DraylineBlackboard.ChestToOpen = gameEvent.ChestToOpen;
    }
}

public sealed class BackToShopWindowCondition : Condition<BackToShopEntryEvent>;
public sealed class ShopChestCondition : Condition<ShopChestEvent>;

public sealed class BuyIAPCondition : Condition<BuyIAPEvent>
{
    protected override void _OnEvent(BuyIAPEvent gameEvent)
    {
        base._OnEvent(gameEvent);
        // All four are overwritten together, null callbacks included, so that nothing is left from
        // the purchase before.
        DraylineBlackboard.ProductShopId = gameEvent.ProductShopId;
        DraylineBlackboard.AfterPurchaseBeforeReward = gameEvent.AfterPurchaseBeforeReward;
        DraylineBlackboard.AfterPurchaseAfterReward = gameEvent.AfterPurchaseAfterReward;
        DraylineBlackboard.IsBuyIAPReturnToPreviousState = gameEvent.ReturnToPreviousState;
    }
}
