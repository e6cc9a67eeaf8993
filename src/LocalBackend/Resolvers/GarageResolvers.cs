/*
 * Runs what a player does with trucks: buying, collecting, selling, choosing, raising levels and
 * fitting parts. Register ties operation names to handlers; for most of them Find first turns the
 * TUID argument into a truck of the profile or refuses. A handler checks its rules, lets Wallet
 * take the price, and only then changes the truck, so an exception while paying leaves the truck
 * as it was. Things on their way are stamps in truck.Timers, where 0 means nothing is ordered and
 * another value is the second of arrival. An order sets the stamp, an advert can shorten it, and a
 * deliver operation sets it back to 0.
 */
using Drayline.Config;
using Drayline.Economy;
using Drayline.LocalBackend.Documents;
using Drayline.LocalBackend.Graph;
using Drayline.LocalBackend.Players;
using Drayline.Profiles;

namespace Drayline.LocalBackend.Resolvers;

/// <summary>Trucks, their levels and parts, and what is on its way to them.</summary>
static class GarageResolvers
{
    // The client worked out its price a moment ago.
    static readonly TimeSpan PriceDelay = TimeSpan.FromSeconds(5);

    public static void Register(OperationTable table)
    {
        table["profile_truck_buy"] = (context, args) => Buy(context, args.Text("ShopId"), args.Flag("Gold"));
        table["profile_truck_deliver"] = (context, args) => Deliver(context, Find(context, args), args.Number("GoldToSpend"));
        table["profile_truck_sell"] = (context, args) => Sell(context, Find(context, args));
        table["profile_truck_select"] = (context, args) => Select(context, args.Text("TUID"));
        table["profile_truck_upgrade"] = (context, args) =>
            BuyLevel(context, Find(context, args), args.Choice<CarComponentTypeEnum>("Component"), args.Number("NewLevel"), args.Flag("Gold"));
        table["profile_truck_upgrade_deliver"] = (context, args) => DeliverLevel(
            context, Find(context, args), args.Choice<CarComponentTypeEnum>("Component"), args.Number("NewLevel"), args.Number("GoldToSpend"));
        table["profile_truck_deliver_decrease_with_ad"] = (context, args) =>
        {
            var timers = Find(context, args).Timers;
            timers.TruckDelivery = Shorten(context, timers.TruckDelivery);
            return context.Profile;
        };
        table["profile_truck_upgrade_deliver_decrease_with_ad"] = (context, args) =>
        {
            var timers = Find(context, args).Timers;
            var component = args.Choice<CarComponentTypeEnum>("Component");
            timers[component] = Shorten(context, timers[component]);
            return context.Profile;
        };
        table["profile_truck_item_install"] = (context, args) => FitPart(context, Find(context, args), args.Text("ItemId"));
        table["profile_truck_item_uninstall"] = (context, args) => RemovePart(context, Find(context, args), args.Text("ItemId"));
    }

    public static TruckServerData Find(RequestContext context, Arguments args) => Find(context, args.Text("TUID"));

    /// <summary>
    /// Throws instead of returning null, so the handlers can use the result without a check of
    /// their own.
    /// </summary>
    static TruckServerData Find(RequestContext context, string id) =>
        context.Profile.Trucks.Find(truck => truck.TUID == id) ?? throw Refusal.OutOfStep("the player has no such truck");

    /// <summary>
    /// Null when the selected id matches no truck, as after Sell has cleared it; callers must allow
    /// for that.
    /// </summary>
    public static TruckServerData? Selected(RequestContext context) => context.Trucks.FirstOrDefault(truck => truck.TUID == context.Profile.SelectedTruckId);

    /// <summary>The selected truck. The client does not wait until its choice has arrived here, so another that fits does as well.</summary>
    public static TruckServerData? ForRace(RequestContext context, Func<TruckServerData, bool> fits) =>
        context.Trucks.Where(OwnedTrucks.IsHere).Where(fits).MaxBy(truck => truck.TUID == context.Profile.SelectedTruckId);

    /// <summary>
    /// The new TUID keeps two trucks of the same configuration apart. The truck belongs to nobody
    /// until the caller hands it over, and Buy still has to set its delivery stamp.
    /// </summary>
    public static TruckServerData NewTruck(string configKey, string prefabName, int stars) => new()
    {
        TUID = Guid.NewGuid().ToString(),
        ConfigKey = configKey,
        PrefabName = prefabName,
        Stars = stars,
    };

