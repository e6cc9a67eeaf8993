/*
 * Plays garage and store purchases through simulated clicks, keys and wheel turns, then compares
 * the player's models and the money shown with what should have been paid. xUnit builds a new
 * instance for each test case, so each case starts from its own stage and reads its starting
 * balances before anything is spent. Calls that bypass the windows, such as those to Backend or
 * Managers.Store, set up a situation or try a purchase directly. Game time only moves when a test
 * asks for it, so waits for windows and deliveries are explicit steps.
 */
using Drayline.Config;
using Drayline.Core;
using Drayline.Core.Events;
using Drayline.Core.States;
using Drayline.MVVM.Models;
using Drayline.MVVM.Models.TrucksStore;
using Drayline.Server;
using Drayline.UI;
using Velmora.Engine.Hosts;
using Velmora.Engine.Input;

namespace Drayline.Game.Tests.Garage;

/// <summary>Purchases that wait, that fail, and that are made with the keys.</summary>
public sealed class PurchaseTests : IDisposable
{
    /// <summary>
    /// Yes and No belong to one question window that serves several questions, so what they answer
    /// depends on the click before them.
    /// </summary>
    const string Store = "TrucksStoreWindow/", Yes = "CharacterQuestionWindow/_buttonConfirm", No = "CharacterQuestionWindow/_buttonCancel";

    /// <summary>
    /// Must stay above the two balances: field initializers run in textual order, and those read
    /// the player that this stage sets up.
    /// </summary>
    readonly GarageStage stage = GarageStage.AtHome();
    readonly int cash = Managers.Player.Silver.Value, gold = Managers.Player.Gold.Value;

    public void Dispose() => stage.Dispose();

    HeadlessHost Game => stage.Game;
    /// <summary>
    /// Looked up on each use, so it follows the selection. A test that needs the earlier truck has
    /// to keep it in a variable first.
    /// </summary>
    static CarModel Truck => Managers.Player.SelectedCarModel.CurrentValue!;
    /// <summary>
    /// Filters anew on each call, so an index such as Offers[0] means the same truck only while the
    /// CanBuyForSilver flags stay as they are.
    /// </summary>
    static List<StoreTruck> Offers => Managers.Player.TrucksStoreModel.Trucks[CarTierEnum.TIER_1].FindAll(static truck => truck.CanBuyForSilver);

    [Fact]
    public void TheTopBarShowsALargeSumToTheLastCoin()
    {
        // Both sums are odd and above 2^24 = 16,777,216, where a float only holds even numbers.
        // 16,777,217 would turn into 16,777,216 on the way through a float, so the comparison
        // notices any such rounding.
        Game.Await(Backend.AdminProfileModifyCurrency(silver: 22_333_933, gold: 16_777_217));

        stage.AssertMoney(22_333_933, 16_777_217);
    }

    /// <summary>
    /// Only the first row expects the selection to change. The second truck is the weaker one, and
    /// the third belongs to another tier.
    /// </summary>
    [Theory]
    [InlineData("T1_Kesterwood_K20", true)]
    [InlineData("T1_Stannard_A_line", false)]
    [InlineData("T2_Fairhaul_D12", false)]
    public void AnOrderedTruckIsPresentedAtHomeAndTakenWhenItIsTheBetterOneForTheNextRaces(string ordered, bool isTaken)
    {
        var (before, offer) = (Truck, Managers.Player.TrucksStoreModel.Trucks.Values.SelectMany(static tier => tier).Single(truck => truck.Config.ConfigKey == ordered));
        stage.OpenStore(offer);
        stage.Click(Store + "_buttonBuyForCash");
        stage.Click(Yes);
        stage.Click("SpecialDeliveryWindow/_deliver");
        // The deliver button asks a question first. No keeps the order on its way, while Yes would
        // have the truck at once for gold.
        stage.Click(No);
        stage.Click("TopPanel/_buttonBack");
        stage.Click("MainWindow/_buttonGarageCollection");
        // The press that follows aims at a screen position worked out once, so the panel must have
        // stopped moving by then.
        stage.Settle();
        // A click on its card only marks it.
        Game.PressAt(ScreenReader.PlaceOf(Game.Find("GarageCollectionWindow/_panelDelivery")));
        Game.Release();
        stage.Click("GarageCollectionWindow/_buttonDeliverTruck");
        stage.Click("SpecialDeliveryWindow/_deliver");
        stage.Click(No);
        stage.Click("TopPanel/_buttonBack");
        stage.Settle();
        // Compares the object itself, which shows that ordering and looking at the delivery left
        // the selection alone.
        Assert.Same(before, Truck);

        // A video takes off more than the whole way.
        offer.Delivery.Value!.WatchAd();
        Game.Run(0.5);
        Game.Click("TestVideo/toTheEnd");
        stage.Click("CharacterChestCollectWindow/_buttonCollect");
        stage.SkipNewTrucks();
        Assert.Equal(isTaken ? ordered : before.ConfigKey, Truck.ConfigKey);
        // Only the silver price is gone. Gold is unchanged because the rest of the way was covered
        // by the video.
        stage.AssertMoney(cash - offer.Silver, gold);
    }

