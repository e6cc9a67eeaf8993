/*
 * Holds constants alone: quarter-mile times that fall as the index rises, from 19 s at 100 to 5.9
 * s at 800, and five tiers of indices that join end to end from 150 to 1000.
 */
namespace Drayline.Core.PerformanceIndex;

/// <summary>Quarter-mile times, seconds, of the round indices, and the index ranges of the tiers.</summary>
public static class CarPerformanceIndexData
{
    public const float PP700Time = 8.0f;
    public const float PP800Time = 5.9f;
    public const float PP100Time = 19.0f;
    public const float PP200Time = 17.0f;
    public const float PP300Time = 15.0f;
    public const float PP400Time = 13.0f;
    public const float PP500Time = 12.0f;
    public const float PP600Time = 11.0f;

    /// <summary>
    /// A tier's higher limit equals the next one's lower limit, so an index of 200, 300, 500 or 750
    /// lies on two ranges and the comparison must leave one side open.
    /// </summary>
    public const int Tier1LowerLimit = 150;
    public const int Tier1HigherLimit = 200;
    public const int Tier2LowerLimit = 200;
    public const int Tier2HigherLimit = 300;
    public const int Tier3LowerLimit = 300;
    public const int Tier3HigherLimit = 500;
    public const int Tier4LowerLimit = 500;
    public const int Tier4HigherLimit = 750;
    public const int Tier5LowerLimit = 750;
    public const int Tier5HigherLimit = 1000;
}
