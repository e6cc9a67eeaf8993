using Drayline.Core.Events;
using Drayline.Events;

namespace Drayline.Core.States;

/// <summary>Keeps camera and blur in step with the player's truck, from the launch to the finish.</summary>
sealed class RaceChase
{
    // Metres before the finish.
    const float FinishCameraDistance = 30;

    // Full blur, mph.
    const float BlurSpeed = 75;

    bool _isFinishCamera;

    /// <param name="isResumed">Back from a pause it is still the same race.</param>
    public void Begin(bool isResumed)
    {
        _isFinishCamera &= isResumed;
        GameCameraManager.SetCameraType(_isFinishCamera ? GameCameraType.Finish : GameCameraType.InRace);
    }

    public void Update()
    {
        if (RaceSceneController.Instance is not { LocalCarController: { } driver } race)
            return;
        if (!_isFinishCamera && driver.GetDistanceToFinishLine() < FinishCameraDistance)
        {
            _isFinishCamera = true;
            GameCameraManager.SetCameraType(GameCameraType.Finish);
            EventSystem<RaceBeforeFinishGameEvent>.TriggerEvent();
        }
        race.MotionBlurIntensity = _isFinishCamera || RaceSceneController.IsRacePaused ? 0 : driver.CarView.CarPhysics.SpeedMPH / BlurSpeed;
    }
}