    [Fact]
    public void ATruckThatThePlayerPaysToHaveNowIsTakenAlsoWhenItIsTheWeakerOne()
    {
        var offer = Offers.Find(static truck => truck.Config.ConfigKey == "T1_Stannard_A_line")!;
        stage.OpenStore(offer);
        stage.Click(Store + "_buttonBuyForCash");
        stage.Click(Yes);
        stage.Click("SpecialDeliveryWindow/_deliver");
        stage.Click(Yes);
        stage.SkipNewTrucks();

        Assert.Equal(offer.Config.ConfigKey, Truck.ConfigKey);
        // Checks only that haste cost some gold, without fixing the amount.
        Assert.True(Managers.Player.Gold.Value < gold);
    }

    [Fact]
    public void AnOrderedTruckDoesNotWaitForTheReaderOfAHint()
    {
        // Makes the hint due again, since the test needs it open while the delivery runs out.
        PlayerPreferencesSingleton.Instance.ShownDeliveryForGoldTutorial.Value = false;
        stage.OpenStore(Offers[0]);
        stage.Click(Store + "_buttonBuyForCash");
        stage.Click(Yes);
        Game.Until(() => Game.Shows("TutorialWindow"), atMost: 5);

        // The last minutes are free, so nothing is left to be said of videos.
        var minutes = Offers[0].Delivery.Value!.DeliveryTimer.CurrentValue.TotalSeconds;
        // One long frame leaves about 100 seconds on the timer: with 600 left it advances by 500.
        // That reaches the free stretch without ending the delivery, and the frame of 100 further
        // down then uses up the rest.
        Game.Frame(dt: minutes - 100);
        Game.Until(() => !Game.Shows("TutorialWindow"), atMost: 1);
        Assert.Equal("Free", Game.Find("SpecialDeliveryWindow/_deliver").Get<UIButton>()!.Text);
        Game.Frame(dt: 100);
        stage.SkipNewTrucks();
        Assert.Empty(Managers.Deliveries.TruckDeliveries);
    }

    [Fact]
    public void WhoCannotPayIsLedToThePacksAndBack()
    {
        var offer = Offers[0];
        // Twelve short of the price, so the cash button has to lead to the shop instead of to a
        // question.
        Game.Await(Backend.AdminProfileModifyCurrency(silver: offer.Silver - 12, gold: gold));
        stage.OpenStore(offer);
        stage.Click(Store + "_buttonBuyForCash");
        Game.Run(0.5);
        Assert.Equal("Not enough cash", stage.Text("ShopWindow/_alertLabel"));
        stage.Click("TopPanel/_buttonBack");

        // Neither that nor a "no" keeps the top bar from following the money.
        stage.Click(Store + "_buttonBuyForGold");
        // Declining must leave no purchase open, or the amounts set next might not reach the top
        // bar.
        stage.Click(No);
        Game.Await(Backend.AdminProfileModifyCurrency(silver: 77, gold: 7));
        stage.AssertMoney(77, 7);
    }

    [Fact]
    public void APurchaseThatIsMadeWhileTheUpgradesAreLeftFailsInsteadOfWaitingForEver()
    {
        stage.Click("MainWindow/_buttonUpgrades");
        stage.Settle();
        // Deliberately not awaited here: the purchase must still be pending when the next line
        // leaves the upgrades. Awaiting it afterwards shows that it ends with Fail.
        var overtaken = Managers.Store.BuyUpgrade(Truck, CarComponentTypeEnum.ENGINE);
        MenuEventHelper.ShowHomeMenu();
        Assert.Equal(StoreManagerStatus.Fail, Game.Await(overtaken));
        // The same purchase started from the home menu fails as well, and the balances below show
        // that neither attempt was charged.
        Assert.Equal(StoreManagerStatus.Fail, Game.Await(Managers.Store.BuyUpgrade(Truck, CarComponentTypeEnum.ENGINE)));
        stage.AssertMoney(cash, gold);
    }

