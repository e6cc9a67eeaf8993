using Drayline.Config;
using Drayline.Core;
using Drayline.Core.Events;
using Drayline.Profiles;
using Drayline.UI;
using Velmora.Engine;
using Velmora.Engine.Device.StandIns;
using Velmora.Engine.Hosts;

namespace Drayline.Bench.Menus;

/// <summary>Ways through the screens. Each begins and ends on the home screen.</summary>
static class GarageWalks
{
    public const string Home = "MainWindow/_buttonRace";

    const string Yes = "CharacterQuestionWindow/_buttonConfirm", Collect = "CharacterChestCollectWindow/_buttonCollect";
    const string Engine = "UpgradesWindow/_stages/ENGINE/", Turbo = "UpgradesWindow/_stages/TURBO/";

    public static readonly (string Name, Func<TimedHand, Task> Walk)[] All =
    [
        ("upgrades", Upgrades), ("fuel", Fuel), ("rewards", Rewards), ("store", Store), ("garage", Garage),
    ];

    static async Task Upgrades(TimedHand hand)
    {
        await hand.Click("upgrades", "MainWindow/_buttonUpgrades", "UpgradesWindow/_types/TURBO");
        await hand.Click("another component", "UpgradesWindow/_types/TURBO", Turbo + "_buttonBuyForCash");
        await hand.Click("order an upgrade", Turbo + "_buttonBuyForCash", "SpecialDeliveryWindow/cancel");
        await hand.Click("let it come", "SpecialDeliveryWindow/cancel", Turbo + "_buttonDelivery");
        await hand.Click("back to the engine", "UpgradesWindow/_types/ENGINE", Engine + "_buttonBuyForGold");
        await hand.Click("buy an upgrade", Engine + "_buttonBuyForGold", Engine + "_uncommon/_button");
        await hand.Click("part setup", Engine + "_uncommon/_button", "PartSetupWindow/_doImport");
        await hand.Click("fit the part", "PartSetupWindow/_doImport", Engine + "_uncommon/_button");
        await hand.Click("part setup to remove", Engine + "_uncommon/_button", "PartSetupWindow/_doRemove");
        await hand.Back("close the part setup", "TopPanel/_buttonBack");
        await hand.Back("home from the upgrades", Home);
        Managers.Deliveries.ComponentsDeliveries.Values.Single().WatchAd();
        ((TestVideo)Platform.RewardedVideo).End(isRewarded: true);
        await hand.Until("UpgradesArrivedWindow/_cancel");
        await hand.Look("an upgrade has arrived");
        await hand.Click("not now", "UpgradesArrivedWindow/_cancel", Home);
    }

    static async Task Fuel(TimedHand hand)
    {
        await hand.Click("fuel", "TopPanel/_buttonGetMoreFuel", "NotEnoughFuelWindow/_buttonRefuelForGold");
        await hand.Click("fill the tank", "NotEnoughFuelWindow/_buttonRefuelForGold", Yes);
        await hand.Click("pay the fuel", Yes, Collect);
        await hand.Click("take the fuel", Collect, Home);
    }

    static async Task Rewards(TimedHand hand)
    {
        var parts = ConfigManager.AdditionalConfig.Items.DistinctBy(static part => part.Rarity).Select(static part => part.ItemId);
        var contents = new ChestContains { Silver = 2500, Gold = 25, Exp = 40, Items = [.. parts] };
        var opening = new RankChestOpener(Managers.Windows).Open(contents, false, false, true, true);
        await hand.Look("a rank is done", 0.7);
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
        const string window = "TrucksStoreWindow/", cash = window + "_buttonBuyForCash";
        await hand.Click("store", "MainWindow/_buttonTrucksStore", cash, TimedHand.ForScene);
        var trucks = Managers.Player.TrucksStoreModel.Trucks[CarTierEnum.TIER_2];
        await hand.Click("another truck", window + trucks[1].Name, cash);
        await hand.Click("order it", cash, Yes);
        await hand.Click("pay the truck", Yes, "SpecialDeliveryWindow/deliver");
        await hand.Click("let the truck come", "SpecialDeliveryWindow/cancel", window + "_buttonDelivery");
        await hand.Click("a dear truck", window + trucks[2].Name, cash);
        await hand.Click("too little cash", cash, "CharacterMessageWindow/_buttonConfirm");
        await hand.Back("understood", cash);
        await hand.Click("the truck on its way", window + trucks[1].Name, window + "_buttonDelivery");
        await hand.Click("hurry it", window + "_buttonDelivery", "SpecialDeliveryWindow/deliver");
        await hand.Click("have it now", "SpecialDeliveryWindow/deliver", Yes);
        await hand.Click("home with the truck", Yes, "NewCarPreviewWindow/_interactionRect", TimedHand.ForScene);
        await hand.Look("the door opens", 2);
        await hand.Look("it drives in", 3);
        await hand.Look("it is there", 3);
        await hand.Back("skip the rest", Home);
    }

    static async Task Garage(TimedHand hand)
    {
        await hand.Click("all trucks", "MainWindow/_buttonGarageCollection", "GarageCollectionWindow/_selectButton");
        await hand.Back("home from the trucks", Home);
        await hand.Measure("close to the truck", MenuEventHelper.ShowTruckInspection, "TopPanel/_buttonBack");
        await hand.Back("home again", Home);
    }
}
