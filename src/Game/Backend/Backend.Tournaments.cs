/*
 * Reads and enters daily tournaments, collects their rewards, and looks up or reports other
 * players. Calls that bring tournament data into the profile go through Needed and then set
 * DailyTournamentsDataArrived, so the mark is never set after an absorbed failure. The mark tells
 * which of two lists came: the current offers or the tournaments under DailyTournaments.
 */
using Drayline.Profiles;

namespace Drayline.Server;

// Tournaments against other players' recorded races, and those players themselves.
public static partial class Backend
{
    /// <summary>Why a player is reported.</summary>
    public enum ReportReasonEnum
    {
        /// <summary>
        /// PlayerReport sends the member's name, not its number, so renaming it changes what the
        /// backend receives.
        /// </summary>
        Nickname = 0,
    }

    /// <summary>
    /// Request has already raised the profile change when the mark is set, as the assignment waits
    /// for the answer.
    /// </summary>
    public static async Task DailyTournamentRefreshInfo() =>
        Needed(await Query<Profile>($$"""profile_my(ID: "#id") { DailyTournamentsInfoCurrent {{DailyTournamentInfoCurrent}} }"""))
            .DailyTournamentsDataArrived = DailyTournamentsDataArrivedEnum.InfoOnly;

    public static async Task DailyTournamentRefreshRegistered() =>
        Needed(await Query<Profile>($$"""profile_my(ID: "#id") { DailyTournaments {{DailyTournament}} }"""))
            .DailyTournamentsDataArrived = DailyTournamentsDataArrivedEnum.RegisteredOnly;

    public static async Task DailyTournamentRegister(int truckTier) =>
        Needed(await Mutate<Profile>($$"""
            profile_daily_tournament_register(ID: "#id", TruckTier: {{truckTier}}, AppVersion: "{{GameVersion.Number}}")
            { DailyTournaments {{DailyTournament}} }
            """)).DailyTournamentsDataArrived = DailyTournamentsDataArrivedEnum.RegisteredOnly;

    /// <summary>
    /// Gives null after an absorbed failure. The result is no Profile, so no profile change is
    /// raised for it.
    /// </summary>
    public static Task<DailyTournamentPlayer[]?> DailyTournamentGetPlayers(string tournamentId) =>
        Query<DailyTournamentPlayer[]>($$"""
            profile_daily_tournament_players(ID: "#id", TournamentID: {{Quote(tournamentId)}})
            { UserID Time Nickname Avatar {{Avatar}} TruckVisuals }
            """);

    /// <summary>
    /// Asks for DailyTournaments again along with the winnings, so the entry's Rewarded is
    /// refreshed by the same answer.
    /// </summary>
    public static async Task<ProfileAndChestContainsResponse> TournamentGetRewards(string tournamentId)
    {
        var result = Needed(await Mutate<ProfileAndChestContainsResponse>($$"""
            profile_daily_tournament_get_reward(ID: "#id", TournamentID: {{Quote(tournamentId)}})
            { Profile { Gold Silver RankRewarded Exp DailyTournaments {{DailyTournament}} } Contains { Items Gold Silver } }
            """));
        result.Profile!.DailyTournamentsDataArrived = DailyTournamentsDataArrivedEnum.RegisteredOnly;
        return result;
    }

    /// <summary>
    /// ID is the player who asks, PlayerID the one asked about.
    /// </summary>
    public static Task<PlayerInfo> GetPlayerInfo(string profileID) =>
        Query<PlayerInfo>($$"""
            profile_player_info(ID: "#id", PlayerID: {{Quote(profileID)}}) {
                Nickname Exp TrucksNum UniqueTrucksNum RegisteredSince TimeQuarterMileMs TimeEighthMileMs RacesWon RacesLost
                DailyTournamentCupsGolden DailyTournamentCupsSilver DailyTournamentCupsBronze
            }
            """);

    public static Task<string?> PlayerReport(string playerToID, ReportReasonEnum reason, string additionalData = "")
    {
        // Brings its own comma, so an empty text drops the whole argument; "abc" gives ,
        // AdditionalData: "abc" right behind the reason.
        var more = string.IsNullOrEmpty(additionalData) ? "" : $", AdditionalData: {Quote(additionalData)}";
        return Mutate<string>(
            $$"""profile_player_complain(ID: "#id", PlayerToID: {{Quote(playerToID)}}, Reason: "{{reason}}"{{more}})""", SilenceDelegates.Default);
    }
}