    [Fact]
    public void AComponentCanBeBoughtUpToItsLastStageAndNoFurther()
    {
        // Has to be announced before the error is logged, which a purchase beyond the last stage
        // brings about.
        ErrorLog.Expect("is not for sale");
        const string panel = "UpgradesWindow/_stages/BODY/";
        var body = Truck.Components[CarComponentTypeEnum.BODY];
        var prices = body.TruckUpgradeStoreConfigServerData!.Gold;
        // One gold more than all stages together. With prices of 10, 20 and 30 the player gets 61
        // and must end with 1, so a stage charged twice or left out would show.
        Game.Await(Backend.AdminProfileModifyCurrency(silver: cash, gold: prices.Sum() + 1));
        stage.Click("MainWindow/_buttonUpgrades");
        stage.Click("UpgradesWindow/_types/BODY");
        for (var level = 1; level <= prices.Count; level++)
            stage.Click(panel + "_buttonBuyForGold");
        stage.Settle();

        Assert.Equal(prices.Count, body.BoughtLevel.Value);
        Assert.Equal(
            (true, false, false),
            (Game.Shows(panel + "_maximum"), Game.Shows(panel + "_buttonBuyForGold"), Game.Shows(panel + "_buttonBuyForCash")));
        // With both buttons hidden, this asks the store manager directly and so tests its own
        // refusal, not just the window's.
        Assert.Equal(StoreManagerStatus.Fail, Game.Await(Managers.Store.BuyUpgrade(Truck, CarComponentTypeEnum.BODY)));
        stage.AssertMoney(cash, 1);
    }

    [Fact]
    public void WhoNeedsATruckForTierTwoIsAdvisedAgainstUpgradesOnceAndStillSeesWhichCanBePaid()
    {
        const string buy = "UpgradesWindow/_stages/BODY/_buttonBuyForGold";
        // Completes the first tier in the model without driving its races. This must precede the
        // visit to the upgrades, where the advice depends on it.
        foreach (var race in Managers.Player.Tiers[0].CareerLevels)
            race.IsCompleted.Value = true;
        Assert.Equal(Truck.Components.Count, Game.Find("MainWindow/_buttonUpgrades").Get<UIMainMenuUpgradeButton>()!.NotificationCounter.Count);

        // Read before buying, because the price belongs to the next level and may differ once the
        // level has risen.
        var price = Truck.Components[CarComponentTypeEnum.BODY].Gold;
        stage.Click("MainWindow/_buttonUpgrades");
        stage.Click("UpgradesWindow/_types/BODY");
        Assert.True(Game.Shows("UpgradesWindow/_types/BODY/_canUpgrade"));
        stage.Click(buy);
        stage.Click("CharacterMessageWindow/_buttonConfirm");
        // The first click only brought the advice, and confirming it bought nothing. The second
        // click on the same button goes straight through.
        stage.AssertMoney(cash, gold);
        stage.Click(buy);
        stage.AssertMoney(cash, gold - price);
    }

    /// <summary>The first two levels come at once, the third is then on its way.</summary>
    CarComponentModel OrderBody()
    {
        stage.Click("MainWindow/_buttonUpgrades");
        stage.Click("UpgradesWindow/_types/BODY");
        for (var level = 1; level <= 3; level++)
            stage.Click("UpgradesWindow/_stages/BODY/_buttonBuyForCash");
        // Closes the window but keeps the order, so callers get a component at level 2 whose
        // Delivery is still running.
        stage.Click("SpecialDeliveryWindow/_cancel");
        return Truck.Components[CarComponentTypeEnum.BODY];
    }

    [Fact]
    public void AnUpgradeIsNoLongerOnTheRoadWhenItHasArrivedAndIsTakenByAClick()
    {
        const string sign = "UpgradesWindow/_types/BODY/_onItsWay";
        var body = OrderBody();
        // Selecting another component keeps the arrival from being taken at once. That leaves a
        // moment in which the part has arrived but the level is still 2.
        stage.Click("UpgradesWindow/_types/ENGINE");
        Assert.True(Game.Shows(sign));

        Game.Until(() => body.Delivery.Value!.HasArrived, atMost: 200);
        Assert.Equal((false, 2), (Game.Shows(sign), body.BoughtLevel.Value));

        stage.Click("UpgradesWindow/_types/BODY");
        Game.Until(() => body.BoughtLevel.Value == 3, atMost: 5);
    }

    /// <summary>
    /// One row covers the upgrades with a window of their own, the other leaves them for the shop.
    /// In both, the third level must be taken after the return.
    /// </summary>
    [Theory]
    [InlineData("UpgradesWindow/_stages/BODY/_uncommon/_button", "PartSetupWindow/_close")]
    [InlineData("TopPanel/_buttonShop", "TopPanel/_buttonBack")]
    public void AnUpgradeThatArrivesWhileAnotherWindowIsOpenIsTakenAfterwards(string open, string close)
    {
        var body = OrderBody();
        stage.Click(open);
        stage.Settle();
        Game.Until(() => body.Delivery.Value!.HasArrived, atMost: 200);
        stage.Click(close);
        Game.Until(() => body.BoughtLevel.Value == 3, atMost: 5);
    }

