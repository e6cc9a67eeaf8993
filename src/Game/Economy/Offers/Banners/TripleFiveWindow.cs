/*
 * Fills each truck view from the product list of one shared banner, matching views and products by
 * their place. A purchase from any of the views closes the window.
 */
using Drayline.MVVM.Models;

namespace Drayline.UI.Windows;

/// <summary>Three trucks of the last tier side by side, each an offer of its own.</summary>
public sealed class TripleFiveWindow : BannerWindow
{
    readonly List<UITripleFiveTruck> _uiTrucks = [];
    UITimerValue _timer = null!;

    public override WindowPriority Priority { get; set; } = WindowPriority.Common;

    protected override void OnOfferDataUpdate(OfferData offer)
    {
        Bind(Services.ClientServerTimer.GetReactiveDelta(offer.ServerData.Expire).AddTo(ActivateDisposables), _timer.Set);
        var running = Managers.Player.OffersModel.GetAvailableOffersOfSharedBanner(offer);
        var products = offer.BannerOfferIds.Select(ConfigManager.InAppsConfig.OfferIAP).ToList();
        foreach (var (place, view) in _uiTrucks.Index())
        {
            // With two products, a third view gets null here and is hidden.
            var product = products.ElementAtOrDefault(place);
            view.Object.ActiveSelf = product is not null;
            if (product is null)
                continue;
            // A product without a running offer of its own counts as purchased. It still needs
            // data to be drawn, so it borrows the banner's offer with only the product exchanged.
            var own = running.Find(other => other.OfferId == product.OfferId && !other.IsEnded);
            view.UpdateOfferData(own ?? offer with { IAPData = product });
            view.IsPurchased = own is null;
            view.AfterPurchase = Close;
        }
    }
}
