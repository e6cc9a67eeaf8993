/*
 * Takes prices out of the request's profile and puts winnings into it, changing that profile in
 * place. Charge does the checking and taking, and ChargeGold and ChargeCash only build a price of
 * one currency for it. A prize takes two steps: Draw turns its part counts into concrete contents,
 * then Give books them, with AddPart keeping one shelf per part id.
 */
using Drayline.Config;
using Drayline.Economy;
using Drayline.Profiles;

namespace Drayline.LocalBackend.Resolvers;

/// <summary>The only way by which money and goods enter and leave a profile.</summary>
static class Wallet
{
    public static void Charge(RequestContext context, ItemCost cost)
    {
        var profile = context.Profile;
        // Subtracting a negative price would pay the player instead.
        if (cost.Cash < 0 || cost.Gold < 0)
            throw new ArgumentOutOfRangeException(nameof(cost), cost, "A price cannot be negative");
        // Both currencies are checked before either is taken, so a refusal costs nothing: 200
        // silver and 3 gold stay whole at a price of 100 and 5.
        if (profile.Silver < cost.Cash || profile.Gold < cost.Gold)
            throw Refusal.OutOfStep("too little money");
        profile.Silver -= cost.Cash;
        profile.Gold -= cost.Gold;
        if (cost.Cash > 0)
            QuestResolvers.Count(context, DailyQuestType.SilverSpend, cost.Cash);
    }

    public static void ChargeGold(RequestContext context, int gold) => Charge(context, new ItemCost { Gold = gold });

    public static void ChargeCash(RequestContext context, int cash) => Charge(context, new ItemCost { Cash = cash });

    public static ChestContains Give(RequestContext context, ChestContains contents)
    {
        var profile = context.Profile;
        profile.Silver = Add(profile.Silver, contents.Silver);
        profile.Gold = Add(profile.Gold, contents.Gold);
        profile.Exp = Add(profile.Exp, contents.Exp);
        profile.Fuel.Count = Add(profile.Fuel.Count, contents.Fuel);
        profile.Events.Halloween2021Event.Chips = Add(profile.Events.Halloween2021Event.Chips, contents.Halloween2021Chips);
        // Each entry is one part, so an id listed three times raises its shelf by 3.
        foreach (var part in contents.Items)
            AddPart(profile, part, 1);
        // The truck objects themselves go into the garage, so contents built from a shared
        // document must pass through Copy first.
        profile.Trucks.AddRange(contents.Trucks);
        return contents;
    }

    /// <summary>
    /// A negative count takes parts away: a shelf of 2 given -2 reaches 0 and is removed.
    /// </summary>
    public static void AddPart(Profile profile, string itemId, int count)
    {
        var shelf = profile.Items.Find(item => item.ItemId == itemId);
        if (shelf is null)
            profile.Items.Add(shelf = new ItemForProfileServerData { ItemId = itemId });
        shelf.Count += count;
        if (shelf.Count <= 0)
            profile.Items.Remove(shelf);
    }

    /// <summary>Part counts of a prize become real parts.</summary>
    public static ChestContains Draw(RequestContext context, Random chance, PossibleReward prize)
    {
        var contents = new ChestContains { Gold = prize.Gold, Silver = prize.Silver };
        foreach (var (rarity, count) in new[]
        {
            (CarItemRarityEnum.Uncommon, prize.uncommon), (CarItemRarityEnum.Rare, prize.rare), (CarItemRarityEnum.Epic, prize.epic),
        })
        {
            // With a seeded chance the same prize yields the same parts only while this order of
            // draws stays.
            for (var i = 0; i < count; i++)
                contents.Items.Add(ChestResolvers.DrawPart(context, chance, rarity));
        }
        foreach (var truck in prize.Trucks)
            contents.Trucks.Add(GarageResolvers.NewTruck(truck.ConfigKey, truck.PrefabName, truck.Stars));
        return contents;
    }

    /// <summary>The contents that a document names, with trucks that are nobody else's.</summary>
    public static ChestContains Copy(ChestContains pattern) => new()
    {
        Gold = pattern.Gold,
        Silver = pattern.Silver,
        Fuel = pattern.Fuel,
        Exp = pattern.Exp,
        Items = [.. pattern.Items ?? []],
        Trucks = [.. (pattern.Trucks ?? []).Select(truck => GarageResolvers.NewTruck(truck.ConfigKey, truck.PrefabName, truck.Stars))],
    };

    /// <summary>
    /// Summed as long, so 2,147,483,000 + 1,000 stops at 2,147,483,647 instead of wrapping to a
    /// negative balance.
    /// </summary>
    static int Add(int amount, int more) => (int)Math.Min((long)amount + more, int.MaxValue);
}
