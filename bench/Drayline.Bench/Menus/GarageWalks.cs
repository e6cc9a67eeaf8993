/*
 * Walks through upgrades, fuel, rewards, the store and the garage, with purchases that really
 * change the player's profile. The walks share that one player, so what one of them spends or buys
 * is there for the next; Store and Arrival therefore set their currency before they buy. Orders
 * that would take time are brought to their end by WatchVideoFor. Home is the button by which the
 * other walks, too, recognize the home screen.
 */
using Drayline.Config;
using Drayline.Core;
using Drayline.Core.Events;
using Drayline.Economy;
using Drayline.MVVM.Models;
using Drayline.Profiles;
using Drayline.Server;
using Drayline.Store.Deliveries;
using Drayline.UI;
using Drayline.UI.Windows;
using Velmora.Engine;
using Velmora.Engine.Device.StandIns;
using Velmora.Engine.Hosts;

namespace Drayline.Bench.Menus;

/// <summary>Ways through the screens. Each begins and ends on the home screen.</summary>
static class GarageWalks
{
    public const string Home = "MainWindow/_buttonRace";

    const string Yes = "CharacterQuestionWindow/_buttonConfirm", Collect = "CharacterChestCollectWindow/_buttonCollect";
    const string Showroom = "TrucksStoreWindow/";
    const string Engine = "UpgradesWindow/_stages/ENGINE/", Turbo = "UpgradesWindow/_stages/TURBO/", Tyres = "UpgradesWindow/_stages/TYRES/";

    public static readonly (string Name, Func<TimedHand, Task> Walk)[] All =
    [
        ("upgrades", Upgrades), ("fuel", Fuel), ("rewards", Rewards), ("store", Store), ("garage", Garage), ("arrival", Arrival),
    ];

    static async Task Upgrades(TimedHand hand)
    {
        await hand.Click("upgrades", "MainWindow/_buttonUpgrades", "UpgradesWindow/_types/TURBO");
        await hand.Click("another component", "UpgradesWindow/_types/TURBO", Turbo + "_buttonBuyForCash");
        await BuyWhatComesAtOnce(hand, Managers.Player.SelectedCarModel.CurrentValue!.Components[CarComponentTypeEnum.TURBO]);
        await hand.Click("order an upgrade", Turbo + "_buttonBuyForCash", "SpecialDeliveryWindow/_cancel");
        // Cancel only declines to hurry the order. It stays on its way through the next steps,
        // until the end of this walk lets it arrive.
        await hand.Click("let it come", "SpecialDeliveryWindow/_cancel", Turbo + "_buttonDelivery");
        await hand.Click("back to the engine", "UpgradesWindow/_types/ENGINE", Engine + "_buttonBuyForGold");
        await hand.Click("buy an upgrade", Engine + "_buttonBuyForGold", Engine + "_uncommon/_button");
        await hand.Click("part setup", Engine + "_uncommon/_button", "PartSetupWindow/_doImport");
        await hand.Click("fit the part", "PartSetupWindow/_doImport", Engine + "_uncommon/_button");
        await hand.Click("part setup to remove", Engine + "_uncommon/_button", "PartSetupWindow/_doRemove");
        await hand.Back("close the part setup", "TopPanel/_buttonBack");
        await hand.Click("the tyres", "UpgradesWindow/_types/TYRES", Tyres + "_buttonBuyForGold");
        await hand.Click("buy another one", Tyres + "_buttonBuyForGold", Tyres + "_uncommon/_button");
        // Prepare adds parts for the engine only, so here the window is left by its close button
        // and not by fitting something.
        await hand.Click("no part for it", Tyres + "_uncommon/_button", "PartSetupWindow/_close");
        await hand.Back("leave it", Tyres + "_epic/_button");
        await hand.Click("a locked place", Tyres + "_epic/_button", "TopPanel/_buttonBack");
        await hand.Click("home from the upgrades", "TopPanel/_buttonBack", Home);
        // Single throws unless exactly one component is on its way, so another order left open in
        // this walk would break it.
        WatchVideoFor(Managers.Deliveries.ComponentsDeliveries.Values.Single());
        await hand.Until("UpgradesArrivedWindow/_cancel");
        await hand.Look("an upgrade has arrived");
        await hand.Click("not now", "UpgradesArrivedWindow/_cancel", Home);
    }

