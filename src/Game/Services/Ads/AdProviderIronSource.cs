/*
 * Turns the signals of one rewarded video of the platform into calls on a listener, naming the
 * zone last preloaded or shown. A showing ends in one of two ways: the reward signal reports it as
 * watched to the end, while a close without a reward starts a short wait that reports it as
 * unfinished. Both ways meet in Report, which stops the wait and empties the zone.
 */
using Velmora.Engine.Device;
using Velmora.Services.Analytics;

namespace Drayline.Ads;

/// <summary>Takes the videos from the platform, which on a desktop has only its stand-in. It has no ads without a reward.</summary>
public sealed class AdProviderIronSource : IAdProvider
{
    /// <summary>After its end a video may still report the reward for so long.</summary>
    static readonly TimeSpan _rewardGrace = TimeSpan.FromSeconds(1);

    readonly IAdProviderListener _listener;
    readonly IRewardedVideo _video;
    /// <summary>
    /// Holds the wait that follows a close. Setting it disposes the wait before.
    /// </summary>
    readonly SerialDisposable _adClosedObserver = new();
    readonly IDisposable _sharing;

    /// <summary>Empty once the video's result has been told.</summary>
    string _lastRewardZoneShowing = "";

    public AdProviderIronSource(IAdProviderListener listener, IRewardedVideo video)
    {
        (_listener, _video) = (listener, video);
        // The subscription gives its present value at once, so _video must be set before this
        // line, and the player's choice is known to the video before Start.
        _sharing = PlayerPreferencesSingleton.Instance.CCPANotShare.Subscribe(isRefused => SetOption("do_not_sell", isRefused));
        Platform.Application.Paused += video.SetPaused;
        video.Start(ServiceKeys.Read().VideoKey);
        video.ReadyChanged += OnReadyChanged;
        video.Opened += OnOpened;
        video.Rewarded += OnRewarded;
        video.Closed += OnClosed;
    }

    public void Dispose()
    {
        _video.ReadyChanged -= OnReadyChanged;
        _video.Opened -= OnOpened;
        _video.Rewarded -= OnRewarded;
        _video.Closed -= OnClosed;
        Platform.Application.Paused -= _video.SetPaused;
        _adClosedObserver.Dispose();
        _sharing.Dispose();
    }

    public void ShowAd(string zone) => throw new NotSupportedException("There are only rewarded videos.");
    public bool IsAdAvailable(string zone) => false;
    public void PreloadAd(string zone) { }
    public bool IsRewardedVideoAvailable(string zone) => _video.IsReady;

    /// <summary>The platform loads its videos by itself.</summary>
    public void PreloadRewardedVideo(string zone) => _lastRewardZoneShowing = zone;

    public void ShowRewardedVideo(string zone)
    {
        // Set before Show, because the signals of the video carry this zone and a close counts
        // only while it is not empty.
        _lastRewardZoneShowing = zone;
        _video.Show();
    }

    public void GDPRConsent(bool consent) => SetOption("consent", consent);

    void SetOption(string name, bool value) => _video.SetOption(name, value ? "true" : "false");
    void OnReadyChanged(bool isReady) => _listener.OnAdReadyChanged(_lastRewardZoneShowing, isReady);
    void OnOpened() => _listener.OnAdShown(_lastRewardZoneShowing);
    void OnRewarded() => Report(tillTheEnd: true);

    void OnClosed()
    {
        _listener.OnAdHidden(_lastRewardZoneShowing);
        // A reward that came before the close has emptied the zone, so no second result follows.
        // Otherwise a reward 0.4 seconds after the close still stops the wait and counts as
        // watched; with none, the result is false after one second.
        if (_lastRewardZoneShowing.Length > 0)
            _adClosedObserver.Disposable = Observable.Timer(_rewardGrace).Subscribe(_ => Report(tillTheEnd: false));
    }

    void Report(bool tillTheEnd)
    {
        _adClosedObserver.Disposable = null;
        _listener.OnRewardedVideoWatched(_lastRewardZoneShowing, tillTheEnd);
        // Emptied only after the listener's call, because AdService preloads inside it and so sets
        // the zone again. Emptied earlier, a close after the reward would start the wait and add
        // an unfinished result.
        _lastRewardZoneShowing = "";
    }
}
