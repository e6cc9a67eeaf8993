/*
 * Carries play totals to the backend as a request argument; null members are left out.
 */
namespace Drayline.Server;

public sealed class GameStatisticsInput : BackendInputBase
{
    public int? SilverEarned;
    public int? TrucksOwned;

    /// <summary>Seconds.</summary>
    public int? TotalPlayingTime;
    public int? TuningTime;
}
