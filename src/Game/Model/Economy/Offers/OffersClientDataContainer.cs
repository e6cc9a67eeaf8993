namespace Drayline.MVVM.Models;

/// <summary>What the offers look like.</summary>
public sealed class OffersClientDataContainer
{
    static readonly Lazy<OffersClientDataContainer> _shipped = new(static () => LocalDatabase.Read<OffersClientDataContainer>("offers"));

    public List<OfferClientData> OffersClientData = [];

    /// <summary>An offer that is newer than the game gets the usual look, and the picture of its name if there is one.</summary>
    public static OfferClientData GetData(string offerId) => _shipped.Value.OffersClientData.Find(look => look.OfferId == offerId) ?? new()
    {
        OfferId = offerId,
        BannerImageFullscreenSprite = "Sprites/Offers/" + offerId,
        CarouselImageSprite = "Sprites/Offers/" + offerId,
    };
}
