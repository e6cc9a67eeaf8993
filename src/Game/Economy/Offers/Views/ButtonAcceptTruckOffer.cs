/*
 * Turns an offer's product into a truck card, a picture and a list of extras. OnNewOfferData is
 * sealed and makes sure that there is a truck before anything is drawn. Derived classes vary the
 * look through UpdateTruckUI, which picks the background and places the pieces.
 */
using System.Numerics;
using Drayline.MVVM.Models;
using Velmora.Engine.UI;

namespace Drayline.UI;

/// <summary>An offer of a truck, as the shop shows it.</summary>
public class ButtonAcceptTruckOffer : ButtonAcceptOffer
{
    protected UITruckCard _uiTruckCard = null!;
    protected Image? _imageTruckBanner = null;
    protected UIOfferRewardsInfo? _uiOfferRewardsInfo = null;
    protected RectTransform? _limitationRibbon = null;
    UICollectibleTruck _truckPicture = null!;
    RectTransform? _rewardParticles = null;

    protected sealed override void OnNewOfferData(OfferData offerData)
    {
        // Without a usable truck only a warning is logged, and the card and pictures keep what
        // they showed before.
        if (offerData.IAPData.Truck is not { } record || DisplayTruck.Create(record) is not { } truck)
        {
            LoggingService.GetLoggerExplicitly(GetType()).LogWarning("invalid offer truck ConfigKey " + offerData.IAPData.ConfigKey);
            return;
        }
        _uiTruckCard.UpdateValues(new TruckData(truck));
        _uiOfferRewardsInfo?.UpdateInfo(offerData.IAPData);
        _truckPicture.Show(truck);
        // Comes after UpdateValues, so that a truck name given by the look has the last word.
        UpdateTruckUI(offerData.ClientData);
    }

    /// <summary>Chooses the picture behind the truck, and lays the pieces out on it.</summary>
    protected virtual void UpdateTruckUI(OfferClientData look)
    {
        ShowPicture(_imageTruckBanner, look.CarouselImageSprite);
        Place(_rewardParticles, look.CarouselTruckParticlesPosition);
        if (look.CarouselTruckName.Length > 0)
            _uiTruckCard.TruckName = Translation.Text(look.CarouselTruckName);
        // Each template moves other pieces: without a background the picture is placed and sized,
        // with one the card and the rewards are placed. Any other template leaves these where they
        // are.
        if (look.CarouselTemplate == OfferCarouselTemplateStyle.TruckOfferWithoutBackground)
        {
            Place(_imageTruckBanner?.Transform, look.CarouselImagePosition);
            _imageTruckBanner?.RectTransform.Size = look.CarouselImageSize;
        }
        else if (look.CarouselTemplate == OfferCarouselTemplateStyle.TruckOfferWithBackground)
        {
            Place(_uiTruckCard.Transform, look.CarouselTruckInfoPosition);
            Place(_uiOfferRewardsInfo?.Transform, look.CarouselRewardsInfoPosition);
        }
    }

    /// <summary>
    /// The cast gives null for a missing piece and for one that is no RectTransform, and then
    /// nothing is moved.
    /// </summary>
    protected static void Place(Transform? piece, Vector2 position) => (piece as RectTransform)?.AnchoredPosition = position;
}
