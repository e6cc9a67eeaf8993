using Drayline.Profiles;

namespace Drayline.Debugging;

public static class SampleOffers
{
    public const int Seconds = 30 * 3600;

    /// <summary>As if the player had just come into the garage: only then does an offer greet.</summary>
    public static void BeginVisit() => Managers.Player.HaveSeenPopupInCurrentGarageSession.Value = false;

    /// <summary>As if the backend had made them, until its next word on offers.</summary>
    public static void Make(params string[] offerIds)
    {
        var profile = Managers.Profiles.Current!;
        profile.Offers =
        [
            .. offerIds.Select(static id => new OfferServerData
            {
                OfferID = id,
                ID = ConfigManager.InAppsConfig.OfferIAP(id)!.ID,
                BannerShow = true,
                Expire = (int)Services.ClientServerTimer.CalculateAdd(Seconds),
            }),
        ];
        BeginVisit();
        profile.RaiseProfileChanged();
    }
}
