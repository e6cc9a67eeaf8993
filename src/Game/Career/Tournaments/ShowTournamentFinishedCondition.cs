/*
 * Holds when a finished tournament has not been announced and tournaments are unlocked, and then
 * logs that tournament. The check itself records no announcement, so it can hold again the next
 * time.
 */
using Drayline.Config;
using Velmora.Engine.States;

namespace Drayline.Core.States;

/// <summary>A reward waits of which the player has not been told.</summary>
public sealed class ShowTournamentFinishedCondition : ConditionTask
{
    static readonly ILogger _logger = LoggingService.GetLogger<ShowTournamentFinishedCondition>();

    protected override bool OnCheck()
    {
        var tournaments = Managers.Player.DailyTournamentsModel;
        if (tournaments.GetNotShownFinishedTournament() is not { } finished || !tournaments.TournamentsUnlocked(CarTierEnum.UNKNOWN))
            return false;
        _logger.Log(finished.ToString());
        return true;
    }
}
