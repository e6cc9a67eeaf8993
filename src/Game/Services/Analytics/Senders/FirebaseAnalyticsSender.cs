/*
 * Reports purchases under names that tell how young the career is, and opens the sink only when a
 * profile is known and sharing is allowed. Init follows both sources; whichever speaks,
 * ApplyConsent runs, and it does nothing until InitWithProfile has stored a profile. Send stamps
 * each event with the profile's ID and the debug flag before the sink gets it.
 */
using Drayline.Profiles;
using Velmora.Engine.Device;
using Velmora.Services.Store;

namespace Velmora.Services.Analytics;

/// <summary>Counts how soon players buy. It collects only after the login and while the player shares.</summary>
public sealed class FirebaseAnalyticsSender(IProfilesManager profilesManager) : AnalyticsEventSender, IAnalyticsPurchaseSender
{
    public const string Service = "Purchase analytics";

    const string AdPersonalization = "allow_personalized_ads";

    /// <summary>
    /// Limits in days, compared strictly: at 0 days a purchase counts for all three, at 1 day for
    /// Purchases7D and Purchases28D, and from 28 days on for none.
    /// </summary>
    static readonly int[] _purchasePeriods = [1, 7, 28];

    readonly IAnalyticsSink _sink = Platform.AnalyticsSink(Service);
    Profile? _profile;

    public override void Init()
    {
        FollowProfile(profilesManager, InitWithProfile);
        FollowDoNotShare(ApplyConsent);
    }

    public void InitWithProfile(Profile profile)
    {
        Logger.Log("InitWithProfile ID: " + profile.ID);
        // Must be stored first, as ApplyConsent returns at once while it is null.
        _profile = profile;
        ApplyConsent(PlayerPreferencesSingleton.Instance.CCPANotShare.Value);
    }

    /// <summary>The events of a purchase in a career that is so many whole days old.</summary>
    public static IEnumerable<string> PurchaseEvents(int totalDays) =>
        _purchasePeriods.Where(days => totalDays < days).Select(static days => $"Purchases{days}D");

    public void Purchase(PurchaseEventArgs args)
    {
        if (_profile is null || Debug.IsDebugMode)
            return;
        // The age comes from the profile's two stamps, not from the device's clock. Days cuts off
        // the fraction: 47 hours count as 1.
        var age = TimeSpan.FromSeconds((long)_profile.Timestamp - _profile.Created);
        foreach (var name in PurchaseEvents(age.Days))
        {
            Logger.Log("Send custom purchase for ProductId: {0}, lifeTimeSpan {1}, totalDays {2}", args.Info.ProductId, age, age.Days);
            Send(name, new() { ["ProductId"] = args.Info.ProductId });
        }
    }

    protected override void Send(string eventName, Dictionary<string, object?> texts)
    {
        texts["ProfileID"] = _profile?.ID;
        texts["IsDebug"] = Debug.IsDebugMode.ToString();
        _sink.Send(eventName, texts);
    }

    void ApplyConsent(bool doNotShare)
    {
        if (_profile is null)
            return;
        Logger.Log("SetAnalyticsCollectionEnabled to {0}", !doNotShare);
        if (doNotShare)
            _sink.ResetData();
        else
        {
            _sink.SetProperty("ProfileID", _profile.ID);
            _sink.SetProperty("user_id", _profile.ID);
        }
        _sink.SetProperty(AdPersonalization, doNotShare ? "false" : "true");
        // Switched last, so that the properties are set before collecting begins.
        _sink.IsEnabled = !doNotShare;
    }
}
