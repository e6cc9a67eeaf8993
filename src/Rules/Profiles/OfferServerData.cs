using Newtonsoft.Json;

namespace Drayline.Profiles;

public record struct OfferServerData
{
    /// <summary>
    /// The JSON key differs from the field name; ID below is a separate value.
    /// </summary>
    [JsonProperty("OfferId")]
    public string? OfferID;

    public string? ID;
    public bool BannerShow;
    public int Appearance;
    public int Expire;
    public string? Prefab;
}