    /// <summary>
    /// A truck bought for gold is there at once, while one bought for cash gets a delivery stamp
    /// and must be collected through Deliver.
    /// </summary>
    static Gain Buy(RequestContext context, string shopId, bool forGold)
    {
        var row = context.Rows.ShopTrucks.Find(row => row.ShopId == shopId) ?? throw EconomyCatalog.Missing("ShopTrucks", shopId);
        var price = forGold ? new ItemCost { Gold = row.Gold } : new ItemCost { Cash = row.Silver };
        // A row with 0 in the chosen currency gives a price equal to default. Without this check
        // such a truck would cost nothing.
        if (price == default)
            throw Refusal.OutOfStep("the truck is not sold for this currency");
        Wallet.Charge(context, price);

        var truck = NewTruck(row.ConfigKey, row.PrefabName, row.Stars);
        if (!forGold)
        {
            // An empty garage gets the short rule for newcomers, other garages the wait of the
            // truck's tier. The count has to be read before Wallet.Give hands over the new truck.
            // With Now at 1000 and a wait of 60 the stamp is 1060.
            var wait = context.Profile.Trucks.Count == 0
                ? context.Economy.NewPlayer.FirstDeliverySeconds
                : Prices.TruckDeliverySeconds(context.Rows.TrucksTimers, context.Economy.TierOf(truck));
            truck.Timers.TruckDelivery = context.Now + wait;
        }
        return new Gain(context.Profile, Wallet.Give(context, new ChestContains { Trucks = [truck] }));
    }

    /// <summary>
    /// Collects a truck, early or on time. ChargeSkip reads the stamp and refuses when it is 0, so
    /// the stamp may be cleared only afterwards.
    /// </summary>
    static Profile Deliver(RequestContext context, TruckServerData truck, int goldOffered)
    {
        ChargeSkip(context, truck.Timers.TruckDelivery, goldOffered);
        truck.Timers.TruckDelivery = 0;
        return context.Profile;
    }

    static Profile Sell(RequestContext context, TruckServerData truck)
    {
        var tier = context.Economy.TierOf(truck);
        // A truck still on its way cannot be turned into cash, nor can a special one.
        if (context.Economy.DataOf(truck).isSpecial || !truck.IsHere())
            throw Refusal.OutOfStep("the truck is not for sale");
        // Another truck of the same tier must be here already; one that is still on its way does
        // not count. With two trucks of a tier, one here and one ordered, neither can be sold.
        if (!context.Trucks.Any(other => other != truck && other.IsHere() && context.Economy.TierOf(other) == tier))
            throw Refusal.OutOfStep("the last truck of a tier stays");
        context.Profile.Trucks.Remove(truck);
        // Select looks at this id to recognise a choice of the truck just sold. One id is kept, so
        // the next sale replaces it.
        context.Player.SoldTruck = truck.TUID;
        // The selection must not go on naming a truck that has left the garage.
        if (context.Profile.SelectedTruckId == truck.TUID)
            context.Profile.SelectedTruckId = "";
        Wallet.Give(context, new ChestContains { Silver = Prices.SellTruck(context.Rows.Globals, tier, truck.Stars) });
        return context.Profile;
    }

    static Profile Select(RequestContext context, string id)
    {
        // Find would refuse the truck sold last, as it is no longer in the profile. Such a choice
        // is answered with the unchanged profile instead.
        if (id == context.Player.SoldTruck)
            return context.Profile;
        var truck = Find(context, id);
        if (!truck.IsHere())
            throw Refusal.OutOfStep("the truck is still on its way");
        context.Profile.SelectedTruckId = truck.TUID;
        return context.Profile;
    }

    /// <summary>
    /// Gold raises the level at once. Cash only starts the timer of the component, and DeliverLevel
    /// raises the level later.
    /// </summary>
    static Profile BuyLevel(RequestContext context, TruckServerData truck, CarComponentTypeEnum component, int newLevel, bool forGold)
    {
        var tier = context.Economy.TierOf(truck);
        var row = context.Economy.Upgrades(component, tier);
        // A component without an entry stands at level 0.
        var level = truck.Upgrades.GetValueOrDefault(component);
        // Levels go up one at a time and a component can have one order open: from level 2 only 3
        // can be asked for, and not while its stamp is set.
        if (newLevel != level + 1 || level > row.MaxLevel || truck.Timers[component] != 0)
            throw Refusal.OutOfStep("this level cannot be bought now");
        if (forGold)
        {
            // Both prices and the delivery time are looked up by the level the truck has now, not
            // by the new one: the step from 2 to 3 uses 2.
            Wallet.ChargeGold(context, row.GoldPriceForUpgrade(level));
            truck.Upgrades[component] = newLevel;
        }
        else
        {
            Wallet.ChargeCash(context, row.SilverPriceForUpgrade(level));
            truck.Timers[component] = context.Now + Prices.UpgradeDeliverySeconds(context.Rows.TrucksTimers, tier, level);
        }
        return context.Profile;
    }

