/*
 * Keeps the player's trucks: buying, delivery, sale, selection, upgrades of components and the
 * fitting of parts. Open ties the operations to handlers, most of which first look up the truck by
 * its TUID. A timer of 0 means that nothing is on its way, and any other value is the arrival in
 * the seconds of visit.Now. Things bought for cash set such a timer and need a second call to
 * deliver them, while gold skips the wait. Other desks use Find, Selected, ForRace, NewTruck and
 * IsHere.
 */
using Drayline.Config;
using Drayline.Economy;
using Drayline.LocalBackend.Documents;
using Drayline.LocalBackend.Graph;
using Drayline.LocalBackend.Players;
using Drayline.Profiles;

namespace Drayline.LocalBackend.Desks;

/// <summary>Trucks, their levels and parts, and what is on its way to them.</summary>
static class GarageDesk
{
    // The client worked out its price a moment ago.
    static readonly TimeSpan PriceDelay = TimeSpan.FromSeconds(5);

    public static void Open(OperationTable table)
    {
        table["profile_truck_buy"] = (visit, ask) => Buy(visit, ask.Text("ShopId"), ask.Flag("Gold"));
        table["profile_truck_deliver"] = (visit, ask) => Deliver(visit, Find(visit, ask), ask.Number("GoldToSpend"));
        table["profile_truck_sell"] = (visit, ask) => Sell(visit, Find(visit, ask));
        table["profile_truck_select"] = (visit, ask) => Select(visit, ask.Text("TUID"));
        table["profile_truck_upgrade"] = (visit, ask) =>
            BuyLevel(visit, Find(visit, ask), ask.Choice<CarComponentTypeEnum>("Component"), ask.Number("NewLevel"), ask.Flag("Gold"));
        table["profile_truck_upgrade_deliver"] = (visit, ask) => DeliverLevel(
            visit, Find(visit, ask), ask.Choice<CarComponentTypeEnum>("Component"), ask.Number("NewLevel"), ask.Number("GoldToSpend"));
        table["profile_truck_deliver_decrease_with_ad"] = (visit, ask) =>
        {
            var timers = Find(visit, ask).Timers;
            timers.TruckDelivery = Shorten(visit, timers.TruckDelivery);
            return visit.Profile;
        };
        table["profile_truck_upgrade_deliver_decrease_with_ad"] = (visit, ask) =>
        {
            var timers = Find(visit, ask).Timers;
            var component = ask.Choice<CarComponentTypeEnum>("Component");
            timers[component] = Shorten(visit, timers[component]);
            return visit.Profile;
        };
        table["profile_truck_item_install"] = (visit, ask) => FitPart(visit, Find(visit, ask), ask.Text("ItemId"));
        table["profile_truck_item_uninstall"] = (visit, ask) => RemovePart(visit, Find(visit, ask), ask.Text("ItemId"));
    }

    public static TruckServerData Find(Visit visit, Arguments ask) => Find(visit, ask.Text("TUID"));

    static TruckServerData Find(Visit visit, string id) =>
        visit.Profile.Trucks.Find(truck => truck.TUID == id) ?? throw Refusal.OutOfStep("the player has no such truck");

    /// <summary>
    /// Gives null when no truck has the selected ID, as after the selected truck was sold.
    /// </summary>
    public static TruckServerData? Selected(Visit visit) => visit.Trucks.FirstOrDefault(truck => truck.TUID == visit.Profile.SelectedTruckId);

    /// <summary>The selected truck. The client does not wait until its choice has arrived here, so another that fits does as well.</summary>
    public static TruckServerData? ForRace(Visit visit, Func<TruckServerData, bool> fits) =>
        visit.Trucks.Where(IsHere).Where(fits).MaxBy(truck => truck.TUID == visit.Profile.SelectedTruckId);

    /// <summary>
    /// Only builds the truck, under a new ID. It joins the garage when the caller passes it on in a
    /// ChestContains.
    /// </summary>
    public static TruckServerData NewTruck(string configKey, string prefabName, int stars) => new()
    {
        TUID = Guid.NewGuid().ToString(),
        ConfigKey = configKey,
        PrefabName = prefabName,
        Stars = stars,
    };

    /// <summary>
    /// The clock plays no part here. A truck whose arrival has passed still counts as away until
    /// its timer is set to 0, as Deliver does.
    /// </summary>
    public static bool IsHere(TruckServerData truck) => truck.Timers.TruckDelivery == 0;

