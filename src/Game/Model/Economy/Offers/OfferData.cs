using Drayline.Config;
using Drayline.Profiles;

namespace Drayline.MVVM.Models;

/// <summary>An offer that was made to the player: what it holds, until when, and how it looks.</summary>
public sealed record OfferData(IAPServerData IAPData, OfferServerData ServerData, OfferClientData ClientData)
{
    /// <summary>With it the backend asks for the banner that fills the screen.</summary>
    const string FullScreenPrefab = "style_2021_07";

    public string OfferId => IAPData.OfferId;

    /// <summary>Its time is over, or the player has got its truck in another way since the backend made it.</summary>
    public bool IsEnded => Services.ClientServerTimer.GetDelta(ServerData.Expire) < TimeSpan.Zero
        || Managers.Player.Trucks.Any(truck => truck.ConfigKey == IAPData.ConfigKey);

    public OfferBannerTemplateStyle BannerTemplate =>
        ServerData.Prefab == FullScreenPrefab ? OfferBannerTemplateStyle.TruckOfferWithPurchase : ClientData.BannerTemplate;

    /// <summary>This offer, then those that share its banner.</summary>
    public IEnumerable<string> BannerOfferIds =>
        new[] { OfferId, ClientData.SharedBannerWith.SecondOfferId, ClientData.SharedBannerWith.ThirdOfferId }.Where(static id => !string.IsNullOrEmpty(id));
}
