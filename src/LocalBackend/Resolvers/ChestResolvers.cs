/*
 * Opens chests of parts and trucks, and hands out the trucks promised for a number of opened truck
 * chests. An operation first checks that it is due or charges gold, then draws the contents and
 * ends in Give or GiveTruck, which pass them to Wallet.Give and answer with a Gain. Part chests
 * draw through DrawPart, which the daily race uses for its prizes too. Truck chests raise a
 * counter in the profile's LoyaltyRewards; Reward later compares that counter with the asked
 * number and notes what was collected.
 */
using Drayline.Config;
using Drayline.Core.PerformanceIndex;
using Drayline.Economy;
using Drayline.LocalBackend.Graph;
using Drayline.LocalBackend.Players;
using Drayline.Profiles;

namespace Drayline.LocalBackend.Resolvers;

/// <summary>Chests with parts and with trucks.</summary>
static class ChestResolvers
{
    public static void Register(OperationTable table)
    {
        table["profile_open_free_chest"] = (context, _) => OpenFree(context);
        table["profile_open_ad_chest"] = (context, _) => OpenForVideo(context);
        table["profile_open_chest"] = (context, _) => OpenBought(context);
        table["profile_open_truck_silver_chest"] = (context, _) => OpenTruck(context, isGold: false);
        table["profile_open_truck_gold_chest"] = (context, _) => OpenTruck(context, isGold: true);
        table["profile_get_truck_silver_chest_loyalty_reward"] = (context, args) => Reward(context, isGold: false, args.Number("ChestCount"));
        table["profile_get_truck_gold_chest_loyalty_reward"] = (context, args) => Reward(context, isGold: true, args.Number("ChestCount"));
    }

    /// <summary>The id of a part that some truck of the player can use.</summary>
    public static string DrawPart(RequestContext context, Random chance, CarItemRarityEnum? rarity = null)
    {
        var wanted = rarity ?? DrawRarity(context, chance);
        var trucks = context.Trucks.ToArray();
        // Half of the draws go to the selected truck. The other half, or a missing selection, take
        // any truck, which may be the selected one again: with three trucks it gets 1/2 + 1/2 ×
        // 1/3 = 2/3 of the draws.
        var truck = chance.Next(2) == 0 ? GarageResolvers.Selected(context) : null;
        truck ??= trucks.Length > 0 ? trucks[chance.Next(trucks.Length)] : null;
        // Without a truck the brand stays null, and parts of all brands are allowed.
        var brand = truck is null ? null : context.Economy.Truck(truck.ConfigKey).Brand;
        var parts = context.Rows.Items.FindAll(part => part.Rarity == wanted && (brand is null || part.Brand == brand));
        // When the brand has no part of this rarity, the rarity is kept and the brand given up.
        // The rows need some part of the wanted rarity, or the index below throws.
        if (parts.Count == 0)
            parts = context.Rows.Items.FindAll(part => part.Rarity == wanted);
        return parts[chance.Next(parts.Count)].ItemId;
    }

    /// <summary>
    /// The percentages are stacked on one number from 0 to 99: with EpicPercent 5 and RarePercent
    /// 20, 0 to 4 is epic, 5 to 24 rare and 25 to 99 uncommon.
    /// </summary>
    static CarItemRarityEnum DrawRarity(RequestContext context, Random chance)
    {
        var rules = context.Settings.Chests;
        var percent = chance.Next(100);
        return percent < rules.EpicPercent ? CarItemRarityEnum.Epic
            : percent < rules.EpicPercent + rules.RarePercent ? CarItemRarityEnum.Rare
            : CarItemRarityEnum.Uncommon;
    }

    static Gain OpenFree(RequestContext context)
    {
        if (!context.IsReached(context.Profile.FreeChestNext))
            throw Refusal.OutOfStep("the free chest is not due yet");
        var rules = context.Settings.Chests;
        // The wait runs from this opening, not from the time the chest was due, so missed chests
        // do not pile up.
        context.Profile.FreeChestNext = context.Now + rules.FreeSeconds;
        var chance = context.Draw();
        // Has to be read before the next line sets the flag, or the first chest with its fixed
        // silver and chosen part would never be given.
        var isFirst = !context.Player.HasOpenedFreeChest;
        context.Player.HasOpenedFreeChest = true;
        return Give(context, isFirst
            ? new ChestContains { Items = [FirstPart(context)], Silver = context.Economy.NewPlayer.FirstFreeChest.Silver }
            : new ChestContains
            {
                Items = DrawParts(context, chance, chance.Next(rules.FreeParts) + 1),
                Silver = rules.FreeSilverPerTier * (int)Career.HighestTier(context),
            });
    }

