namespace Drayline.Core.PerformanceIndex;

/// <summary>Whose figures <see cref="CarStatsCalculator.SetOutStats"/> takes.</summary>
public enum CarStatsEnum
{
    PLAYER_SETUP_CAR,
    PLAYER_NEXT_UPGRADE_CAR,
    STOCK_CAR,
}
