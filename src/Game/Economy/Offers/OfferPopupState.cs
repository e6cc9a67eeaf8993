using Drayline.MVVM.Models;
using Drayline.UI;
using Drayline.UI.Windows;

namespace Drayline.Core.States;

/// <summary>Greets the player with a new offer. It is entered again after a purchase from the banner, and then may have none to show.</summary>
public sealed class OfferPopupState() : WindowPopupState("OfferPopupState")
{
    protected override Window? Open()
    {
        if (Managers.Player.OffersModel.AvailableBanner.CurrentValue is not { IsEnded: false } offer)
            return null;
        var windows = Managers.Windows;
        BannerWindow window = offer.BannerTemplate switch
        {
            OfferBannerTemplateStyle.StarterPackOffer => windows.GetWindow<BannerStarterPackWindow>(),
            OfferBannerTemplateStyle.TruckOfferWithPurchase => windows.GetWindow<BannerTruckWithPurchaseWindow>(),
            OfferBannerTemplateStyle.TripleFive => windows.GetWindow<TripleFiveWindow>(),
            _ => windows.GetWindow<BannerTruckWindow>(),
        };
        window.OfferData = offer;
        windows.Show(window);
        if (window.Priority == WindowPriority.Common)
            ShowBackButton(() => window.OnBackKey());
        return window;
    }
}
