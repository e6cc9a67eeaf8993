using Drayline.MVVM.Models;
using Drayline.Server;

namespace Drayline.UI;

public static class TournamentStandings
{
    /// <summary>Asks the backend for the standings, behind the waiting cover. After a failure they stay as they were.</summary>
    public static async Task<bool> FetchPlayers(this TierTournamentModel tournament)
    {
        using var blocker = GlobalWindowBlockerDisposable.SetBlockerWithWaiter();
        return await tournament.FetchPlayersUncovered();
    }

    /// <summary>The same, for a loading screen.</summary>
    public static async Task<bool> FetchPlayersUncovered(this TierTournamentModel tournament)
    {
        if (tournament.Id is not { } id || (await Backend.DailyTournamentGetPlayers(id).SuppressThrow()).Value is not { } players || tournament.Id != id)
            return false;
        tournament.SetPlayers(players);
        return true;
    }
}
