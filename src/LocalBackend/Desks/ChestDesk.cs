/*
 * Opens chests and books what they hold. Chests with parts are free after a wait, earned by a
 * video or bought with gold; they draw through DrawPart and end in Give, which counts the daily
 * quest and lets Purse hand over the contents. Truck chests and loyalty rewards end in GiveTruck
 * and leave that quest alone. The due times and the counts of opened truck chests are kept in the
 * profile, where OpenTruck raises the counts that Reward later compares.
 */
using Drayline.Config;
using Drayline.LocalBackend.Graph;
using Drayline.LocalBackend.Players;
using Drayline.Profiles;

namespace Drayline.LocalBackend.Desks;

/// <summary>Chests with parts and with trucks.</summary>
static class ChestDesk
{
    public static void Open(OperationTable table)
    {
        table["profile_open_free_chest"] = (visit, _) => OpenFree(visit);
        table["profile_open_ad_chest"] = (visit, _) => OpenForVideo(visit);
        table["profile_open_chest"] = (visit, _) => OpenBought(visit);
        table["profile_open_truck_silver_chest"] = (visit, _) => OpenTruck(visit, isGold: false);
        table["profile_open_truck_gold_chest"] = (visit, _) => OpenTruck(visit, isGold: true);
        table["profile_get_truck_silver_chest_loyalty_reward"] = (visit, ask) => Reward(visit, isGold: false, ask.Number("ChestCount"));
        table["profile_get_truck_gold_chest_loyalty_reward"] = (visit, ask) => Reward(visit, isGold: true, ask.Number("ChestCount"));
    }

    /// <summary>The id of a part that some truck of the player can use.</summary>
    public static string DrawPart(Visit visit, Random chance, CarItemRarityEnum? rarity = null)
    {
        // A rarity that is passed in saves one draw, so all later results from the same chance
        // shift with it.
        var wanted = rarity ?? DrawRarity(visit, chance);
        var trucks = visit.Trucks.ToArray();
        // Half of the draws favour the selected truck, the others take any owned one. If no truck
        // is selected, that half falls back to any owned truck as well, and without trucks the
        // brand does not matter.
        var truck = chance.Next(2) == 0 ? GarageDesk.Selected(visit) : null;
        truck ??= trucks.Length > 0 ? trucks[chance.Next(trucks.Length)] : null;
        var brand = truck is null ? null : visit.Economy.Truck(truck.ConfigKey).Brand;
        var parts = visit.Rows.Items.FindAll(part => part.Rarity == wanted && (brand is null || part.Brand == brand));
        // The brand has no part of this rarity, so other brands are let in; some part of the
        // rarity must exist for the draw below.
        if (parts.Count == 0)
            parts = visit.Rows.Items.FindAll(part => part.Rarity == wanted);
        return parts[chance.Next(parts.Count)].ItemId;
    }

    static CarItemRarityEnum DrawRarity(Visit visit, Random chance)
    {
        var rules = visit.Settings.Chests;
        // The number runs from 0 to 99. With 5 percent epic and 25 percent rare, 0 to 4 is epic, 5
        // to 29 rare and 30 to 99 uncommon.
        var percent = chance.Next(100);
        return percent < rules.EpicPercent ? CarItemRarityEnum.Epic
            : percent < rules.EpicPercent + rules.RarePercent ? CarItemRarityEnum.Rare
            : CarItemRarityEnum.Uncommon;
    }

    static Gain OpenFree(Visit visit)
    {
        if (!visit.IsReached(visit.Profile.FreeChestNext))
            throw Refusal.OutOfStep("the free chest is not due yet");
        var rules = visit.Settings.Chests;
        // Counted from now and not from the time it was due, so missed chests do not pile up.
        visit.Profile.FreeChestNext = visit.Now + rules.FreeSeconds;
        var chance = visit.Draw();
        // Must be read before the next line sets it. The first chest has set contents; later ones
        // hold from one part up to FreeParts, as Next leaves out its upper bound and 1 is added.
        var isFirst = !visit.Player.HasOpenedFreeChest;
        visit.Player.HasOpenedFreeChest = true;
        return Give(visit, isFirst
            ? new ChestContains { Items = [FirstPart(visit)], Silver = visit.Economy.NewPlayer.FirstFreeChest.Silver }
            : new ChestContains
            {
                Items = DrawParts(visit, chance, chance.Next(rules.FreeParts) + 1),
                Silver = rules.FreeSilverPerTier * (int)Career.HighestTier(visit),
            });
    }

    static Gain OpenForVideo(Visit visit)
    {
        // The test group setting can close this chest whatever the time is.
        if (visit.Rows.ABTests.AdChestDisable || !visit.IsReached(visit.Profile.AdChestNext))
            throw Refusal.OutOfStep("the chest is not due yet");
        var rules = visit.Settings.Chests;
        visit.Profile.AdChestNext = visit.Now + rules.VideoSeconds;
        return Give(visit, new ChestContains
        {
            Items = DrawParts(visit, visit.Draw(), 1),
            Silver = rules.VideoSilverPerTier * (int)Career.HighestTier(visit),
        });
    }

