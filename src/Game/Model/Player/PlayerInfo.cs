/*
 * Plain mutable fields in a value type: an assignment copies them all, so a changed copy must be
 * stored back, and equality compares field by field.
 */
namespace Drayline.Server;

/// <summary>What a player shows to others.</summary>
public record struct PlayerInfo
{
    public string? Nickname;
    public int TrucksNum;
    public int UniqueTrucksNum;

    /// <summary>Unix seconds.</summary>
    public int RegisteredSince;

    public int TimeQuarterMileMs;
    public int TimeEighthMileMs;
    public int RacesWon;
    public int RacesLost;
    public int DailyTournamentCupsGolden;
    public int DailyTournamentCupsSilver;
    public int DailyTournamentCupsBronze;
    public int RankRewarded;
    public int Exp;
}
