using Drayline.Core.Events;

namespace Drayline.UI;

/// <summary>Buys a boss's truck and leaves the player in the race.</summary>
public sealed class ButtonHighStakesTruck : UIStoreButton
{
    /// <summary>Runs when the truck has been shown.</summary>
    public Action? AfterPurchase { get; set; }

    protected override void BuyIAP() =>
        MenuEventHelper.BuyIAP(ProductShopId, beforeReward: null, () => AfterPurchase?.Invoke(), returnToPreviousState: false);
}
