using Drayline.MVVM.Models;

namespace Drayline.UI.Windows;

/// <summary>Fills the screen with a truck on offer, and sells it there.</summary>
public sealed class BannerTruckWithPurchaseWindow : BannerWindow
{
    UIBannerTruckWithPurchase _truckBanner = null!;

    public override WindowPriority Priority { get; set; } = WindowPriority.Common;

    protected override void OnOfferDataUpdate(OfferData offer)
    {
        _truckBanner.AfterPurchase = Close;
        _truckBanner.UpdateOfferData(offer);
    }
}
