/*
 * Stands in RaceLinks until real screens are set, so the race can call its screens without null
 * checks. Calls do nothing, and awaited ones are already complete, so the race goes straight on.
 */
namespace Drayline.Core;

sealed class NoRaceScreens : IRaceScreens, IGameWindow
{
    public IGameWindow GameWindow => this;

    /// <summary>
    /// Keeps what was set, though nothing is shown.
    /// </summary>
    public bool IsHUD_Visible { get; set; }

    public void SetButtonsVisible(GameWindowButtonEnum visibleButtons) { }
    public void SetTachometerDisplayState(TachometerDisplayStateEnum state) { }
    public void ShowVersusPanel() { }
    public void HideVersusPanel() { }
    public void OpenRace() { }
    public void CloseRace() { }
    public void PrepareCountDown() { }
    public void ShowCountDown() { }
    public void HideCountDown() { }
    public void ShowPause() { }
    public void HidePause() { }
    public void ShowResult() { }
    public void HideResult() { }
    public Task ShowBossGreeting() => Task.CompletedTask;
    public Task ShowNotEnoughFuel() => Task.CompletedTask;
}
