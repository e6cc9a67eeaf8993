/*
 * Repairs a freshly read economy document in two steps, both in place. Mend looks at the document
 * alone: it fills missing sections, then passes trucks, races and prizes through Rows, which drops
 * unusable rows and reports them. FitTo compares the truck keys with a Config and replaces or
 * removes unknown ones. It must come after Mend, since it walks the lists and their rows without
 * null checks.
 */
using Drayline.Core.PerformanceIndex;
using Drayline.Profiles;

namespace Drayline.Config;

/// <summary>Makes an economy document that was just read one that nobody needs to distrust: no gaps, and only whole rows.</summary>
public static class EconomyRepair
{
    internal static void Mend(AdditionalConfig economy, Rows rows)
    {
        economy.Rank ??= new();
        economy.Fuel ??= new();
        economy.Globals ??= new();
        economy.ABTests ??= new();
        MendTrucks(economy, rows);
        MendRaces(economy, rows);
        MendPrizes(economy, rows);
    }

    /// <summary>
    /// The two documents come apart and may not be of one age. A race whose truck is unknown gets another one, for the career
    /// leads through it; the daily race no longer draws such a truck.
    /// </summary>
    public static void FitTo(this AdditionalConfig economy, Config config, Action<string> warn)
    {
        foreach (var race in economy.Story.Concat(economy.Ladder).Concat(economy.Series))
        {
            // The record must exist before Replace can take its fields by reference.
            race.Truck ??= new() { Stars = 1 };
            Replace(race.UID, race.Tier, ref race.Truck.ConfigKey, ref race.Truck.PrefabName);
            // An unknown trailer is not exchanged for another; the race simply runs without one.
            if (race.Trailer is { } trailer && !IsKnown(trailer.ConfigKey))
            {
                warn($"The race {race.UID} goes without its unknown trailer '{trailer.ConfigKey}'");
                race.Trailer = null;
            }
        }
        // These rows have no tier of their own, so a replacement is sought in TIER_1 first.
        foreach (var race in economy.Tutorial.Concat(economy.ZorereRadu2021Races))
        {
            Replace(race.RaceUID, CarTierEnum.TIER_1, ref race.PlayerTruck, ref race.PlayerTruckPrefab);
            Replace(race.RaceUID, CarTierEnum.TIER_1, ref race.OpponentTruck, ref race.OpponentTruckPrefab);
        }
        foreach (var row in economy.TrucksData)
        {
            // The row itself stays in the list; only its two high-stakes flags are cleared.
            if (!IsKnown(row.ConfigKey))
                row.isHighStakesFree = row.isHighStakesBoss = false;
        }

        bool IsKnown(string? key) => key is not null && config.Cars.ContainsKey(key);

        // Writes through the references, so the caller's race changes directly. The first known
        // shop truck of the wanted tier is taken, or else the first known one of any tier: if the
        // shop knows only trucks of tiers 1 and 2, in that order, a race of tier 3 gets the one of
        // tier 1.
        void Replace(string? race, CarTierEnum tier, ref string key, ref string template)
        {
            if (IsKnown(key))
            {
                // Only a null template falls back to the key; an empty one is kept.
                template ??= key;
                return;
            }
            // Filtering by IsKnown first guarantees that the lookup in Cars below finds each key.
            var others = economy.ShopTrucks.FindAll(row => IsKnown(row.ConfigKey));
            // With no known truck in the shop, the race keeps its key and template as they are.
            if ((others.Find(row => config.Cars[row.ConfigKey].baseCarTier == tier) ?? others.FirstOrDefault()) is not { } other)
                return;
            warn($"The race {race} names the unknown truck '{key}'; {other.ConfigKey} drives in its place");
            (key, template) = (other.ConfigKey, other.PrefabName);
        }
    }

    static void MendTrucks(AdditionalConfig economy, Rows rows)
    {
        // Named checks that a row is whole before it looks for duplicates, so a broken row cannot
        // displace a later good one with the same key.
        economy.Trucks = rows.Named(economy.Trucks, "Trucks", row => row.ConfigKey, row => IsTier(row.Tier));
        // Found by PrefabName, so several rows may share one ConfigKey.
        economy.TrucksData = rows.Named(economy.TrucksData, "TrucksData", row => row.PrefabName, row => row.ConfigKey is not null);
        if (economy.TrucksData.Count == 0)
            rows.Tell("there is no TrucksData: trucks go without names, paints and parts");
        // Whole instead of Named, so a truck may have more than one row. FitTo copies ConfigKey
        // and PrefabName from here into races, hence neither may be null.
        economy.ShopTrucks = rows.Whole(economy.ShopTrucks, "ShopTrucks", row => row is { ConfigKey: not null, PrefabName: not null, ShopId: not null });
        economy.TruckUpgrades = rows.Whole(economy.TruckUpgrades, "TruckUpgrades", row => row is { Silver: not null, Gold: not null });
        // Without a condition, Whole drops only null rows.
        economy.TrucksTimers = rows.Whole(economy.TrucksTimers, "TrucksTimers");
        // A missing SlotsByLevels costs the row, while an empty one passes, because TrueForAll
        // holds for no elements.
        economy.Slots = rows.Whole(economy.Slots, "Slots", row => row.SlotsByLevels?.TrueForAll(counts => counts is not null) ?? false);
        // An item with a component or rarity outside the valid sets goes as a whole, since neither
        // has a sensible default.
        economy.Items = rows.Named(economy.Items, "Items", row => row.ItemId,
            row => row.Brand is not null && CarUpgrades.ValidUpgrades.Contains(row.Component) && CarUpgrades.ValidRarities.Contains(row.Rarity));
        economy.PaintCost = rows.Whole(economy.PaintCost, "PaintCost");
        economy.TunePrices = rows.Whole(economy.TunePrices, "TunePrices");
        economy.CustomizationPrice = rows.Whole(economy.CustomizationPrice, "CustomizationPrice");
    }

