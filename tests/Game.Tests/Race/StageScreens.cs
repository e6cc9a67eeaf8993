/*
 * Plays both the race's screens and its game window in one object, for tests without a real
 * interface. The show and open methods add a name to Open and their counterparts take it out,
 * while button and dial settings just keep the last value given.
 */
using Drayline.Core;

namespace Drayline.Game.Tests.Race;

/// <summary>Remembers which windows stand open.</summary>
sealed class StageScreens : IRaceScreens, IGameWindow
{
    public List<string> Open { get; } = [];

    public GameWindowButtonEnum Buttons { get; private set; }

    public TachometerDisplayStateEnum Dial { get; private set; }

    public bool IsHUD_Visible { get; set; }

    public IGameWindow GameWindow => this;

    public void SetButtonsVisible(GameWindowButtonEnum visibleButtons) => Buttons = visibleButtons;
    public void SetTachometerDisplayState(TachometerDisplayStateEnum state) => Dial = state;
    public void ShowVersusPanel() => Open.Add("versus");
    /// <summary>
    /// Remove takes out one entry, so a window shown twice and hidden once still counts as open.
    /// </summary>
    public void HideVersusPanel() => Open.Remove("versus");
    public void OpenRace() => Open.Add("race");
    public void CloseRace() => Open.Remove("race");
    public void PrepareCountDown() { }
    public void ShowCountDown() => Open.Add("countdown");
    public void HideCountDown() => Open.Remove("countdown");
    public void ShowPause() => Open.Add("pause");
    public void HidePause() => Open.Remove("pause");
    public void ShowResult() => Open.Add("result");
    public void HideResult() => Open.Remove("result");
    /// <summary>
    /// Already completed, so a race that awaits the greeting goes on at once.
    /// </summary>
    public Task ShowBossGreeting() => Task.CompletedTask;
    public Task ShowNotEnoughFuel() => Task.CompletedTask;
}
