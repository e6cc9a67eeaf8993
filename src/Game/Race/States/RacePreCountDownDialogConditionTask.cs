/*
 * Decides whether the boss speaks at the line: the level must be a career one with a tier below
 * TIER_2, and a missing player, level or config means no.
 */
using Drayline.Config;
using Drayline.MVVM.Models;
using Velmora.Engine.States;

namespace Drayline.Core.States;

/// <summary>The bosses of the first tiers greet a new challenger.</summary>
public sealed class RacePreCountDownDialogConditionTask : ConditionTask
{
    protected override bool OnCheck()
    {
        if (Managers.Player?.SelectedLevelModel.Value is not { LevelType: LevelTypeEnum.Career } level
            || level.RaceConfigServerData is not { Tier: < CarTierEnum.TIER_2 })
            return false;
        // A greeting already shown comes again while the nitrous step is active and the count of
        // end dialogs is 0 or 1.
        return !level.IsDialogGreetingShowed
            || (RaceLinks.Tutorial.IsStepActive(TutorialGlobalStepsEnum.RaceCareerWithNitrous) && level.DialogEndRaceShowedCount <= 1);
    }
}
