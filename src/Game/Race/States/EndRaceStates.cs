/*
 * Holds the states that end or interrupt a race. Winning and losing share one base, which hides
 * the HUD, shows the message and sets the finish camera, and they differ just in isWin; the
 * aftermath books the race and shows the result. Pause, restart and exit do their work on entry
 * and call Finish there, without waiting for an update. The overrides call their base first on
 * entry and last on exit.
 */
using Drayline.Core.Events;
using Drayline.MVVM.Models;

namespace Drayline.Core.States;

public abstract class EndRaceState(string name, bool isWin) : RaceState(name, RaceStatusEnum.EndRace)
{
    protected override void _OnEnterInternal()
    {
        base._OnEnterInternal();
        _GameWindow.IsHUD_Visible = false;
        // Without a race only the message and the blur are left out; the camera still changes.
        if (RaceSceneController.Instance is { } race)
        {
            race.ShowFinishMessage(isWin);
            race.MotionBlurIntensity = 0;
        }
        GameCameraManager.SetCameraType(GameCameraType.Finish);
    }
}

public sealed class WinRaseState() : EndRaceState("WinRace", isWin: true);

public sealed class LoseRaceState() : EndRaceState("LoseRace", isWin: false);

/// <summary>Both trucks are through: what was it worth?</summary>
public sealed class AftermathRaceState() : RaceState("Aftermath", RaceStatusEnum.EndRace)
{
    protected override void _OnEnterInternal()
    {
        base._OnEnterInternal();
        RaceSceneController.Instance?.Earnings.CommonRaceCompleted();
        RaceLinks.Screens.ShowResult();
        if (RaceLinks.Tutorial.IsFinished && Managers.Player is { } player)
        {
            player.AvailableUpgradesModel.CompletedRacesWithoutUpgrades.Value++;
            player.AvailableUpgradesModel.CompletedRacesSinceLastAlert.Value++;
        }
    }

    protected override void _OnExitInternal()
    {
        RaceLinks.Screens.HideResult();
        base._OnExitInternal();
    }
}

/// <summary>Time stands. The way back leads to where the race was.</summary>
public sealed class PauseRaceState() : DraylineState("PauseRace", isPreviousState: true)
{
    protected override void _OnEnterInternal()
    {
        base._OnEnterInternal();
        RaceSceneController.PauseRace(true);
        RaceLinks.Screens.ShowPause();
        // Finish comes already on entry, while the screen is hidden and the race resumed only on
        // exit.
        Finish();
    }

    protected override void _OnExitInternal()
    {
        RaceLinks.Screens.HidePause();
        RaceSceneController.ResumeRace(true);
        base._OnExitInternal();
    }
}

public sealed class RestartRaceState() : RaceState("RestartRaceState", RaceStatusEnum.Exit)
{
    protected override void _OnEnterInternal()
    {
        base._OnEnterInternal();
        // Without a selected level no restart is asked for, but the state finishes all the same.
        if (Managers.Player?.SelectedLevelModel.Value is { } level)
            MainEventsHelper.RestartRace(level);
        Finish();
    }
}

public sealed class ExitRaceState() : RaceState("ExitRace", RaceStatusEnum.Exit)
{
    protected override void _OnEnterInternal()
    {
        base._OnEnterInternal();
        _GameWindow.IsHUD_Visible = false;
        MainEventsHelper.ToMainMenu();
        Finish();
    }
}
