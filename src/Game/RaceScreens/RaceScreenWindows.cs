using Drayline.UI;
using Drayline.UI.Transitions;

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
    public void ShowResult() => windows.Show<EndRaceWindow>();
    public void HideResult() => windows.Hide<EndRaceWindow>();
    public Task ShowBossGreeting() => Managers.Dialogs.ShowBossGreetingDialogWindow();
    public Task ShowNotEnoughFuel() => Task.CompletedTask;
}
