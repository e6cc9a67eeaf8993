using Drayline.MVVM.Models;
using Velmora.Engine.States;

namespace Drayline.Core.States;

/// <summary>True while the player is at one step of the tutorial.</summary>
public abstract class TutorialStepConditionTask : ConditionTask
{
    protected abstract TutorialGlobalStepsEnum TutorialStep { get; }

    protected override bool OnCheck() => Managers.Tutorial.IsStepActive(TutorialStep);
}

public sealed class TruckBuyTutorialStepCondition : TutorialStepConditionTask
{
    protected override TutorialGlobalStepsEnum TutorialStep => TutorialGlobalStepsEnum.TruckBuy;
}

public sealed class RaceSeriesTutorialStepCondition : TutorialStepConditionTask
{
    protected override TutorialGlobalStepsEnum TutorialStep => TutorialGlobalStepsEnum.RaceSeries;
}

public sealed class RaceCareerInvincibleTutorialStepCondition : TutorialStepConditionTask
{
    protected override TutorialGlobalStepsEnum TutorialStep => TutorialGlobalStepsEnum.RaceCareerInvincible;
}

public sealed class UpgradeNitrousTutorialStepCondition : TutorialStepConditionTask
{
    protected override TutorialGlobalStepsEnum TutorialStep => TutorialGlobalStepsEnum.UpgradeNitrous;
}

public sealed class RaceCareerWithNitrousTutorialStepCondition : TutorialStepConditionTask
{
    protected override TutorialGlobalStepsEnum TutorialStep => TutorialGlobalStepsEnum.RaceCareerWithNitrous;
}

public sealed class RaceLadderTutorialStepCondition : TutorialStepConditionTask
{
    protected override TutorialGlobalStepsEnum TutorialStep => TutorialGlobalStepsEnum.RaceLadder;
}

public sealed class FreeChestTutorialStepCondition : TutorialStepConditionTask
{
    protected override TutorialGlobalStepsEnum TutorialStep => TutorialGlobalStepsEnum.FreeChest;
}

public sealed class SocketFitTutorialStepCondition : TutorialStepConditionTask
{
    protected override TutorialGlobalStepsEnum TutorialStep => TutorialGlobalStepsEnum.SocketFit;
}

public sealed class DailyRewardTutorialStepCondition : TutorialStepConditionTask
{
    protected override TutorialGlobalStepsEnum TutorialStep => TutorialGlobalStepsEnum.DailyReward;
}

/// <summary>Some step has a hint for the home screen; only the first race has none.</summary>
public sealed class HomeMenuTutorialStateConditionTask : ConditionTask
{
    protected override bool OnCheck() =>
        !Managers.Tutorial.IsFinished.CurrentValue && Managers.Tutorial.CurrentStep.CurrentValue > TutorialGlobalStepsEnum.RaceInitial;
}

public sealed class ShopTutorialStateConditionTask : ConditionTask
{
    protected override bool OnCheck() =>
        Managers.Tutorial.IsStepActive(TutorialGlobalStepsEnum.SocketFit)
        || (Managers.Tutorial.IsStepActive(TutorialGlobalStepsEnum.FreeChest) && Managers.Player.SecondsToNextFreeChest.CurrentValue < 1);
}
