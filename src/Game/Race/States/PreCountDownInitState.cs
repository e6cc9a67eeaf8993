/*
 * Clears the versus panel, puts the players at their start position, switches to the start camera
 * and finishes within the same call.
 */
namespace Drayline.Core.States;

public sealed class PreCountDownInitState() : DraylineState("PreCountDownInitState")
{
    protected override void _OnEnterInternal()
    {
        base._OnEnterInternal();
        RaceLinks.Screens.GameWindow.HideVersusPanel();
        RaceSceneController.Instance?.SetPlayersToStartPosition();
        GameCameraManager.SetCameraType(GameCameraType.StartDefault);
        Finish();
    }
}