    static Gain Buy(Visit visit, string shopId, bool forGold)
    {
        var row = visit.Rows.ShopTrucks.Find(row => row.ShopId == shopId) ?? throw EconomyBook.Missing("ShopTrucks", shopId);
        var price = forGold ? new ItemCost { Gold = row.Gold } : new ItemCost { Cash = row.Silver };
        // A price of 0 in the chosen currency leaves the cost equal to default, which stands for
        // not sold and not for free.
        if (price == default)
            throw Refusal.OutOfStep("the truck is not sold for this currency");
        Purse.Charge(visit, price);

        var truck = NewTruck(row.ConfigKey, row.PrefabName, row.Stars);
        if (!forGold)
        {
            // The very first truck has its own waiting time. The count has to be read before
            // Purse.Give adds the new truck.
            var wait = visit.Profile.Trucks.Count == 0
                ? visit.Economy.NewPlayer.FirstDeliverySeconds
                : Prices.TruckDeliverySeconds(visit.Rows.TrucksTimers, visit.Economy.TierOf(truck));
            truck.Timers.TruckDelivery = visit.Now + wait;
        }
        return new Gain(visit.Profile, Purse.Give(visit, new ChestContains { Trucks = [truck] }));
    }

    static Profile Deliver(Visit visit, TruckServerData truck, int goldOffered)
    {
        // ChargeSkip also refuses when the timer is 0, so a repeated delivery ends here and costs
        // nothing.
        ChargeSkip(visit, truck.Timers.TruckDelivery, goldOffered);
        truck.Timers.TruckDelivery = 0;
        return visit.Profile;
    }

    static Profile Sell(Visit visit, TruckServerData truck)
    {
        var tier = visit.Economy.TierOf(truck);
        // A truck still on its way cannot be sold, and neither can a special one.
        if (visit.Economy.DataOf(truck).isSpecial || !IsHere(truck))
            throw Refusal.OutOfStep("the truck is not for sale");
        // Another truck of the same tier must have arrived; one that is still being delivered does
        // not count.
        if (!visit.Trucks.Any(other => other != truck && IsHere(other) && visit.Economy.TierOf(other) == tier))
            throw Refusal.OutOfStep("the last truck of a tier stays");
        visit.Profile.Trucks.Remove(truck);
        // Only the latest sale is remembered, for Select to recognise.
        visit.Player.SoldTruck = truck.TUID;
        if (visit.Profile.SelectedTruckId == truck.TUID)
            visit.Profile.SelectedTruckId = "";
        Purse.Give(visit, new ChestContains { Silver = Prices.SellTruck(visit.Rows.Globals, tier, truck.Stars) });
        return visit.Profile;
    }

    static Profile Select(Visit visit, string id)
    {
        // A choice of the truck just sold can still arrive after the sale. It is answered with the
        // unchanged profile, where Find would refuse it.
        if (id == visit.Player.SoldTruck)
            return visit.Profile;
        var truck = Find(visit, id);
        if (!IsHere(truck))
            throw Refusal.OutOfStep("the truck is still on its way");
        visit.Profile.SelectedTruckId = truck.TUID;
        return visit.Profile;
    }

    /// <summary>
    /// Gold raises the level at once. Cash only starts the timer, and the level rises in
    /// DeliverLevel. The price goes by the level the component has now, which is 0 when the truck
    /// has no entry for it.
    /// </summary>
    static Profile BuyLevel(Visit visit, TruckServerData truck, CarComponentTypeEnum component, int newLevel, bool forGold)
    {
        var tier = visit.Economy.TierOf(truck);
        var row = visit.Economy.Upgrades(component, tier);
        var level = truck.Upgrades.GetValueOrDefault(component);
        // Levels are bought one at a time: from level 2 only 3 can be asked for. A running timer
        // blocks a second order for the same component, but not for the others.
        if (newLevel != level + 1 || level > row.MaxLevel || truck.Timers[component] != 0)
            throw Refusal.OutOfStep("this level cannot be bought now");
        if (forGold)
        {
            Purse.ChargeGold(visit, row.GoldPriceForUpgrade(level));
            truck.Upgrades[component] = newLevel;
        }
        else
        {
            Purse.ChargeCash(visit, row.SilverPriceForUpgrade(level));
            truck.Timers[component] = visit.Now + Prices.UpgradeDeliverySeconds(visit.Rows.TrucksTimers, tier, level);
        }
        return visit.Profile;
    }

