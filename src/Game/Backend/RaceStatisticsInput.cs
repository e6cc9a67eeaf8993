/*
 * Reports a race's outcome; no member is nullable, so false and 0 are written too.
 */
namespace Drayline.Server;

public sealed class RaceStatisticsInput : BackendInputBase
{
    public bool Win;
    public bool PerfectStart;
    public int PerfectShifts;
    public int GoodShifts;

    /// <summary>Milliseconds.</summary>
    public int Time;
}
