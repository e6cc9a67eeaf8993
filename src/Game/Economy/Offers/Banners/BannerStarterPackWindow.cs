/*
 * Passes the offer of a banner window on to the one button that shows and sells it.
 */
using Drayline.MVVM.Models;

namespace Drayline.UI.Windows;

public sealed class BannerStarterPackWindow : BannerWindow
{
    ButtonAcceptStarterPackOfferFromBanner _buttonAcceptStarterPackOffer = null!;

    protected override void OnOfferDataUpdate(OfferData offer) => _buttonAcceptStarterPackOffer.UpdateOfferData(offer);
}
