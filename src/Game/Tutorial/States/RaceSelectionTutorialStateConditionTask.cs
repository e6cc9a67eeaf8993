/*
 * Holds while the tutorial is unfinished, the first tier is selected and the current step has a
 * lesson on the map; with no tier selected it is false.
 */
using Drayline.Config;
using Drayline.MVVM.Models;

namespace Drayline.Core.States;

public sealed class RaceSelectionTutorialStateConditionTask : AnyTutorialStepCondition
{
    protected override bool OnCheck() =>
        base.OnCheck()
        && Managers.Player.SelectedTierModel.Value?.Tier == CarTierEnum.TIER_1
        && Managers.Tutorial.CurrentStep.CurrentValue is TutorialGlobalStepsEnum.RaceSeries
            or TutorialGlobalStepsEnum.RaceCareerInvincible
            or TutorialGlobalStepsEnum.RaceCareerWithNitrous
            or TutorialGlobalStepsEnum.RaceLadder;
}