    [Fact]
    public void AnUpgradeThatBringsLessThanAPointDoesNotSayThatItBringsNothing()
    {
        var fast = ConfigManager.StoreTrucks.First(static row => row.ConfigKey == "T5_Macklin_M71");
        // Exactly the price of the truck, so the purchase at the backend empties the account.
        Game.Await(Backend.AdminProfileModifyCurrency(silver: 0, gold: fast.Gold));
        Managers.Player.AddCar(Game.Await(Backend.ProfileTruckBuy(fast.ShopId, forGold: true)).Contains!.Trucks[0], selectCar: true);
        // Raises the levels in the model only, to reach the point where the next NITROUS stage
        // counts as 0 points. The assertion below guards this precondition.
        foreach (var component in Truck.Components.Values)
            component.SetBoughtLevel(4);
        Assert.Equal(0, Truck.CountPointsOfNextLevel(CarComponentTypeEnum.NITROUS));

        stage.Click("MainWindow/_buttonUpgrades");
        stage.Click("UpgradesWindow/_types/NITROUS");
        stage.Settle();

        // Shows that gains are displayed at all, so the missing one at NITROUS is due to its zero.
        Assert.True(Game.Shows("UpgradesWindow/_types/ENGINE/_gain"));
        Assert.False(Game.Shows("UpgradesWindow/_types/NITROUS/_gain"));
        Assert.False(Game.Shows("UpgradesWindow/_performanceBonus"));
    }

    [Fact]
    public void TheArrowsAndTheWheelChooseAComponentAndReturnBuysIt()
    {
        stage.Click("MainWindow/_buttonUpgrades");
        stage.Click("UpgradesWindow/_types/ENGINE");
        stage.Settle();
        // Fixes the order in which the keys move. ENGINE is at index 0, two steps right reach
        // index 2, and one turn of the wheel goes back to index 1.
        CarComponentTypeEnum[] components = [.. Truck.Components.Keys];
        Game.Key(Key.Right);
        Game.Key(Key.Right);
        Assert.Equal(components[2], DraylineBlackboard.SelectedCarComponent);
        stage.Settle();
        Game.Scroll(ScreenReader.PlaceOf(Game.Find("UpgradesWindow/_stages")), 1);
        stage.Settle();
        Assert.Equal(components[1], DraylineBlackboard.SelectedCarComponent);

        var component = Truck.Components[components[1]];
        var price = component.Gold;
        var wanted = Game.Find($"UpgradesWindow/_stages/{components[1]}/_buttonBuyForGold").Get<UIButton>()!;
        // The first Return only moves the focus to the prices, and Left goes over to the gold
        // button. Only the second Return buys.
        Game.Key(Key.Return);
        Game.Key(Key.Left);
        Assert.True(wanted.HasFocus);
        Game.Key(Key.Return);
        Game.Until(() => component.BoughtLevel.Value == 1);
        stage.AssertMoney(cash, gold - price);

        // What comes at once leaves the keyboard at the price of the next level.
        Game.Key(Key.Right);
        // Right has moved from gold to cash, so this buys level 2 with cash, and the focus is
        // expected to stay there.
        Game.Key(Key.Return);
        Game.Until(() => component.BoughtLevel.Value == 2);
        stage.Settle();
        Assert.True(Game.Find($"UpgradesWindow/_stages/{components[1]}/_buttonBuyForCash").Get<UIButton>()!.HasFocus);
    }

    [Fact]
    public void OfTrucksThatAreLeafedThroughTheLastOneIsShownAndSold()
    {
        var all = Managers.Player.TrucksStoreModel.Trucks[CarTierEnum.TIER_1];
        stage.OpenStore(all[0]);
        // Three presses without waiting in between, from index 0 to index 3. Trucks passed on the
        // way must not remain in the label or in the scene.
        for (var step = 0; step < 3; step++)
            Game.Key(Key.Down);
        stage.Settle();
        Assert.Equal(all[3].Name, stage.Text(Store + "_truckName"));
        Assert.Equal(all[3].Config.PrefabName, StoreSceneController.Instance!.Object.GetBelow<StoreCarView>()!.CarModel!.PrefabName);

        // Return on the truck goes on to the cheaper price; beside it is the one for which it comes at once.
        Game.Key(Key.Return);
        Assert.True(Game.Find(Store + "_buttonBuyForCash").Get<UIButton>()!.HasFocus);
        Game.Key(Key.Left);
        Game.Key(Key.Return);
        stage.Click(Yes);
        Game.Until(() => Game.Shows("NewCarPreviewWindow"), atMost: 30);
        stage.Settle();
        stage.SkipNewTrucks();
        Assert.Equal(all[3].Config.PrefabName, Truck.PrefabName);
        // Cash is untouched, which confirms that Left had moved to the gold price before Return.
        stage.AssertMoney(cash, gold - all[3].Gold);
    }
}
