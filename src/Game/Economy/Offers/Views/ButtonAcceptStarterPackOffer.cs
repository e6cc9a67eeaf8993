/*
 * Fills the view from two parts of the offer: the picture comes from the client data, the tiles
 * from the product data.
 */
using Drayline.MVVM.Models;
using Velmora.Engine.UI;

namespace Drayline.UI;

/// <summary>An offer of money and parts.</summary>
public class ButtonAcceptStarterPackOffer : ButtonAcceptOffer
{
    UIBannerStarterPack _uiBannerStarterPack = null!;
    Image _imageBanner = null!;

    protected override void OnNewOfferData(OfferData offerData)
    {
        ShowPicture(_imageBanner, offerData.ClientData.CarouselImageSprite);
        _uiBannerStarterPack.OfferIAPData = offerData.IAPData;
    }
}
