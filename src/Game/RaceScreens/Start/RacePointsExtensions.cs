using Drayline.Config;
using Drayline.MVVM.Models;

namespace Drayline.UI;

/// <summary>What the screens before a race ask of it.</summary>
public static class RacePointsExtensions
{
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
