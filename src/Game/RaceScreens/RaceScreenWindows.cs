/*
 * Carries out the race's screen requests as calls on the window manager, and looks after the top
 * bar that the result and the fuel offer share. ShowResult sets the bar up and HideResult hides it
 * again. ShowNotEnoughFuel borrows it for the offer, then either sets it up for the result once
 * more or hides it, depending on how it was found.
 */
using Drayline.MVVM.Models;
using Drayline.UI;
using Drayline.UI.Windows;

namespace Drayline.Core;

/// <summary>The windows of a race, over the window manager.</summary>
public sealed class RaceScreenWindows(IWindowManager windows) : IRaceScreens
{
    public IGameWindow GameWindow => windows.GetWindow<GameWindow>();

    public void OpenRace() => windows.First<GameWindow>();
    public void CloseRace() => windows.Hide<GameWindow>();
    public void PrepareCountDown() => windows.GetWindow<RaceMessageCountdownWindow>();
    public void ShowCountDown() => windows.Show<RaceMessageCountdownWindow>();
    public void HideCountDown() => windows.Hide<RaceMessageCountdownWindow>();
    public void ShowPause() => windows.Show<PauseWindow>();
    public void HidePause() => windows.Hide<PauseWindow>();
    public Task ShowBossGreeting() => Managers.Dialogs.ShowBossGreetingDialogWindow();

    /// <summary>
    /// Until the TruckBuy step is done, or with no tutorial manager to ask, the result opens
    /// without the bar.
    /// </summary>
    public void ShowResult()
    {
        // First, so that the bars hold what the player had before the backend pays.
        if (Services.ServiceContainer?.TryResolve<TutorialManager>()?.IsStepCompleted(TutorialGlobalStepsEnum.TruckBuy) == true)
        {
            var bar = windows.Show<TopPanel>();
            SetUpForResult(bar);
            bar.SetIgnoreNextProfileChange();
        }
        windows.Show<EndRaceWindow>();
    }

    public void HideResult()
    {
        windows.Hide<EndRaceWindow>();
        // ShowResult may have left the bar out, so there may be none to put away.
        if (windows.FindWindow<TopPanel>() is not { IsShowing: true } bar)
            return;
        bar.PlayProfileChangedAnimation();
        bar.IsShopButtonVisible = bar.IsFuelReserveEnabled = true;
        windows.Hide(bar);
    }

    public async Task ShowNotEnoughFuel()
    {
        var bar = windows.GetWindow<TopPanel>();
        // Read before the offer and the bar are shown, as it decides at the end between the
        // result's set-up and hiding the bar.
        var isOverResult = bar.IsShowing;
        var offer = windows.Show<NotEnoughFuelWindow>();
        offer.UseReturnToPreviousState = false;
        if (!isOverResult)
            windows.Show(bar);
        bar.Setup(TopPanelState.BackButtonFuelBarFinanceBar);
        bar.IsShopButtonVisible = bar.IsFuelReserveEnabled = false;
        bar.SetBackButtonAction(() => windows.Hide(offer));

        // The back action only hides the offer; that ends this wait, so the steps below run
        // whichever way the offer closed.
        await Platform.Loop.Until(() => !offer.Alive() || !offer.IsShowing);
        if (!bar.Alive())
            return;
        bar.SetBackButtonAction(null);
        if (isOverResult)
            SetUpForResult(bar);
        else
            windows.Hide(bar);
    }

    // Nothing on the bar leads anywhere during a race.
    static void SetUpForResult(TopPanel bar)
    {
        bar.Setup(TopPanelState.ProfileFuelBarFinanceBar);
        bar.IsShopButtonVisible = bar.IsFuelReserveEnabled = false;
        bar.SetProfileButtonInteractable(false);
    }
}
