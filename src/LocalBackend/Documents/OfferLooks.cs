namespace Drayline.LocalBackend.Documents;

/// <summary>The part of the offers' looks that decides which come together.</summary>
sealed class OfferLooks
{
    public List<OfferLook> OffersClientData = [];

    public sealed class OfferLook
    {
        public string OfferId = "";
        public SharedBanner SharedBannerWith = new();
    }

    public sealed class SharedBanner
    {
        public string SecondOfferId = "";
        public string ThirdOfferId = "";
    }
}
