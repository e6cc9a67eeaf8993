using Drayline.Config;
using Velmora.Engine.States;

namespace Drayline.Core.States;

/// <summary>A reward waits of which the player has not been told.</summary>
public sealed class ShowTournamentFinishedCondition : ConditionTask
{
    protected override bool OnCheck() => Managers.Player.DailyTournamentsModel is var tournaments
        && tournaments.GetNotShownFinishedTournament() is not null && tournaments.TournamentsUnlocked(CarTierEnum.UNKNOWN);
}