    /// <summary>Only the levels beyond these open the delivery's window.</summary>
    static async Task BuyWhatComesAtOnce(TimedHand hand, CarComponentModel component)
    {
        var rules = ConfigManager.AdditionalConfig;
        // Seconds(level) is the delivery time of the step from that level to the next. If the free
        // time were 60 and the steps took 0, 30 and 90 seconds, two levels would be bought and the
        // third left for the order.
        for (var level = component.BoughtLevel.Value; Seconds(level) < rules.Globals.DeliveryFreeTime; level++)
        {
            await hand.Click($"an upgrade to level {level + 1}", Turbo + "_buttonBuyForCash", Turbo + "_buttonBuyForCash");
            // The button pressed and the button awaited are the same, so the click alone does not
            // prove the purchase. Without this wait the next round could press before the level
            // has risen.
            await hand.Until(() => component.BoughtLevel.Value > level, "The upgrade");
        }

        int Seconds(int level) => Prices.UpgradeDeliverySeconds(rules.TrucksTimers, component.Tier, level);
    }

    static async Task Fuel(TimedHand hand)
    {
        // A full tank would leave nothing to buy; Prepare has set the fuel to 4 beforehand.
        await hand.Click("fuel", "TopPanel/_buttonGetMoreFuel", "NotEnoughFuelWindow/_buttonRefuelForGold");
        await hand.Click("fill the tank", "NotEnoughFuelWindow/_buttonRefuelForGold", Yes);
        await hand.Click("pay the fuel", Yes, Collect);
        await hand.Click("take the fuel", Collect, Home);
    }

    static async Task Rewards(TimedHand hand)
    {
        // Takes the first part of each rarity, so the chest holds one of each kind.
        var parts = ConfigManager.AdditionalConfig.Items.DistinctBy(static part => part.Rarity).Select(static part => part.ItemId);
        var contents = new ChestContains { Silver = 2500, Gold = 25, Exp = 40, Items = [.. parts] };
        // Not awaited yet, because the opening can only finish once the steps below have taken the
        // rewards. The await at the end makes sure that it has ended and lets its errors show.
        var opening = new RankChestOpener(Managers.Windows).Open(contents, false, false, true, true);
        await hand.Look("a rank is done", 0.7);
        // The rank and the cards come by themselves, so the walk looks for their windows and
        // presses nothing until the last button is there.
        await hand.Until(static () => ScreenReader.Find("CharacterNewRankWindow") is not null, "The new rank");
        await hand.Look("the new rank", 0.6);
        await hand.Until(static () => ScreenReader.Find("CharacterChestCollectWindow") is not null, "The first card");
        await hand.Look("a part's card");
        await hand.Until(Collect);
        await hand.Look("the last card");
        await hand.Click("take the rewards", Collect, Home);
        await opening;
    }

    static async Task Store(TimedHand hand)
    {
        const string cash = Showroom + "_buttonBuyForCash";
        // For one truck and no more, whatever the walks before have brought.
        var trucks = Managers.Player.TrucksStoreModel.Trucks[CarTierEnum.TIER_2];
        // Paying for trucks[1] is meant to use up the silver, so that trucks[2] later leads to the
        // shop for cash. The gold is for hurrying the delivery. The tier needs at least three
        // trucks.
        await Backend.AdminProfileModifyCurrency(silver: trucks[1].Config.Silver, gold: 400);
        await hand.Click("store", "MainWindow/_buttonTrucksStore", cash, TimedHand.ForScene);
        await hand.Click("another truck", Showroom + trucks[1].Name, cash);
        await hand.Click("order it", cash, Yes);
        await hand.Click("pay the truck", Yes, "SpecialDeliveryWindow/_deliver");
        // Declined here, so that the truck is still on its way when the walk comes back to hurry
        // it.
        await hand.Click("let the truck come", "SpecialDeliveryWindow/_cancel", Showroom + "_buttonDelivery");
        await hand.Click("a dear truck", Showroom + trucks[2].Name, cash);
        await hand.Click("too little cash", cash, "ShopWindow/PocketOfCash/_button");
        await hand.Back("back to the store", cash);
        await hand.Click("the truck on its way", Showroom + trucks[1].Name, Showroom + "_buttonDelivery");
        await hand.Click("hurry it", Showroom + "_buttonDelivery", "SpecialDeliveryWindow/_deliver");
        await hand.Click("have it now", "SpecialDeliveryWindow/_deliver", Yes);
        await hand.Click("home with the truck", Yes, "NewCarPreviewWindow/_interactionRect", TimedHand.ForScene);
        await hand.Look("the door opens", 2);
        await hand.Look("it drives in", 3);
        await hand.Look("it is there", 3);
        // It may have come to rest by itself, and Esc would then leave the game.
        if (!TimedHand.CanPress(Home))
            await hand.Back("skip the rest", Home);
    }

