/*
 * Drives the opponent's truck: before the start it revs in neutral, and in the race it takes its
 * inputs from OpponentDriving. The countdown arrives in whole seconds, so two fields remember when
 * the number last changed.
 */
using Drayline.MVVM.Models;
using Drayline.Physics;

namespace Drayline.Core;

/// <summary>The opponent: starts and shifts nearly perfectly. A beginner meets one who does neither.</summary>
public sealed class AICarController(RaceCarView carView, IRaceLines lines) : AbstractRaceCarController(carView, lines)
{
    float _lastTimeOfCountDownChanged = -1;
    int _lastCountDownValue = -1;

    public override void UpdateCountDownPreviewPhysics(float deltaTime, int countDown)
    {
        var now = Platform.Clock.Time;
        if (countDown != _lastCountDownValue)
            (_lastCountDownValue, _lastTimeOfCountDownChanged) = (countDown, now);
        // Turns whole seconds into a smooth value: if the number became 2 at time 10.0, then at
        // 10.25 this gives 1.75.
        var timeLeft = _lastTimeOfCountDownChanged - now + countDown;
        WaitInNeutral(OpponentDriving.ThrottleAtTheLine(CarPhysics, timeLeft), deltaTime);
    }

    public override void UpdateRacePhysics(float deltaTime)
    {
        CarPhysics.DriverInputs = OpponentDriving.Inputs(CarPhysics, IsWeak());
        CarView.RunCarPhysics(deltaTime);
    }

    /// <summary>
    /// Asked again in each race step, so a tutorial step that ends takes effect at once. Without a
    /// player or level the last test counts as false.
    /// </summary>
    static bool IsWeak()
    {
        var tutorial = RaceLinks.Tutorial;
        return tutorial.IsStepActive(TutorialGlobalStepsEnum.RaceSeries)
            || tutorial.IsStepActive(TutorialGlobalStepsEnum.RaceCareerWithNitrous)
            || tutorial.IsStepActive(TutorialGlobalStepsEnum.RaceInitial)
            || (Managers.Player?.SelectedLevelModel.Value?.IsTutorialGearChangeHelpNeeded ?? false);
    }
}
