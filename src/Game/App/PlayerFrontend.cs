/*
 * Answers what the player's model asks of the screens by passing each request to static helpers
 * and the window manager; it keeps no state, so LaunchState can hand one instance to several
 * managers.
 */
using Drayline.Ads;
using Drayline.Core.Events;
using Drayline.MVVM.Models;
using Drayline.UI.Windows;
using Helpers;

namespace Drayline.Core;

/// <summary>Connects the player's model to the screens.</summary>
public sealed class PlayerFrontend : IPlayerFrontend
{
    public ReadOnlyReactiveProperty<bool> IsPaused => GameManager.IsPaused;

    public (float Average, float Deviation) RaceFrameRate
    {
        get
        {
            // Without a meter instance the calls below are skipped and both values stay 0.
            float average = 0, deviation = 0;
            RaceFpsMetrEcho.Instance?.TryGetAverageFpsInRace(out average);
            RaceFpsMetrEcho.Instance?.TryGetStdDevInRace(out deviation);
            return (average, deviation);
        }
    }

    public void StartRace(LevelModel level) => MainEventsHelper.ToGame(level);

    public ReadOnlyReactiveProperty<bool> FollowVideos() => AdHelper.GetAdReadyReactive();

    public void ShowDeliveryVideo(Action afterWatched) => AdHelper.ShowWithBlocker(AdHandler.ShowDeliveryAd, _ => afterWatched());

    /// <summary>
    /// Completes once the rating window is destroyed or hidden. Alive is tested first, so IsShowing
    /// is not read from a destroyed window.
    /// </summary>
    public async Task AskForRating()
    {
        var window = Managers.Windows.Show<RateSuggestionWindow>();
        var topPanel = Managers.Windows.GetWindow<TopPanel>();
        topPanel.Setup(TopPanelState.BackButton);
        topPanel.SetBackButtonAction(() => window.OnBackKey());
        await Platform.Loop.Until(() => !window.Alive() || !window.IsShowing);
    }
}
