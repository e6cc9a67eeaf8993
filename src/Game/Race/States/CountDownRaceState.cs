using Drayline.Core.Events;
using Drayline.MVVM.Models;

namespace Drayline.Core.States;

/// <summary>3, 2, 1: the player holds the revs. Beginners get some seconds before to find them.</summary>
public sealed class CountDownRaceState() : RaceState("CountDown", RaceStatusEnum.CountDown)
{
    // Seconds.
    const int _countdownTime = 3;
    const float _tutorialStayInGreenZone = 3;

    IDisposable? _startGridTimer;
    float _greenZoneStayTimeLeftForTutorial;
    int _prevThrottleInput;

    protected override void _OnEnterInternal()
    {
        base._OnEnterInternal();
        // Back from a pause the numbers go on where they stood.
        if (_startGridTimer is not null)
            return;
        _greenZoneStayTimeLeftForTutorial = _tutorialStayInGreenZone;
    }

    protected override void _OnUpdateInternal()
    {
        base._OnUpdateInternal();
        if (_startGridTimer is not null)
        {
            if (RaceMessagesHelper.CurrentCountDown.CurrentValue <= 0)
                Finish();
            return;
        }
        if (!NeedsPractice() || _greenZoneStayTimeLeftForTutorial <= 0)
            StartCountDown();
        else
            Practise();
    }

    protected override void _OnExitInternal()
    {
        if (IsFinished)
            StopCountDown();
        base._OnExitInternal();
    }

    protected override void OnMachineStopped() => StopCountDown();

    static bool NeedsPractice() =>
        !RaceLinks.Tutorial.IsStepCompleted(TutorialGlobalStepsEnum.RaceInitial)
        || (Managers.Player?.SelectedLevelModel.Value?.IsTutorialGearChangeHelpNeeded ?? false);

    void Practise()
    {
        _greenZoneStayTimeLeftForTutorial -= Platform.Clock.DeltaTime;
        if (RaceSceneController.Instance?.LocalCarController?.CarView.CarPhysics is not { } truck)
            return;
        // The hint comes again each time the foot goes down or up.
        var throttle = MathF.Sign(truck.DriverInputs.Throttle);
        if (throttle != _prevThrottleInput)
            truck.GearChangeLogic.FireRPMRegionEvents(true);
        _prevThrottleInput = throttle;
    }

    void StartCountDown()
    {
        RaceMessagesHelper.ShowCountDown(Debug.CountDown >= 0 ? Debug.CountDown : _countdownTime);
        _startGridTimer = RaceMessagesHelper.CurrentCountDown
            .Where(static seconds => seconds >= 0)
            .Subscribe(OnSecond);
    }

    // At once, so that the launch has the revs that the player saw at the signal.
    void OnSecond(int remainSeconds)
    {
        RaceEventsHelper.RaceCountdown(remainSeconds);
        if (remainSeconds != 0)
            return;
        _logger.LogForced("Green light");
        Finish();
    }

    void StopCountDown()
    {
        _startGridTimer?.Dispose();
        _startGridTimer = null;
    }
}
