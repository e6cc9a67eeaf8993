/*
 * Passes requests for ads to one provider and turns what that provider reports into events for the
 * game. A request goes down to the provider when it has something to show; otherwise the service
 * raises the closing events itself, so that callers are not left waiting. Reports come back
 * through the listener methods, which raise the matching event, and those for a hidden ad or a
 * finished video then ask the provider to preload again.
 */
namespace Drayline.Ads;

public sealed class AdService : IAdService, IAdProviderListener
{
    readonly ILogger _logger = LoggingService.GetLogger<AdService>();
    readonly IAdProvider _provider;

    /// <summary>
    /// The provider receives this object before the field is set, so it must not report a hidden or
    /// watched video from its constructor: both handlers use the field.
    /// </summary>
    public AdService() => _provider = new AdProviderIronSource(this, Platform.RewardedVideo);

    public event Action<AdRewardedShownEventArgs>? RewardedVideoWatched;
    public event Action<AdShownEventArgs>? AdShown;
    public event Action<AdHiddenEventArgs>? AdHidden;
    public event Action<AdReadyEventArgs>? AdReady;

    public void Initialize()
    {
        _logger.Log("Initialize");
        // Also gives the provider a zone name, which its readiness reports carry before the first
        // showing.
        foreach (var zone in AdZones.RewardedZones)
            _provider.PreloadRewardedVideo(zone);
    }

    public void Dispose()
    {
        _logger.Log("Dispose");
        _provider.Dispose();
    }

    public bool IsAdAvailable(string zone) => _provider.IsAdAvailable(zone);
    public bool IsRewardedVideoAvailable(string zone) => _provider.IsRewardedVideoAvailable(zone);
    public void GDPRConsent(bool consent) => _provider.GDPRConsent(consent);

    public void ShowAd(string zone)
    {
        _logger.Log("Try to show ad for zone: " + zone);
        if (_provider.IsAdAvailable(zone))
        {
            _logger.Log("Show ad for zone: " + zone);
            _provider.ShowAd(zone);
            return;
        }
        _logger.Log("Ad is not ready. Preload ad for zone: " + zone);
        _provider.PreloadAd(zone);
        // Whoever waits for the ad to close goes on as if it had been shown.
        AdHidden?.Invoke(new(zone));
    }

    public void ShowRewardedVideo(string zone)
    {
        _logger.Log("Try to show rewarded video for zone: " + zone);
        if (_provider.IsRewardedVideoAvailable(zone))
        {
            _logger.Log("Show rewarded video");
            _provider.ShowRewardedVideo(zone);
            return;
        }
        _logger.Log("Rewarded video not ready. Preload rewarded video: " + zone);
        _provider.PreloadRewardedVideo(zone);
        // Both events are raised before this method returns, so a caller must have its handler in
        // place before it asks. AdHandler stores its callback first for that reason.
        AdHidden?.Invoke(new(zone));
        RewardedVideoWatched?.Invoke(new(zone, TillTheEnd: false));
    }

    public void OnAdShown(string zone)
    {
        _logger.Log("Ad shown for zone: " + zone);
        AdShown?.Invoke(new(zone));
    }

    public void OnAdHidden(string zone)
    {
        _logger.Log("Ad hidden for zone: " + zone);
        AdHidden?.Invoke(new(zone));
        _provider.PreloadAd(zone);
    }

    public void OnRewardedVideoWatched(string zone, bool tillTheEnd)
    {
        _logger.Log("Rewarded video for zone: '{0}' watched till the end: '{1}'", zone, tillTheEnd);
        RewardedVideoWatched?.Invoke(new(zone, tillTheEnd));
        _provider.PreloadRewardedVideo(zone);
    }

    public void OnAdReadyChanged(string zone, bool availability)
    {
        _logger.Log("Ad is ready: {0} for zone: {1}", availability, zone);
        AdReady?.Invoke(new(zone, availability));
    }
}
