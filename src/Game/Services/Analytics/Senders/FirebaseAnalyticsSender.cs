using Drayline.Profiles;
using Velmora.Engine.Device;

namespace Velmora.Services.Analytics;

/// <summary>Counts how soon players buy. It collects only after the login and while the player shares.</summary>
public sealed class FirebaseAnalyticsSender(IProfilesManager profilesManager) : AnalyticsEventSender
{
    public const string Service = "Purchase analytics";

    const string AdPersonalization = "allow_personalized_ads";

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
        _profile = profile;
        ApplyConsent(PlayerPreferencesSingleton.Instance.CCPANotShare.Value);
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
        _sink.IsEnabled = !doNotShare;
    }
}
