/*
 * Turns metres into a length class by exclusive upper bounds: 201 is EighthMile, 202 is
 * QuarterMile, 805 is Mile.
 */
namespace Velmora.Helpers;

public static class RaceDistanceHelper
{
    /// <param name="distance">Metres.</param>
    public static RaceDistanceTypeEnum Calculate(int distance) => distance switch
    {
        < 202 => RaceDistanceTypeEnum.EighthMile,
        < 403 => RaceDistanceTypeEnum.QuarterMile,
        < 805 => RaceDistanceTypeEnum.HalfMile,
        _ => RaceDistanceTypeEnum.Mile,
    };
}
