/*
 * Decides which tutorial states may run, by checks against the tutorial's progress. The
 * single-step conditions name a step and leave the check to TutorialStepConditionTask, which asks
 * the race's link. AnyTutorialStepCondition holds until the tutorial is finished and serves as the
 * first half of wider checks. The home menu and shop conditions also read Managers.Tutorial
 * directly, so they need the game's managers and not just the link.
 */
using Drayline.MVVM.Models;
using Velmora.Engine.States;

namespace Drayline.Core.States;

/// <summary>True while the player is at one step of the tutorial.</summary>
public abstract class TutorialStepConditionTask : ConditionTask
{
    protected abstract TutorialGlobalStepsEnum TutorialStep { get; }

    // By the race's link: a race that is started alone has no tutorial.
    protected override bool OnCheck() => RaceLinks.Tutorial.IsStepActive(TutorialStep);
}

/// <summary>There is something left to learn.</summary>
public class AnyTutorialStepCondition : ConditionTask
{
    /// <summary>
    /// Subclasses that narrow this should call it first, so that a finished tutorial stops them
    /// before they read the current step.
    /// </summary>
    protected override bool OnCheck() => !RaceLinks.Tutorial.IsFinished;
}

public class RaceInitialTutorialStepCondition : TutorialStepConditionTask
{
    /// <summary>
    /// Sealed while OnCheck stays open: a subclass may widen when the condition holds, but not
    /// change the step it stands for.
    /// </summary>
    protected sealed override TutorialGlobalStepsEnum TutorialStep => TutorialGlobalStepsEnum.RaceInitial;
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

/// <summary>Never true: this step is the end of the tutorial, at which none is active.</summary>
public sealed class RaceDailyTutorialStepCondition : TutorialStepConditionTask
{
    protected override TutorialGlobalStepsEnum TutorialStep => TutorialGlobalStepsEnum.RaceDaily;
}

/// <summary>Some step has a hint for the home screen; only the first race has none.</summary>
public sealed class HomeMenuTutorialStateConditionTask : AnyTutorialStepCondition
{
    /// <summary>
    /// Compares by the enum's order, so a new step has to be placed after RaceInitial to get a hint
    /// on the home screen.
    /// </summary>
    protected override bool OnCheck() => base.OnCheck() && Managers.Tutorial.CurrentStep.CurrentValue > TutorialGlobalStepsEnum.RaceInitial;
}

public sealed class ShopTutorialStateConditionTask : ConditionTask
{
    /// <summary>
    /// The socket step holds regardless of the chest. The free chest step also needs the countdown
    /// below one second: 0 passes, 1 does not, so the lesson never points at a chest that is still
    /// some way from being ready.
    /// </summary>
    protected override bool OnCheck() =>
        Managers.Tutorial.IsStepActive(TutorialGlobalStepsEnum.SocketFit)
        || (Managers.Tutorial.IsStepActive(TutorialGlobalStepsEnum.FreeChest) && Managers.Player.SecondsToNextFreeChest.CurrentValue < 1);
}