    static Gain OpenForVideo(RequestContext context)
    {
        if (context.Rows.ABTests.AdChestDisable || !context.IsReached(context.Profile.AdChestNext))
            throw Refusal.OutOfStep("the chest is not due yet");
        var rules = context.Settings.Chests;
        context.Profile.AdChestNext = context.Now + rules.VideoSeconds;
        return Give(context, new ChestContains
        {
            Items = DrawParts(context, context.Draw(), 1),
            Silver = rules.VideoSilverPerTier * (int)Career.HighestTier(context),
        });
    }

    static Gain OpenBought(RequestContext context)
    {
        Wallet.ChargeGold(context, context.Rows.Globals.ItemsChestPrice);
        var chance = context.Draw();
        // BoughtParts must be at least 1: the check below is true for an empty list, and parts[0]
        // would then throw.
        var parts = DrawParts(context, chance, context.Settings.Chests.BoughtParts);
        // A bought chest always holds something good.
        if (parts.TrueForAll(part => context.Economy.Part(part).Rarity == CarItemRarityEnum.Uncommon))
            parts[0] = DrawPart(context, chance, CarItemRarityEnum.Rare);
        return Give(context, new ChestContains { Items = parts });
    }

    /// <summary>
    /// Part chests of all three kinds end here and count for the daily quest; truck chests go
    /// through GiveTruck and do not.
    /// </summary>
    static Gain Give(RequestContext context, ChestContains contents)
    {
        QuestResolvers.Count(context, DailyQuestType.PartsChestCount);
        return new Gain(context.Profile, Wallet.Give(context, contents));
    }

    /// <summary>
    /// Each part is drawn on its own, so a chest can hold the same part twice.
    /// </summary>
    static List<string> DrawParts(RequestContext context, Random chance, int count) => [.. Enumerable.Range(0, count).Select(_ => DrawPart(context, chance))];

    /// <summary>The first lesson fits this part at once, so the selected truck must have a free place for it.</summary>
    static string FirstPart(RequestContext context)
    {
        var first = context.Economy.NewPlayer.FirstFreeChest;
        var truck = GarageResolvers.Selected(context) ?? context.Trucks.FirstOrDefault();
        if (truck is null)
            return DrawPart(context, context.Draw(), first.Rarity);
        var brand = context.Economy.Truck(truck.ConfigKey).Brand;
        var parts = context.Rows.Items.FindAll(part => part.Brand == brand && part.Rarity == first.Rarity);
        var fitting = parts.FindAll(part => context.Rows.OpenSlots(truck, part) > 0);
        // From best to worst: the taught component with a free slot, another part with a free
        // slot, the taught component without one, and last the first part of that brand and
        // rarity. First throws if the brand has no such part.
        return (fitting.Find(IsTaught) ?? fitting.FirstOrDefault() ?? parts.Find(IsTaught) ?? parts.First()).ItemId;

        bool IsTaught(ItemConfigServerData part) => part.Component == first.Component;
    }

    static Gain OpenTruck(RequestContext context, bool isGold)
    {
        var prices = context.Rows.Globals;
        Wallet.ChargeGold(context, isGold ? prices.GoldChestPrice : prices.SilverChestPrice);
        var row = DrawTruck(context, context.Draw(), isGold ? CarTierEnum.TIER_2 : CarTierEnum.TIER_1);
        var loyalty = context.Profile.LoyaltyRewards;
        if (isGold)
            loyalty.GoldChestTrucksOpened++;
        else
            loyalty.SilverChestTrucksOpened++;
        // The setting is a lower limit for gold chests: with GoldTruckStars 3, a row with 2 stars
        // gives 3, and one with 4 keeps 4.
        return GiveTruck(context, row.ConfigKey, row.PrefabName, Math.Max(row.Stars, isGold ? context.Settings.Chests.GoldTruckStars : 0));
    }

