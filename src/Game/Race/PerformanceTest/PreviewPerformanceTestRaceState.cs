/*
 * Clears the screen for the preview camera. It does not call Finish itself; the graph moves on by
 * a condition.
 */
namespace Drayline.Core.States;

public sealed class PreviewPerformanceTestRaceState() : AbstractPerformanceTestRaceState("PreviewRace", RaceStatusEnum.Preview)
{
    protected override void _OnEnterInternal()
    {
        base._OnEnterInternal();
        _GameWindow.IsHUD_Visible = false;
        _GameWindow.HideVersusPanel();
        RaceSceneController.Instance?.MotionBlurIntensity = 0;
        GameCameraManager.SetCameraType(GameCameraType.Preview1);
    }
}
