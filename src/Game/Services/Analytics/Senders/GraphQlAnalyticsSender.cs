/*
 * Sends custom events to the backend with their values as JSON. InitWithProfile stores the ID of
 * the profile that arrived, and CustomEvent looks at it first: while it is empty, the event ends
 * in a completed task and is not kept for later.
 */
using Drayline.Profiles;
using Drayline.Server;
using Newtonsoft.Json;

namespace Velmora.Services.Analytics;

/// <summary>Sends events to the game's own backend. Those from before the first login are dropped.</summary>
public sealed class GraphQlAnalyticsSender(IProfilesManager profilesManager) : AnalyticsEventSender
{
    public string CurrentProfileId { get; private set; } = "";

    public override void Init() => FollowProfile(profilesManager, InitWithProfile);

    public void InitWithProfile(Profile profile)
    {
        Logger.Log("InitWithProfile, profile.ID: " + profile.ID);
        // From here on CustomEvent lets events through, provided the ID is not empty.
        CurrentProfileId = profile.ID;
    }

    public override Task CustomEvent(string eventName, Dictionary<string, object> eventParams) =>
        string.IsNullOrEmpty(CurrentProfileId) ? Task.CompletedTask : base.CustomEvent(eventName, eventParams);

    protected override void Send(string eventName, Dictionary<string, object?> texts) =>
        Backend.ProfileAnalytic(eventName, JsonConvert.SerializeObject(texts)).RunLogged();
}
