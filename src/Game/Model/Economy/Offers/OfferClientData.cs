using System.Numerics;
using Drayline.Config;

namespace Drayline.MVVM.Models;

/// <summary>How an offer looks. Places are units from the middle of its banner, upwards and to the right; pictures are names of sprites.</summary>
public sealed class OfferClientData
{
    public string OfferId = "";
    public OfferBannerTemplateStyle BannerTemplate = OfferBannerTemplateStyle.TruckOfferWithPurchase;
    public SharedBanner SharedBannerWith = new();
    public SoundsEnum BannerShowSound = SoundsEnum.DefaultOfferWindowShow;
    public string BannerImageSprite = "";
    public string BannerImageFullscreenSprite = "";
    public Vector2 BannerRewardsInfoPosition;
    public Vector2 BannerTruckInfoPosition;

    /// <summary>From the middle of the truck's card.</summary>
    public Vector2 BannerTruckLogoPosition;

    public Vector2 BannerLimitationPosition;
    public OfferCarouselTemplateStyle CarouselTemplate = OfferCarouselTemplateStyle.TruckOffer;
    public string CarouselImageSprite = "";
    public Vector2 CarouselImagePosition;
    public Vector2 CarouselImageSize;
    public Vector2 CarouselRewardsInfoPosition;
    public Vector2 CarouselTruckInfoPosition;
    public Vector2 CarouselTruckParticlesPosition;

    /// <summary>A term; empty for the truck's own name.</summary>
    public string CarouselTruckName = "";
}

/// <summary>Which window greets the player with an offer.</summary>
public enum OfferBannerTemplateStyle
{
    StarterPackOffer,
    TruckOffer,
    TruckOfferWithPurchase,
    TripleFive,
}

/// <summary>How the shop shows an offer.</summary>
public enum OfferCarouselTemplateStyle
{
    StarterPackOffer,
    TruckOfferWithoutBackground,
    TruckOfferWithBackground,
    TruckOffer,
}

/// <summary>The other offers on the same banner; empty for none.</summary>
public sealed class SharedBanner
{
    public string SecondOfferId = "";
    public string ThirdOfferId = "";
}