    static void MendRaces(AdditionalConfig economy, Rows rows)
    {
        economy.Story = Races(economy.Story, "Story");
        economy.Ladder = Races(economy.Ladder, "Ladder");
        economy.Series = Races(economy.Series, "Series");
        // Filtered by track only: rows that repeat a RaceUID all stay, unlike in the three lists
        // above.
        economy.Tutorial = rows.Whole(economy.Tutorial, "Tutorial", HasTrack);
        economy.ZorereRadu2021Races = rows.Whole(economy.ZorereRadu2021Races, "ZorereRadu2021Races", HasTrack);

        List<RaceConfigServerData> Races(List<RaceConfigServerData>? all, string list)
        {
            // UID, tier, scene and distance are required, as nothing could be put in their place;
            // the other members are filled in below and do not cost the row.
            var races = rows.Named(all, list, race => race.UID, race => IsTier(race.Tier) && race is { SceneName.Length: > 0, Distance: > 0 });
            foreach (var race in races)
            {
                race.Racer ??= "";
                race.StoryLock ??= "";
                race.Reward ??= [];
                // A race without a truck stays so here and gets its record in FitTo.
                FillGaps(race.Truck);
                FillGaps(race.Trailer);
            }
            return races;
        }

        static bool HasTrack(TutorialConfigServerData race) => race is { SceneName.Length: > 0, Distance: > 0 };
    }

    static void MendPrizes(AdditionalConfig economy, Rows rows)
    {
        economy.Avatars = rows.Named(economy.Avatars, "Avatars", row => row.ItemName);
        economy.IAP = rows.Named(economy.IAP, "IAP", row => row.ID);
        foreach (var product in economy.IAP)
        {
            // Null texts become empty; with an empty ConfigKey the product's Truck is null.
            product.OfferId ??= "";
            product.PrefabName ??= "";
            product.ConfigKey ??= "";
            product.SlotPart ??= [];
        }
        // Whole keeps the order of the rows, on which the split of places between prizes depends.
        economy.DailyTournamentsRewards = rows.Whole(economy.DailyTournamentsRewards, "DailyTournamentsRewards", row => row.Reward is not null);
        economy.Halloween2021ChipsPrices = rows.Whole(economy.Halloween2021ChipsPrices, "Halloween2021ChipsPrices");
        economy.Halloween2021RollPrices = rows.Whole(economy.Halloween2021RollPrices, "Halloween2021RollPrices");
        economy.LoyaltySilverChestTrucksRewards = rows.Named(economy.LoyaltySilverChestTrucksRewards, "LoyaltySilverChestTrucksRewards", row => row.Id, HasTruck);
        economy.LoyaltyGoldChestTrucksRewards = rows.Named(economy.LoyaltyGoldChestTrucksRewards, "LoyaltyGoldChestTrucksRewards", row => row.Id, HasTruck);
        economy.ZorereRadu2021Rewards = rows.Whole(economy.ZorereRadu2021Rewards, "ZorereRadu2021Rewards", row => row.Reward is not null);
        // Reward can be used unchecked, because the line above dropped the rows without one.
        foreach (var prize in economy.ZorereRadu2021Rewards)
        {
            prize.Reward.Items ??= [];
            prize.Reward.Trucks ??= [];
        }

        // A null Reward or Truck fails the pattern instead of throwing, so such a row is reported
        // and dropped.
        static bool HasTruck(LoyaltyChestTrucksRewards row) => row.Reward?.Truck is { ConfigKey: not null, PrefabName: not null };
    }

    static bool IsTier(CarTierEnum tier) => CarUpgrades.ValidTiers.Contains(tier);

    /// <summary>
    /// Accepts null, since a race may lack a truck or trailer. Null collections become empty and
    /// null elements of Items and Decals are removed without a warning.
    /// </summary>
    static void FillGaps(TruckServerData? truck)
    {
        if (truck is null)
            return;
        truck.Upgrades ??= [];
        (truck.Items ??= []).RemoveAll(part => part is null);
        truck.Decals = Array.FindAll(truck.Decals ?? [], decal => decal is not null);
    }
}
