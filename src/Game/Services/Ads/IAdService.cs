using Velmora.Services;

namespace Drayline.Ads;

/// <summary>Plays videos. Every request for a rewarded one is answered by <see cref="RewardedVideoWatched"/>, also when none is ready.</summary>
public interface IAdService : IService
{
    event Action<AdRewardedShownEventArgs>? RewardedVideoWatched;
    event Action<AdShownEventArgs>? AdShown;
    event Action<AdHiddenEventArgs>? AdHidden;
    event Action<AdReadyEventArgs>? AdReady;

    void ShowAd(string zone);
    void ShowRewardedVideo(string zone);
    bool IsAdAvailable(string zone);
    bool IsRewardedVideoAvailable(string zone);
    void GDPRConsent(bool consent);
}
