using Drayline.Config;

namespace Drayline.Economy;

/// <summary>What things cost. The game shows these sums and the backend charges them.</summary>
public static class Prices
{
    /// <summary>Gold to get a delivery at once. The last seconds are free; a begun minute costs one gold.</summary>
    public static int SkipDelivery(GlobalConfigServerData globals, TimeSpan left)
    {
        if (left.TotalSeconds < globals.DeliveryFreeTime)
            return 0;
        var begunMinute = left.Seconds > 0 || left.Milliseconds > 0 ? 1 : 0;
        return globals.DeliveryPriceGoldForMinute * (int)left.TotalMinutes + begunMinute;
    }

    /// <summary>Cash for selling a truck.</summary>
    public static int SellTruck(GlobalConfigServerData globals, CarTierEnum tier, int stars) =>
        (int)tier * stars * globals.TruckSellSilverBase;

    /// <summary>Cash for fitting a part to a component that has <paramref name="fitted"/> parts of this rarity.</summary>
    public static int FitPart(GlobalConfigServerData globals, CarItemRarityEnum rarity, int fitted, CarTierEnum tier) =>
        globals.ItemFitSilverBase * ((int)rarity + 1) * (fitted + 1) * (int)tier;

    /// <summary>Gold for taking one of <paramref name="fitted"/> parts out again.</summary>
    public static int UnfitPart(GlobalConfigServerData globals, CarItemRarityEnum rarity, int fitted, CarTierEnum tier) =>
        globals.ItemUnfitGoldBase * ((int)rarity + 1) * fitted * (int)tier;

    /// <summary>Cash that a watched video adds to the prize of a race.</summary>
    public static int RaceVideoBonus(GlobalConfigServerData globals, int rankRewarded)
    {
        var steps = globals.AdsRankDivider == 0 ? 0 : (rankRewarded + globals.AdsRankOffset) / globals.AdsRankDivider;
        return Math.Min(globals.AdsMaxRaceReward, globals.AdsRewardInitial + steps * globals.AdsRewardPerRank);
    }

    /// <summary>Seconds that an upgrade is on its way; 0 where the configuration names no time.</summary>
    public static int UpgradeDeliverySeconds(IEnumerable<TrucksTimers>? timers, CarTierEnum tier, int boughtLevel) =>
        timers?.FirstOrDefault(row => row.Tier == tier)?.UpgradeLevels?.ElementAtOrDefault(boughtLevel) ?? 0;

    /// <summary>Seconds that a bought truck is on its way.</summary>
    public static int TruckDeliverySeconds(IEnumerable<TrucksTimers>? timers, CarTierEnum tier) =>
        timers?.FirstOrDefault(row => row.Tier == tier)?.TruckDelivery ?? 0;
}