    static Profile DeliverLevel(Visit visit, TruckServerData truck, CarComponentTypeEnum component, int newLevel, int goldOffered)
    {
        // Once a level is delivered, the same request no longer names the next level, so repeating
        // it is refused before any gold is taken.
        if (newLevel != truck.Upgrades.GetValueOrDefault(component) + 1)
            throw Refusal.OutOfStep("this level was not ordered");
        ChargeSkip(visit, truck.Timers[component], goldOffered);
        truck.Timers[component] = 0;
        truck.Upgrades[component] = newLevel;
        return visit.Profile;
    }

    /// <summary>
    /// Takes the gold for ending a wait early, and never more than the client offered. With arrival
    /// at 1600 and Now at 1000, 600 seconds are left: the offer must cover the price for 595
    /// seconds, and the charge is the smaller of the offer and the price for 600.
    /// </summary>
    static void ChargeSkip(Visit visit, int arrival, int goldOffered)
    {
        if (arrival == 0)
            throw Refusal.OutOfStep("nothing is on its way");
        var left = TimeSpan.FromSeconds(arrival - visit.Now);
        if (goldOffered < Prices.SkipDelivery(visit.Rows.Globals, left - PriceDelay))
            throw Refusal.OutOfStep("the delivery costs more");
        Purse.ChargeGold(visit, Math.Min(Prices.SkipDelivery(visit.Rows.Globals, left), goldOffered));
    }

    static int Shorten(Visit visit, int arrival)
    {
        if (arrival == 0)
            throw Refusal.OutOfStep("nothing is on its way");
        // The arrival moves forward, but not past the present, and one already past stays as it
        // is. With Now at 1000 and a decrease of 600, 2000 becomes 1400, 1300 becomes 1000 and 900
        // stays 900. The timer does not become 0, so the delivery itself must still be asked for.
        return Math.Max(arrival - visit.Rows.Globals.DeliveryDecreaseTimeWithAd, Math.Min(arrival, visit.Now));
    }

    static Profile FitPart(Visit visit, TruckServerData truck, string itemId)
    {
        var part = visit.Economy.Part(itemId);
        var row = visit.Economy.Truck(truck.ConfigKey);
        // A part fits by brand, and at least one must lie in the player's stock.
        if (part.Brand != row.Brand || !visit.Profile.Items.Exists(item => item.ItemId == itemId))
            throw Refusal.OutOfStep("the part is not in stock or does not fit this truck");
        var fitted = CountFitted(visit, truck, part);
        if (fitted >= visit.Rows.OpenSlots(truck, part))
            throw Refusal.OutOfStep("the truck has no free place for this part");

        // The price depends on how many are fitted before this one, so the first part is priced
        // with 0.
        Purse.ChargeCash(visit, Prices.FitPart(visit.Rows.Globals, part.Rarity, fitted, row.Tier));
        Purse.AddPart(visit.Profile, itemId, -1);
        var place = truck.Items.Find(item => item.ItemId == itemId);
        // Equal parts share one entry with a count. A new entry starts at 0 and is raised to 1
        // below.
        if (place is null)
            truck.Items.Add(place = new ItemInstalledServerData { ItemId = itemId });
        place.Count++;
        return visit.Profile;
    }

    static Profile RemovePart(Visit visit, TruckServerData truck, string itemId)
    {
        var place = truck.Items.Find(item => item.ItemId == itemId) ?? throw Refusal.OutOfStep("the part is not in this truck");
        // What counts is the highest tier the player has reached, not the tier of this truck.
        if (Career.HighestTier(visit) < CarTierEnum.TIER_2)
            throw Refusal.OutOfStep("parts can be removed from the second tier on");
        var part = visit.Economy.Part(itemId);
        // The count still includes the part to be removed, so taking out the only one is priced
        // with 1. It must be read before the entry is changed.
        Purse.ChargeGold(visit, Prices.UnfitPart(visit.Rows.Globals, part.Rarity, CountFitted(visit, truck, part), visit.Economy.TierOf(truck)));
        // An entry that falls to 0 is dropped, so the list holds only parts that are really in the
        // truck.
        if (--place.Count == 0)
            truck.Items.Remove(place);
        Purse.AddPart(visit.Profile, itemId, 1);
        return visit.Profile;
    }

    /// <summary>
    /// Counts the parts that share component and rarity, whatever their ItemId, because places and
    /// prices go by that pair.
    /// </summary>
    static int CountFitted(Visit visit, TruckServerData truck, ItemConfigServerData part) =>
        visit.Rows.SetupOf(truck).ItemStatus[(part.Component, part.Rarity)].Count;
}
