using Drayline.Config;
using Drayline.Profiles;

namespace Drayline.Economy;

/// <summary>Presents grow with the player: the documents name those of the first tier. The game shows them and the backend gives them.</summary>
public static class Presents
{
    /// <summary>The trucks that can be won in chests and are not for sale: the first of a tier is the one to give.</summary>
    public static IEnumerable<TruckStoreConfigServerData> TrucksOf(AdditionalConfig rows, CarTierEnum tier) => rows.ShopTrucks.Where(row =>
        row is { CanBuyForCurrency: false, IsEventTruck: false, IsHighStakesTruck: false } && rows.FindTruck(row.ConfigKey)?.Tier == tier);

    /// <summary>A prize of the festival for a player whose highest open tier this is.</summary>
    public static ChestContains OfFestival(AdditionalConfig rows, ChestContains prize, CarTierEnum tier) => new()
    {
        Gold = prize.Gold,
        Silver = prize.Silver * (int)tier,
        Fuel = prize.Fuel,
        Exp = prize.Exp,
        Items = prize.Items ?? [],
        Trucks = (prize.Trucks ?? []).ConvertAll(truck => Grown(rows, truck, TrucksOf(rows, tier).FirstOrDefault())),
    };

    /// <summary>The better truck in place of the promised one, unless that is of the same tier or above.</summary>
    public static TruckServerData Grown(AdditionalConfig rows, TruckServerData promised, TruckStoreConfigServerData? better) =>
        better is null || rows.FindTruck(better.ConfigKey)?.Tier <= rows.FindTruck(promised.ConfigKey)?.Tier ? promised : new TruckServerData
        {
            ConfigKey = better.ConfigKey,
            PrefabName = better.PrefabName,
            Stars = Math.Max(better.Stars, promised.Stars),
        };
}
