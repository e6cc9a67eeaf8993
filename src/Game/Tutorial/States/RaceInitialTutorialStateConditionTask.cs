using Drayline.MVVM.Models;
using Velmora.Engine.States;

namespace Drayline.Core.States;

/// <summary>The first race, or one that the player has lost before.</summary>
public sealed class RaceInitialTutorialStateConditionTask : ConditionTask
{
    protected override bool OnCheck() =>
        RaceLinks.Tutorial.IsStepActive(TutorialGlobalStepsEnum.RaceInitial)
        || Managers.Player?.SelectedLevelModel.Value is { IsTutorialGearChangeHelpNeeded: true };
}
