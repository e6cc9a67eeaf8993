using Drayline.MVVM.Models;

namespace Drayline.UI.Windows;

/// <summary>Shows a truck on offer and leads to it in the shop.</summary>
public sealed class BannerTruckWindow : BannerWindow
{
    UIBannerTruck _truckBanner = null!;

    public override bool OnBackKey()
    {
        Accept();
        return true;
    }

    protected override void OnOfferDataUpdate(OfferData offer)
    {
        _truckBanner.Continue = Accept;
        _truckBanner.UpdateOfferData(offer);
    }
}
