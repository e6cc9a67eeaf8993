using Drayline.Config;

namespace Drayline.MVVM.Models;

/// <summary>Where "next race" leads, after a race as well as on the map.</summary>
public static class NextRace
{
    /// <summary>
    /// The next one of the career, once its truck is here or can be bought. While that truck is on its way or must be saved for, and
    /// when the career is won, the best tier that the player has a truck for: its ladder, else a series.
    /// </summary>
    public static LevelModel? Find(IPlayerModelService player)
    {
        List<CarModel> trucks = [.. player.Trucks];
        bool HasTruck(CarTierEnum tier) => trucks.Exists(truck => truck.Tier == tier && truck.TruckServerData.IsHere());

        var career = player.MaxUnlockedTierModel.CurrentValue?.CareerLevels.Find(IsToBeWon);
        if (career?.RaceConfigServerData?.Tier is { } next
            && (HasTruck(next) || (!trucks.Exists(truck => truck.Tier == next) && CanBuyTruck(player, next))))
            return career;
        var tier = player.Tiers.FindLast(tier => !tier.IsLocked.CurrentValue && HasTruck(tier.Tier));
        return tier?.LadderLevels.Find(IsToBeWon) ?? tier?.SeriesLevels.FindLast(static race => !race.IsStoryLocked.CurrentValue) ?? career;
    }

    static bool IsToBeWon(LevelModel race) => !race.IsCompleted.Value;

    static bool CanBuyTruck(IPlayerModelService player, CarTierEnum tier) =>
        player.TrucksStoreModel.Trucks.GetValueOrDefault(tier)?.Exists(truck =>
            (truck.CanBuyForSilver && truck.Silver <= player.Silver.Value) || (truck.CanBuyForGold && truck.Gold <= player.Gold.Value)) == true;
}
