using Drayline.Core.Events;

namespace Drayline.UI;

/// <summary>Takes the safe's gold. An empty safe is nothing to come back to, so the way leads home.</summary>
public sealed class ButtonSafe : UIStoreButton
{
    protected override void BuyIAP() => MenuEventHelper.BuyIAP(ProductShopId, beforeReward: null, AfterReward, returnToPreviousState: false);
}
