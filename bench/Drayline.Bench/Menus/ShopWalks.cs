/*
 * Leads a TimedHand through the shop, the inventory and the safe in one walk, and through a set of
 * sample offers in another. Most steps press a control and wait for the next one to become
 * pressable. Windows without a button on the way are opened by a call handed to Measure, so they
 * are timed like a click. Sample offers have to be made before the steps that look for them by
 * name.
 */
using Drayline.Core;
using Drayline.Core.Events;
using Drayline.Debugging;
using Velmora.Engine.Hosts;

namespace Drayline.Bench.Menus;

/// <summary>Ways through the shop. Each begins and ends on the home screen.</summary>
static class ShopWalks
{
    /// <summary>
    /// Shop ends in a slash because control names are appended to it: Shop + "tabGold" is
    /// "ShopWindow/tabGold".
    /// </summary>
    const string Shop = "ShopWindow/", Take = "PaymentSheetWindow/_buttonTake", Collect = "CharacterChestCollectWindow/_buttonCollect";

    public static readonly (string Name, Func<TimedHand, Task> Walk)[] All = [("shop", Chests), ("offers", Offers)];

    static async Task Chests(TimedHand hand)
    {
        await hand.Click("shop", "MainWindow/_buttonChests", Shop + "_chestSilver/_loyaltyDetailsButton");
        await hand.Click("loyalty trucks", Shop + "_chestSilver/_loyaltyDetailsButton", "LoyaltyRewardDetailsWindow/_actionView");
        await hand.Back("back to the chests", Shop + "_buttonOpenForFree");
        // With an infinite aim the wait for the collect button cannot make this click late. It
        // still counts as late if nothing changes on the screen within 0.1 seconds, and it still
        // fails after 30.
        await hand.Click("free chest", Shop + "_buttonOpenForFree", Collect, aim: double.PositiveInfinity);
        await hand.Click("take its parts", Collect, Shop + "tabGold");
        await hand.Click("packs of gold", Shop + "tabGold", Shop + "PocketOfGold/_button");
        await hand.Click("a pack", Shop + "PocketOfGold/_button", Take);
        await hand.Click("take the pack", Take, Collect, aim: double.PositiveInfinity);
        await hand.Click("take its gold", Collect, Shop + "tabCash");
        await hand.Click("packs of cash", Shop + "tabCash", Shop + "PocketOfCash/_button");
        await hand.Back("home from the shop", GarageWalks.Home);
        await hand.Click("inventory", "MainWindow/_buttonInventory", "InventoryWindow/fairhaul/_toggle");
        await hand.Click("another maker", "InventoryWindow/norvane/_toggle", "InventoryWindow/_buttonChests");
        await hand.Back("home from the inventory", GarageWalks.Home);
        await hand.Click("safe", "MainWindow/_buttonGoldSafe", "OpenSafeWindow/_buttonClose");
        await hand.Back("home from the safe", GarageWalks.Home);
        // The call is started and not awaited; the time runs until the window's close button can
        // be pressed.
        await hand.Measure("not enough gold", static () => Managers.Store.ShowNotEnoughWindowAsync(forGold: true, 75).RunLogged(), "NotEnoughGoldWindow/_closeButton");
        await hand.Back("do without it", GarageWalks.Home);
    }

    static async Task Offers(TimedHand hand)
    {
        // The order matters to the carousel steps below: the shop is expected to open on anvil,
        // the second name, then turn to needle and from there round to warhead, the first.
        await hand.Measure("three offers", static () => SampleOffers.Make("warhead", "anvil", "needle"), "TripleFiveWindow/_buttonClose");
        await hand.Measure("see them in the shop", MenuEventHelper.ShowShopOffersTab, Shop + "anvil/_button");
        await hand.Look("the first offer", 2);
        await hand.Click("the carousel turns", Shop + "_arrowRight", Shop + "needle/_button");
        await hand.Click("and turns again", Shop + "_arrowRight", Shop + "warhead/_button");
        await hand.Back("home from the offers", GarageWalks.Home);
        SampleOffers.BeginVisit();
        // The visit begun above is not timed. Click first waits, for up to 30 seconds, until the
        // banner's close button can be pressed, and only then starts its watch.
        await hand.Click("close the banner", "TripleFiveWindow/_buttonClose", GarageWalks.Home);
        // The walk ends only once no waiting window is found, so that it does not lie over
        // whatever is done next.
        await hand.Until(static () => ScreenReader.Find("ServerWaitingWindow") is null, "The report");
    }
}
