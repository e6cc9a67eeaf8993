namespace Drayline.Core.States;

/// <summary>The first race, or one that the player has lost before.</summary>
public sealed class RaceInitialTutorialStateConditionTask : RaceInitialTutorialStepCondition
{
    protected override bool OnCheck() =>
        base.OnCheck()
        || Managers.Player?.SelectedLevelModel.Value is { IsTutorialGearChangeHelpNeeded: true };
}
