/*
 * Groups a player's counters and times as a value type, so an assignment copies the numbers.
 */
namespace Drayline.Profiles;

public record struct GameStatistics
{
    public int SilverEarned;
    public int TrucksOwned;

    /// <summary>Seconds.</summary>
    public int TotalPlayingTime;

    public int TuningTime;
    public int RacesLost;
    public int RacesWon;
    public int TimeEighthMileMs;
    public int TimeQuarterMileMs;
}
