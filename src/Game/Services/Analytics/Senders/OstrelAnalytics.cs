using Drayline.Profiles;
using Velmora.Engine.Device;
using Velmora.Services.Store;

namespace Velmora.Services.Analytics;

/// <summary>The publisher's services: they hear of logins and purchases, and keep the player's word on sharing.</summary>
public sealed class OstrelAnalytics(IProfilesManager profilesManager, ServiceKeys keys) : AnalyticsSender, IAnalyticsPurchaseSender
{
    readonly IPublisher _publisher = Platform.Publisher;

    static PlayerPreferencesSingleton Preferences => PlayerPreferencesSingleton.Instance;

    /// <summary>Asks whether the settings must offer the choice not to share.</summary>
    public static bool CheckCCPA() => Preferences.CCPANeedToBeVisible.Value = Platform.Publisher.OffersDoNotShare;

    public override void Init()
    {
        NativeOneTimeInit();
        FollowProfile(profilesManager, InitWithProfile);
    }

    public void InitWithProfile(Profile profile)
    {
        Logger.Log("InitWithProfile, profile.ID: " + profile.ID);
        var player = new Dictionary<string, object?> { ["user"] = profile.ID };
        // The profile has only just come: its own mark of a new player is not set yet.
        if (profile.Trucks.Count == 0)
            _publisher.Report("registration", player);
        _publisher.Report("login", player);
    }

    /// <summary>Unlike the others, the publisher hears of those in a debug build too.</summary>
    public void Purchase(PurchaseEventArgs args)
    {
        if (args.PurchasingProduct is null)
            return;
        Logger.Log("Send purchase for product: {0}", args.Info.ShopId);
        _publisher.Report("purchase", new Dictionary<string, object?> { ["product"] = args.Info.ShopId });
    }

    void NativeOneTimeInit()
    {
        _publisher.Start(keys.PublisherAppId, keys.PublisherSecret, keys.PublisherTrackerId);
        var isOffered = CheckCCPA();
        // Either side may have lost its memory. A refusal counts wherever it is found: only the player takes it back.
        if (_publisher.DoNotShare)
            Preferences.CCPANotShare.Value = true;
        FollowDoNotShare(doNotShare =>
        {
            if (_publisher.DoNotShare == doNotShare)
                return;
            _publisher.DoNotShare = doNotShare;
            Logger.Log("shouldShowCCPA: {0}, CCPANotShare: {1}", isOffered, doNotShare);
        });
    }
}
