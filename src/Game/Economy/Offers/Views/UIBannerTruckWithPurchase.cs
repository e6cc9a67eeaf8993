using Drayline.Core.Events;
using Drayline.MVVM.Models;

namespace Drayline.UI;

/// <summary>A truck on offer that is sold from its banner.</summary>
public class UIBannerTruckWithPurchase : ButtonAcceptTruckOffer
{
    /// <summary>Runs before the truck is shown as a reward.</summary>
    public Action? AfterPurchase { get; set; }

    protected override void BuyIAP() =>
        MenuEventHelper.BuyIAP(ProductShopId, () => AfterPurchase?.Invoke(), afterReward: null, returnToPreviousState: true);

    protected override void UpdateTruckUI(OfferClientData look) => ShowPicture(_imageTruckBanner, look.BannerImageFullscreenSprite);
}
