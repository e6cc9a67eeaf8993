using Drayline.Profiles;

namespace Velmora.Services.Analytics;

/// <summary>The game's side of one service, from the start of the program to its end.</summary>
public abstract class AnalyticsSender : IDisposable
{
    readonly CompositeDisposable _subscriptions = [];

    protected ILogger Logger => LoggingService.GetLoggerExplicitly(GetType());

    public abstract void Init();

    public virtual void Dispose()
    {
        _subscriptions.Dispose();
        GC.SuppressFinalize(this);
    }

    /// <summary>Now, and at each change of the player's mind.</summary>
    protected void FollowDoNotShare(Action<bool> apply) => PlayerPreferencesSingleton.Instance.CCPANotShare.Subscribe(apply).AddTo(_subscriptions);

    /// <summary>At each login.</summary>
    protected void FollowProfile(IProfilesManager profiles, Action<Profile> received) =>
        profiles.IsProfileReceived.Where(static isReceived => isReceived).Subscribe(_ => received(profiles.Current!)).AddTo(_subscriptions);
}
