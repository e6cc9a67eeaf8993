namespace Drayline.Core.States;

/// <summary>Time stands. The way back leads to where the race was.</summary>
public sealed class PauseRaceState() : DraylineState("PauseRace", isPreviousState: true)
{
    protected override void _OnEnterInternal()
    {
        base._OnEnterInternal();
        RaceSceneController.PauseRace(true);
        RaceLinks.Screens.ShowPause();
        Finish();
    }

    protected override void _OnExitInternal()
    {
        RaceLinks.Screens.HidePause();
        RaceSceneController.ResumeRace(true);
        base._OnExitInternal();
    }
}
