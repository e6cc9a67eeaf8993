using Drayline.Config;
using Drayline.Core.PerformanceIndex;
using Drayline.MVVM.Models;

namespace Drayline.UI;

/// <summary>What the screens before a race ask of it.</summary>
public static class RacePointsExtensions
{
    /// <summary>Rates the opponent's truck. One that was never rated takes a frame, in which the screen that asks can open.</summary>
    public static Task CalculateCompetitorPoints(this LevelModel level, CancellationToken token) =>
        CompetitorPerformanceIndexCalculator.Calculate(level.Competitor, token);

    /// <summary>How fast the opponent's truck is. Worked out once for each truck.</summary>
    public static int GetCompetitorPoints(this LevelModel level)
    {
        var truck = level.Competitor;
        if (truck.CurrentPPIndex.Value == 0)
            truck.RefreshPerformance();
        return truck.CurrentPPIndex.Value;
    }

    /// <summary>The tier whose limits say how hard the race is.</summary>
    public static CarTierEnum GetCompetitorTier(this LevelModel level) =>
        level.Competitor.TruckConfigServerData?.Tier ?? level.Competitor.CarInfo?.baseCarTier ?? CarTierEnum.TIER_1;

    public static Velmora.Helpers.Difficulty GetDifficulty(this LevelModel level, CarTierEnum tier) =>
        Velmora.Helpers.DifficultyHelper.Calculate(
            ConfigManager.Config, Managers.Player.SelectedCarModel.CurrentValue?.CurrentPPIndex.Value ?? 0, level.GetCompetitorPoints(), tier);
}
