using Velmora.Engine.States;

namespace Drayline.Core.States;

// Asked while the home screen is shown, in the order of the garage's graph.

public sealed class NewRankPopupCondition : ConditionTask
{
    protected override bool OnCheck() =>
        Managers.Player.NewRankModel.NeedToShowNewRank.CurrentValue && !DraylineBlackboard.HasRankRewardFailed;
}

public sealed class AvailableUpgradePopupCondition : ConditionTask
{
    protected override bool OnCheck() => Managers.Player.AvailableUpgradesModel.NeedToShowAvailableUpgrade.CurrentValue;
}

public sealed class RateSuggestionPopupCondition : ConditionTask
{
    protected override bool OnCheck() => Managers.Player.RateSuggestionModel.NeedToShowRateSuggestion;
}
