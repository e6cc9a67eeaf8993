using Velmora.Engine.Device;

namespace Drayline.Ads;

/// <summary>How a rewarded video has ended.</summary>
/// <param name="TillTheEnd">Only then is anything given for it.</param>
public sealed record AdRewardedShownEventArgs(bool TillTheEnd);

/// <summary>The videos that the game offers, each for something of its own. The game is silent while one plays.</summary>
public static class AdHandler
{
    /// <summary>Seconds after its end in which a video may still report the reward.</summary>
    const double RewardGrace = 1;

    static readonly PerHost<SerialDisposable> _current = new(static () => new());

    public static bool IsRefillFuelAdReady => _IsReady;
    public static bool IsRewardBonusAdReady => _IsReady;
    public static bool IsRouletteFreeRollReady => _IsReady;
    public static bool IsAdsChestReady => _IsReady;

    static bool _IsReady => Platform.RewardedVideo.IsReady;

    public static void ShowRefillFuelAd(Action<AdRewardedShownEventArgs> afterAdRewarded) => _ShowAdInternal(afterAdRewarded);
    public static void ShowRewardBonusAd(Action<AdRewardedShownEventArgs> afterAdRewarded) => _ShowAdInternal(afterAdRewarded);
    public static void ShowChestAd(Action<AdRewardedShownEventArgs> afterAdRewarded) => _ShowAdInternal(afterAdRewarded);
    public static void ShowRouletteFreeRollAd(Action<AdRewardedShownEventArgs> afterAdRewarded) => _ShowAdInternal(afterAdRewarded);
    public static void ShowDeliveryAd(Action<AdRewardedShownEventArgs> afterAdRewarded) => _ShowAdInternal(afterAdRewarded);

    static void _ShowAdInternal(Action<AdRewardedShownEventArgs> afterAdRewarded)
    {
        var video = Platform.RewardedVideo;
        if (!video.IsReady)
        {
            afterAdRewarded(new AdRewardedShownEventArgs(TillTheEnd: false));
            return;
        }
        _current.Value.Disposable = new Viewing(video, afterAdRewarded);
        video.Show();
    }

    /// <summary>One video. It listens until the next one begins, because rewards may come late.</summary>
    sealed class Viewing : IDisposable
    {
        readonly IRewardedVideo _video;
        readonly Action<AdRewardedShownEventArgs> _whenOver;
        bool _isRewarded;

        public Viewing(IRewardedVideo video, Action<AdRewardedShownEventArgs> whenOver)
        {
            (_video, _whenOver) = (video, whenOver);
            video.Opened += Silence;
            video.Rewarded += Reward;
            video.Closed += Close;
        }

        static void Silence() => SetVolume(0);

        static void SetVolume(float volume)
        {
            if (SimpleAudioManager.Instance is { } audio)
                audio.MasterVolume = volume;
        }

        void Reward()
        {
            if (_isRewarded)
                return;
            _isRewarded = true;
            _whenOver(new AdRewardedShownEventArgs(TillTheEnd: true));
        }

        async void Close()
        {
            SetVolume(1);
            await Platform.Loop.Delay(RewardGrace, Platform.Clock.RealTime);
            if (!_isRewarded)
                _whenOver(new AdRewardedShownEventArgs(TillTheEnd: false));
        }

        public void Dispose()
        {
            _video.Opened -= Silence;
            _video.Rewarded -= Reward;
            _video.Closed -= Close;
        }
    }
}
