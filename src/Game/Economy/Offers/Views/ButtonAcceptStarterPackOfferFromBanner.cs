using Drayline.Core.Events;

namespace Drayline.UI;

/// <summary>Taken from its banner, the pack does not open the shop.</summary>
public sealed class ButtonAcceptStarterPackOfferFromBanner : ButtonAcceptStarterPackOffer
{
    protected override void BuyIAP() => MenuEventHelper.BuyIAP(ProductShopId, beforeReward: null, afterReward: null, returnToPreviousState: true);
}