    static Gain OpenBought(Visit visit)
    {
        Purse.ChargeGold(visit, visit.Rows.Globals.ItemsChestPrice);
        var chance = visit.Draw();
        // Three uncommon parts become one rare and two uncommon; a single rare or epic part leaves
        // the draw alone. BoughtParts must be at least 1, because an empty list also passes the
        // test and has no first part to replace.
        var parts = DrawParts(visit, chance, visit.Settings.Chests.BoughtParts);
        // A bought chest always holds something good.
        if (parts.TrueForAll(part => visit.Economy.Part(part).Rarity == CarItemRarityEnum.Uncommon))
            parts[0] = DrawPart(visit, chance, CarItemRarityEnum.Rare);
        return Give(visit, new ChestContains { Items = parts });
    }

    static Gain Give(Visit visit, ChestContains contents)
    {
        // Only chests with parts come through here, so each of them counts once for the quest.
        QuestDesk.Count(visit, DailyQuestType.PartsChestCount);
        return new Gain(visit.Profile, Purse.Give(visit, contents));
    }

    static List<string> DrawParts(Visit visit, Random chance, int count) => [.. Enumerable.Range(0, count).Select(_ => DrawPart(visit, chance))];

    /// <summary>The first lesson fits this part at once, so the selected truck must have a free place for it.</summary>
    static string FirstPart(Visit visit)
    {
        var first = visit.Economy.NewPlayer.FirstFreeChest;
        var truck = GarageDesk.Selected(visit) ?? visit.Trucks.FirstOrDefault();
        // Without a truck there is no brand or slot to look for, so only the rarity is kept.
        if (truck is null)
            return DrawPart(visit, visit.Draw(), first.Rarity);
        var brand = visit.Economy.Truck(truck.ConfigKey).Brand;
        var parts = visit.Rows.Items.FindAll(part => part.Brand == brand && part.Rarity == first.Rarity);
        var fitting = parts.FindAll(part => visit.Rows.OpenSlots(truck, part) > 0);
        // From best to worst: a part of the taught kind with a free slot, another part with a free
        // slot, the taught kind without one, and then any. The brand must have at least one part
        // of this rarity.
        return (fitting.Find(IsTaught) ?? fitting.FirstOrDefault() ?? parts.Find(IsTaught) ?? parts.First()).ItemId;

        bool IsTaught(ItemConfigServerData part) => part.Component == first.Component;
    }

    static Gain OpenTruck(Visit visit, bool isGold)
    {
        var prices = visit.Rows.Globals;
        Purse.ChargeGold(visit, isGold ? prices.GoldChestPrice : prices.SilverChestPrice);
        var trucks = TrucksOfChests(visit, isGold);
        // Each truck in the list has the same chance, whatever its stars.
        var row = trucks[visit.Draw().Next(trucks.Count)];
        var loyalty = visit.Profile.LoyaltyRewards;
        if (isGold)
            loyalty.GoldChestTrucksOpened++;
        else
            loyalty.SilverChestTrucksOpened++;
        return GiveTruck(visit, row.ConfigKey, row.PrefabName, row.Stars);
    }

    /// <summary>Trucks that are not for sale; golden chests hold the upper half of them.</summary>
    static List<TruckStoreConfigServerData> TrucksOfChests(Visit visit, bool isGold)
    {
        // Trucks of tiers that the player has not reached are left out, so the choice grows with
        // the story.
        var open = visit.Rows.ShopTrucks.FindAll(row => Career.IsOpen(visit, visit.Economy.Truck(row.ConfigKey).Tier));
        var hidden = open.FindAll(row => !row.CanBuyForCurrency && !row.IsEventTruck && !row.IsHighStakesTruck);
        // With nothing hidden in the open tiers, the chest draws from the trucks on sale.
        if (hidden.Count == 0)
            return open.FindAll(row => row.CanBuyForCurrency);
        // Rounded up, so five hidden trucks give the best three by stars and a single one is still
        // offered. Silver chests draw from all hidden trucks, the best ones included.
        return isGold ? [.. hidden.OrderByDescending(row => row.Stars).Take((hidden.Count + 1) / 2)] : hidden;
    }

    static Gain Reward(Visit visit, bool isGold, int chestCount)
    {
        var loyalty = visit.Profile.LoyaltyRewards;
        // The count is copied, but collected is the profile's own collection, so the id added
        // below is kept there.
        var (rows, opened, collected) = isGold
            ? (visit.Rows.LoyaltyGoldChestTrucksRewards, loyalty.GoldChestTrucksOpened, loyalty.GoldChestTrucksRewardsCollected)
            : (visit.Rows.LoyaltySilverChestTrucksRewards, loyalty.SilverChestTrucksOpened, loyalty.SilverChestTrucksRewardsCollected);
        var row = rows.Find(row => row.ChestsToOpen == chestCount);
        // The row must exist and hold a truck, enough chests must be opened, and its id must not
        // be collected yet. The count is not used up: ten opened chests satisfy a row for five and
        // one for ten.
        if (row?.Reward.Truck is not { } truck || opened < chestCount || collected.Contains(row.Id))
            throw Refusal.OutOfStep("the truck for opened chests cannot be taken");
        collected.Add(row.Id);
        return GiveTruck(visit, truck.ConfigKey, truck.PrefabName, truck.Stars);
    }

    static Gain GiveTruck(Visit visit, string configKey, string prefabName, int stars) =>
        new(visit.Profile, Purse.Give(visit, new ChestContains { Trucks = [GarageDesk.NewTruck(configKey, prefabName, stars)] }));
}
