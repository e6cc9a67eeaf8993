using Drayline.Config;
using Drayline.Profiles;

namespace Drayline.Economy;

/// <summary>Presents grow with the player: the documents name those of the first tier. The game shows them and the backend gives them.</summary>
public static class Presents
{
    /// <summary>The trucks that chests can hold. Those of events and of the daily race are won only there.</summary>
    public static IEnumerable<TruckStoreConfigServerData> InChests(AdditionalConfig rows) =>
        rows.ShopTrucks.Where(static row => row is { IsEventTruck: false, IsHighStakesTruck: false });

    /// <summary>Keys of the trucks that a number of opened chests brings.</summary>
    public static HashSet<string?> PromisedForChests(AdditionalConfig rows) =>
        [.. rows.LoyaltySilverChestTrucksRewards.Concat(rows.LoyaltyGoldChestTrucksRewards).Select(static row => row.Reward.Truck?.ConfigKey)];

    /// <summary>The trucks that can be won in chests and are not for sale: the first of a tier is the one to give.</summary>
    static IEnumerable<TruckStoreConfigServerData> TrucksOf(AdditionalConfig rows, CarTierEnum tier) =>
        InChests(rows).Where(row => !row.CanBuyForCurrency && rows.FindTruck(row.ConfigKey)?.Tier == tier);

    /// <summary>A prize of the festival for a player whose highest open tier this is.</summary>
    /// <param name="garage">Keys of the player's trucks.</param>
    public static ChestContains OfFestival(AdditionalConfig rows, ChestContains prize, CarTierEnum tier, IReadOnlyCollection<string> garage) => new()
    {
        Gold = prize.Gold,
        Silver = prize.Silver * (int)tier,
        Fuel = prize.Fuel,
        Exp = prize.Exp,
        Items = prize.Items ?? [],
        Trucks = (prize.Trucks ?? []).ConvertAll(truck => Lacking(rows, truck, tier, garage)),
    };

    /// <summary>
    /// The trucks that numbers of opened chests still bring, row by row. One that the player has by now gives way to the best that chests
    /// hold and the player lacks, for each row another. Whoever has them all gets the promised one once more.
    /// </summary>
    /// <param name="unclaimed">Of one ladder, in its order.</param>
    public static List<TruckServerData?> OfChests(
        AdditionalConfig rows, List<LoyaltyChestTrucksRewards> unclaimed, CarTierEnum tier, IReadOnlyCollection<string> garage)
    {
        var others = InChests(rows).ExceptBy(garage.Concat(PromisedForChests(rows)), static row => row.ConfigKey)
            .OrderByDescending(row => TierOf(row.ConfigKey)).ThenByDescending(static row => row.Gold).ToList();
        return unclaimed.ConvertAll(row => row.Reward.Truck is { } truck && garage.Contains(truck.ConfigKey) ? Other(truck) : row.Reward.Truck);

        CarTierEnum? TierOf(string key) => rows.FindTruck(key)?.Tier;

        TruckServerData Other(TruckServerData truck)
        {
            var best = others.Find(row => TierOf(row.ConfigKey) <= tier || TierOf(row.ConfigKey) <= TierOf(truck.ConfigKey));
            if (best is null)
                return truck;
            others.Remove(best);
            return InPlaceOf(truck, best);
        }
    }

    /// <summary>The best truck that the player lacks, in place of the promised one. Whoever has them all gets the best once more.</summary>
    public static TruckServerData Lacking(AdditionalConfig rows, TruckServerData promised, CarTierEnum tier, IReadOnlyCollection<string> garage)
    {
        var best = Enumerable.Range(0, (int)tier).SelectMany(below => TrucksOf(rows, tier - below))
            .OrderBy(row => garage.Contains(row.ConfigKey)).FirstOrDefault();
        return best is not null && garage.Contains(promised.ConfigKey) ? InPlaceOf(promised, best) : Grown(rows, promised, best);
    }

    /// <summary>The better truck in place of the promised one, unless that is of the same tier or above.</summary>
    static TruckServerData Grown(AdditionalConfig rows, TruckServerData promised, TruckStoreConfigServerData? better) =>
        better is null || rows.FindTruck(better.ConfigKey)?.Tier <= rows.FindTruck(promised.ConfigKey)?.Tier ? promised : InPlaceOf(promised, better);

    static TruckServerData InPlaceOf(TruckServerData promised, TruckStoreConfigServerData other) => new()
    {
        ConfigKey = other.ConfigKey,
        PrefabName = other.PrefabName,
        Stars = Math.Max(other.Stars, promised.Stars),
    };
}
