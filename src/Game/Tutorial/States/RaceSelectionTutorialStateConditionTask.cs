using Drayline.Config;
using Drayline.MVVM.Models;
using Velmora.Engine.States;

namespace Drayline.Core.States;

public sealed class RaceSelectionTutorialStateConditionTask : ConditionTask
{
    protected override bool OnCheck() =>
        !Managers.Tutorial.IsFinished.CurrentValue
        && Managers.Player.SelectedTierModel.Value?.Tier == CarTierEnum.TIER_1
        && Managers.Tutorial.CurrentStep.CurrentValue is TutorialGlobalStepsEnum.RaceSeries
            or TutorialGlobalStepsEnum.RaceCareerInvincible
            or TutorialGlobalStepsEnum.RaceCareerWithNitrous
            or TutorialGlobalStepsEnum.RaceLadder;
}
