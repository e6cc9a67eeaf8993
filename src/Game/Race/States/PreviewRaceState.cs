/*
 * Opens the race: tells the scene that the preview runs, hides the HUD and clears what a former
 * race left in blur and earnings. It does not finish itself, so RaceGraph leaves it on the
 * pre-countdown event or on a skip.
 */
using Drayline.MVVM.Models;

namespace Drayline.Core.States;

/// <summary>Both trucks roll up to the line and are looked at.</summary>
public sealed class PreviewRaceState() : RaceState("PreviewRace", RaceStatusEnum.Preview)
{
    protected override void _OnEnterInternal()
    {
        base._OnEnterInternal();
        if (RaceSceneController.Instance is not { } race)
            return;
        _GameWindow.IsHUD_Visible = false;
        // Until the first race's tutorial step is completed, the beginner does not get the versus
        // panel.
        if (RaceLinks.Tutorial.IsStepCompleted(TutorialGlobalStepsEnum.RaceInitial))
            _GameWindow.ShowVersusPanel();
        else
            _GameWindow.HideVersusPanel();
        race.MotionBlurIntensity = 0;
        race.Earnings.ResetData();
        GameCameraManager.SetCameraType(GameCameraType.Preview1);
    }
}
