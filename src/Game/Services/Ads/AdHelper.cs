using Drayline.Ads;
using Drayline.UI;

namespace Helpers;

/// <summary>What windows need around a rewarded video.</summary>
public static class AdHelper
{
    /// <summary>Seconds after which the screen is free again, whatever the video does.</summary>
    const double LongestCover = 10;

    /// <param name="adMethod">One of the show operations of <see cref="AdHandler"/>.</param>
    /// <param name="afterAdRewarded">Called only for a video that was watched to its end.</param>
    public static void ShowWithBlocker(Action<Action<AdRewardedShownEventArgs>> adMethod, Action<AdRewardedShownEventArgs> afterAdRewarded)
    {
        var blocker = new SerialDisposable { Disposable = GlobalWindowBlockerDisposable.SetBlockerWithWaiter() };
        var timer = Observable.Timer(TimeSpan.FromSeconds(LongestCover)).Subscribe(_ => blocker.Dispose());
        try
        {
            adMethod(result =>
            {
                timer.Dispose();
                blocker.Dispose();
                if (result.TillTheEnd)
                    afterAdRewarded(result);
            });
        }
        catch (Exception error)
        {
            Log.Error($"The video could not be shown: {error.Message}");
            timer.Dispose();
            blocker.Dispose();
        }
    }

    /// <summary>A press on the button while it is dead tells that there is no video now.</summary>
    public static IDisposable ExplainWhileDead(UIButton button) =>
        button.ExplainWhileDead(static () => Translation.Text("Windows/NotEnoughFuel/AdUnavailable"));

    /// <summary>Whether a video is ready, now and later. Dispose it.</summary>
    public static ReadOnlyReactiveProperty<bool> GetAdReadyReactive()
    {
        // The player's model also runs on its own, without any service for videos.
        if (Services.ServiceContainer.TryResolve<IAdService>() is not { } ads)
            return new ReactiveProperty<bool>(false);
        return Observable.FromEvent<AdReadyEventArgs>(listener => ads.AdReady += listener, listener => ads.AdReady -= listener)
            .Select(static change => change.IsAvailable)
            .ToReadOnlyReactiveProperty(ads.IsRewardedVideoAvailable(AdZones.RewardedVideo));
    }
}
