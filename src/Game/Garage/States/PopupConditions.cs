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

/// <summary>
/// For what may wait: it comes only if nothing else has greeted the player in this visit to the garage. So the home screen is never more
/// than a key or two away, and the next of them comes after a race.
/// </summary>
public abstract class GreetingCondition : ConditionTask
{
    protected abstract bool IsDue { get; }

    protected sealed override bool OnCheck() => !Managers.Player.HaveSeenPopupInCurrentGarageSession.Value && IsDue;
}

public sealed class RateSuggestionPopupCondition : GreetingCondition
{
    protected override bool IsDue => Managers.Player.RateSuggestionModel.NeedToShowRateSuggestion;
}
