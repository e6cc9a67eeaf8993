/*
 * Reuses the truck offer's view for a banner that does not sell. A press runs Continue, which the
 * owning window sets, and the look comes from the banner's fields instead of the carousel's.
 */
using Drayline.MVVM.Models;
using Velmora.Services.Store;

namespace Drayline.UI;

/// <summary>A truck on offer whose button only leads on.</summary>
public sealed class UIBannerTruck : ButtonAcceptTruckOffer
{
    public Action? Continue { get; set; }

    protected override string CaptionWithoutPrice => "Windows/Shop/ToTheShop";

    /// <summary>
    /// Left empty so that a price from the store does not replace the caption.
    /// </summary>
    protected override void OnProductInfoReceived(ProductInfo info) { }

    protected override void BuyIAP() => Continue?.Invoke();

    protected override void UpdateTruckUI(OfferClientData look)
    {
        ShowPicture(_imageTruckBanner, look.BannerImageSprite);
        Place(_uiOfferRewardsInfo?.Transform, look.BannerRewardsInfoPosition);
        Place(_uiTruckCard.Transform, look.BannerTruckInfoPosition);
        Place(_uiTruckCard.ManufacturerLogo?.Transform, look.BannerTruckLogoPosition);
        Place(_limitationRibbon, look.BannerLimitationPosition);
    }
}
