/*
 * Ends the driving on entry: the HUD goes and the finish camera comes in any case, the message and
 * the blur only with a race.
 */
namespace Drayline.Core.States;

public abstract class EndRaceState(string name, bool isWin) : RaceState(name, RaceStatusEnum.EndRace)
{
    protected override void _OnEnterInternal()
    {
        base._OnEnterInternal();
        _GameWindow.IsHUD_Visible = false;
        if (RaceSceneController.Instance is { } race)
        {
            race.ShowFinishMessage(isWin);
            race.MotionBlurIntensity = 0;
        }
        GameCameraManager.SetCameraType(GameCameraType.Finish);
    }
}