    /// <summary>
    /// First the tier, each open one half as likely as the one below; then one of its trucks that the player lacks. What a number of
    /// opened chests brings comes last, as the player would get it twice. Whoever has them all gets one twice.
    /// </summary>
    static TruckStoreConfigServerData DrawTruck(RequestContext context, Random chance, CarTierEnum lowest)
    {
        var top = Career.HighestTier(context);
        var trucks = Presents.InChests(context.Rows).ToLookup(row => context.Economy.Truck(row.ConfigKey).Tier);
        // A gold chest asks for TIER_2 and up, but for a player whose highest tier is TIER_1 the
        // lower bound drops to it, so that the chest still has a tier to draw from.
        var open = CarUpgrades.ValidTiers.Where(tier => tier >= (lowest < top ? lowest : top) && tier <= top).ToArray();
        var promised = Presents.PromisedForChests(context.Rows);
        // The lowest turn is sought over all open tiers together, so an owned truck comes up only
        // when none of them has another left.
        var first = open.SelectMany(tier => trucks[tier]).Min(Turn);
        var choices = open.Select(tier => trucks[tier].Where(row => Turn(row) == first).ToArray()).ToArray();

        // With three open tiers the weights are 4, 2 and 1, so place is 0 to 6: 0 to 3 picks the
        // lowest tier, 4 and 5 the middle one, 6 the highest. A tier without trucks of this turn
        // weighs 0 and is passed over, as place does not fall below zero there.
        var place = chance.Next(choices.Index().Sum(Weight));
        var drawn = choices.Index().First(choice => (place -= Weight(choice)) < 0).Item;
        return drawn[chance.Next(drawn.Length)];

        // 0 is a truck the player lacks, 1 one that is promised for opened chests, 2 one already
        // owned.
        int Turn(TruckStoreConfigServerData row) =>
            context.Profile.Trucks.Exists(truck => truck.ConfigKey == row.ConfigKey) ? 2 : promised.Contains(row.ConfigKey) ? 1 : 0;

        // 1 for the highest tier.
        int Weight((int Index, TruckStoreConfigServerData[] Trucks) choice) => choice.Trucks.Length > 0 ? 1 << (open.Length - 1 - choice.Index) : 0;
    }

    static Gain Reward(RequestContext context, bool isGold, int chestCount)
    {
        var loyalty = context.Profile.LoyaltyRewards;
        var (rows, opened, collected) = isGold
            ? (context.Rows.LoyaltyGoldChestTrucksRewards, loyalty.GoldChestTrucksOpened, loyalty.GoldChestTrucksRewardsCollected)
            : (context.Rows.LoyaltySilverChestTrucksRewards, loyalty.SilverChestTrucksOpened, loyalty.SilverChestTrucksRewardsCollected);
        var row = rows.Find(row => row.ChestsToOpen == chestCount);
        // Opened chests are not used up: a reward for 5 can still be taken after 7, but only once,
        // as its row id is kept in collected.
        if (row?.Reward.Truck is null || opened < chestCount || collected.Contains(row.Id))
            throw Refusal.OutOfStep("the truck for opened chests cannot be taken");
        // OfChests answers with one truck per unclaimed row, matched by position. The list must
        // therefore be made before this row is marked as collected, or IndexOf would not find it.
        var unclaimed = rows.FindAll(row => !collected.Contains(row.Id));
        var truck = Presents.OfChests(
            context.Rows, unclaimed, Career.HighestTier(context), [.. context.Trucks.Select(static own => own.ConfigKey)])[unclaimed.IndexOf(row)]!;
        collected.Add(row.Id);
        return GiveTruck(context, truck.ConfigKey, truck.PrefabName, truck.Stars);
    }

    static Gain GiveTruck(RequestContext context, string configKey, string prefabName, int stars) =>
        new(context.Profile, Wallet.Give(context, new ChestContains { Trucks = [GarageResolvers.NewTruck(configKey, prefabName, stars)] }));
}