    /// <summary>Trucks that no money buys, and one that comes while the player is at home.</summary>
    static async Task Arrival(TimedHand hand)
    {
        var trucks = Managers.Player.TrucksStoreModel.Trucks[CarTierEnum.TIER_1];
        await Backend.AdminProfileModifyCurrency(silver: 5000, gold: 100);
        // Set before the store opens, so that it opens at this truck. A high stakes truck is won
        // and not bought, hence the race button that is awaited.
        TrucksStoreWindow.TruckToSelect = trucks.First(static truck => truck.Config.IsHighStakesTruck);
        await hand.Click("a prize in the store", "MainWindow/_buttonTrucksStore", Showroom + "_buttonHighStakesRace", TimedHand.ForScene);
        // The last truck in the list that silver can buy; the 5000 given above must cover its
        // price.
        var offer = trucks.Last(static truck => truck.CanBuyForSilver);
        await hand.Click("a truck for cash", Showroom + offer.Name, Showroom + "_buttonBuyForCash");
        await hand.Click("order this one", Showroom + "_buttonBuyForCash", Yes);
        await hand.Click("pay this one", Yes, "SpecialDeliveryWindow/_cancel");
        // Two steps back, first from the delivery's window and then from the store, leave the
        // order running, so it can arrive while the player is at home.
        await hand.Back("do not hurry it", "TopPanel/_buttonBack");
        await hand.Back("home from the store", Home, TimedHand.ForScene);
        WatchVideoFor(offer.Delivery.Value!);
        await hand.Until(static () => ScreenReader.Find("CharacterTruckBoxOpenWindow") is not null, "The delivery");
        await hand.Look("a truck has arrived", 0.5);
        await hand.Until(Collect);
        await hand.Look("its card");
        await hand.Click("take the truck", Collect, "NewCarPreviewWindow/_interactionRect", TimedHand.ForScene);
        await hand.Back("do not watch it", Home);
    }

    /// <summary>
    /// Cuts a delivery short as if the player had watched a video to its end. End must follow
    /// WatchAd, since it finishes the video started there. The cast needs a platform whose rewarded
    /// video is a TestVideo, and the pause stays at zero afterwards.
    /// </summary>
    static void WatchVideoFor(Delivery delivery)
    {
        var video = (TestVideo)Platform.RewardedVideo;
        video.Pause = TimeSpan.Zero;
        delivery.WatchAd();
        video.End(isRewarded: true);
    }

    static async Task Garage(TimedHand hand)
    {
        await hand.Click("all trucks", "MainWindow/_buttonGarageCollection", "GarageCollectionWindow/_selectButton");
        await hand.Back("home from the trucks", Home);
        // In a full run the upgrades have been opened before, so this times a repeated visit.
        await hand.Click("upgrades once more", "MainWindow/_buttonUpgrades", "UpgradesWindow/_types/TURBO");
        await hand.Back("and home", Home);
        await hand.Measure("close to the truck", MenuEventHelper.ShowTruckInspection, "TopPanel/_buttonBack");
        await hand.Back("home again", Home);
    }
}
