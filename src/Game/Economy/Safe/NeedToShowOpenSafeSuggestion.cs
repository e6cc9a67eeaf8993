/*
 * Makes the safe's pop-up due after the tutorial, until OpenSafeWindow has closed on a purchasable
 * safe.
 */
namespace Drayline.Core.States;

public sealed class NeedToShowOpenSafeSuggestion : GreetingCondition
{
    protected override bool IsDue => Managers.Tutorial.IsFinished.CurrentValue
        && Managers.Player.SafeModel is { IsActive.CurrentValue: true, CanBuy.CurrentValue: true, ShownCanBuyNotification.Value: false };
}