    /// <summary>
    /// The timer does not record which level was ordered, so it is taken to be the one after the
    /// present level. ChargeSkip refuses when no order is open, which keeps a level from being
    /// raised without one.
    /// </summary>
    static Profile DeliverLevel(RequestContext context, TruckServerData truck, CarComponentTypeEnum component, int newLevel, int goldOffered)
    {
        if (newLevel != truck.Upgrades.GetValueOrDefault(component) + 1)
            throw Refusal.OutOfStep("this level was not ordered");
        ChargeSkip(context, truck.Timers[component], goldOffered);
        truck.Timers[component] = 0;
        truck.Upgrades[component] = newLevel;
        return context.Profile;
    }

    /// <summary>
    /// Takes the gold for ending a wait. Things that have arrived are collected through here too,
    /// and then the time left is zero or negative.
    /// </summary>
    static void ChargeSkip(RequestContext context, int arrival, int goldOffered)
    {
        if (arrival == 0)
            throw Refusal.OutOfStep("nothing is on its way");
        var left = TimeSpan.FromSeconds(arrival - context.Now);
        // The offer has to cover the price for a wait five seconds shorter than the real one. With
        // 100 seconds left, the price for 95 is enough.
        if (goldOffered < Prices.SkipDelivery(context.Rows.Globals, left - PriceDelay))
            throw Refusal.OutOfStep("the delivery costs more");
        // The player pays the lower of the present price and the offer, so never more than was
        // offered.
        Wallet.ChargeGold(context, Math.Min(Prices.SkipDelivery(context.Rows.Globals, left), goldOffered));
    }

    /// <summary>
    /// Returns the new stamp and leaves storing it to the caller; the goods must still be
    /// collected.
    /// </summary>
    static int Shorten(RequestContext context, int arrival)
    {
        if (arrival == 0)
            throw Refusal.OutOfStep("nothing is on its way");
        // The stamp stops at the present moment, and one already past stays as it is. With Now at
        // 1000 and a decrease of 600, 2000 becomes 1400, 1300 becomes 1000, and 900 stays 900.
        return Math.Max(arrival - context.Rows.Globals.DeliveryDecreaseTimeWithAd, Math.Min(arrival, context.Now));
    }

    static Profile FitPart(RequestContext context, TruckServerData truck, string itemId)
    {
        var part = context.Economy.Part(itemId);
        var row = context.Economy.Truck(truck.ConfigKey);
        // The part has to be of the truck's brand and lie in the player's stock.
        if (part.Brand != row.Brand || !context.Profile.Items.Exists(item => item.ItemId == itemId))
            throw Refusal.OutOfStep("the part is not in stock or does not fit this truck");
        // Counted before the new part goes in, because both the free places and the price depend
        // on how many are there already.
        var fitted = CountFitted(context, truck, part);
        if (fitted >= context.Rows.OpenSlots(truck, part))
            throw Refusal.OutOfStep("the truck has no free place for this part");

        Wallet.ChargeCash(context, Prices.FitPart(context.Rows.Globals, part.Rarity, fitted, row.Tier));
        Wallet.AddPart(context.Profile, itemId, -1);
        // Each item id has one entry with a count. A new entry is added first and then counted up
        // like an old one, which works because the list holds the same object.
        var place = truck.Items.Find(item => item.ItemId == itemId);
        if (place is null)
            truck.Items.Add(place = new ItemInstalledServerData { ItemId = itemId });
        place.Count++;
        return context.Profile;
    }

    static Profile RemovePart(RequestContext context, TruckServerData truck, string itemId)
    {
        var place = truck.Items.Find(item => item.ItemId == itemId) ?? throw Refusal.OutOfStep("the part is not in this truck");
        if (Career.HighestTier(context) < CarTierEnum.TIER_2)
            throw Refusal.OutOfStep("parts can be removed from the second tier on");
        var part = context.Economy.Part(itemId);
        // The price depends on the number of fitted parts, so it must be worked out before the
        // count goes down.
        Wallet.ChargeGold(context, Prices.UnfitPart(context.Rows.Globals, part.Rarity, CountFitted(context, truck, part), context.Economy.TierOf(truck)));
        // An entry that reaches 0 is removed, so that Find does not take it for a fitted part next
        // time.
        if (--place.Count == 0)
            truck.Items.Remove(place);
        Wallet.AddPart(context.Profile, itemId, 1);
        return context.Profile;
    }

    /// <summary>
    /// Counts by component and rarity, not by item id: two different parts of the same kind add up
    /// to 2.
    /// </summary>
    static int CountFitted(RequestContext context, TruckServerData truck, ItemConfigServerData part) =>
        context.Rows.SetupOf(truck).ItemStatus[(part.Component, part.Rarity)].Count;
}
