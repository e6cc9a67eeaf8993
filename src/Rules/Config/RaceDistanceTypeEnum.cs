/*
 * Names the race lengths from short to long; EighthMile is the default.
 */
namespace Velmora.Helpers;

public enum RaceDistanceTypeEnum
{
    EighthMile,
    QuarterMile,
    HalfMile,
    Mile,
}
