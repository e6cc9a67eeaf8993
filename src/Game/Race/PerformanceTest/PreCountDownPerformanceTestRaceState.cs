namespace Drayline.Core.States;

public sealed class PreCountDownPerformanceTestRaceState() : AbstractPerformanceTestRaceState("PreCountDown", RaceStatusEnum.PreCountDown)
{
    protected override void _OnEnterInternal()
    {
        base._OnEnterInternal();
        RaceSceneController.Instance?.SetPlayersToStartPosition();
        GameCameraManager.SetCameraType(GameCameraType.StartDefault);
        // The dials cost their share of a frame, and the pause button is the way out.
        _GameWindow.IsHUD_Visible = true;
        _GameWindow.SetButtonsVisible(GameWindowButtonEnum.None);
        _GameWindow.SetTachometerDisplayState(TachometerDisplayStateEnum.RPM);
        Finish();
    }
}
