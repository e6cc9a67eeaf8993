using System.Text;
using Drayline.Core;
using Drayline.Core.Events;
using Drayline.Debugging;
using Drayline.Server;
using Drayline.UI;
using Velmora.Engine;
using Velmora.Engine.Device;
using Velmora.Engine.UI;

namespace Drayline.Game.Tests.Economy;

public sealed class ProductTests : ShopPlayer
{
    public enum Moment { BeforeTheRequest, BeforeTheAnswer, DuringTheCards }

    const string Take = "PaymentSheetWindow/_buttonTake", Handful = "ShopWindow/HandfulOfGold/_button";
    const string Prefix = "com.velmora.drayline.";

    [Fact]
    public void APackIsFreeCanBeCancelledAndADoubleClickTakesItOnce()
    {
        Begin(CareerPoint.Taught);
        var gold = Gold;
        Assert.All(Services.StoreService.Products, static product => Assert.Equal("Free", product.Info.PriceString));
        Click("MainWindow/_buttonChests");
        Click("ShopWindow/tabGold");
        Click(Handful);
        Until(Take);
        Player.Key("Escape");
        AssertPage("gold");
        Assert.Equal(gold, Gold);

        Click(Handful);
        Player.Wait(1);
        var place = Player.Game.Find(Take).Transform.Position;
        for (var click = 0; click < 2; click++)
        {
            Player.Game.PressAt(new(place.X, place.Y));
            Player.Game.Release();
        }
        TakeCards();
        AssertPage("gold");
        Assert.Equal(gold + 50, Gold);
        AssertAccounts();
    }

    [Theory]
    [InlineData(Moment.BeforeTheRequest)]
    [InlineData(Moment.BeforeTheAnswer)]
    [InlineData(Moment.DuringTheCards)]
    public void WhatWasTakenIsThereOnceWhenTheGameIsKilled(Moment moment)
    {
        Begin(CareerPoint.Rich);
        FillSafe();
        (string Product, int Gold, int Parts, int Trucks)[] products =
        [
            ("goldsafe", 50, 0, 0), ("pocketofgold", 120, 0, 0), ("stackofcash", 0, 0, 0), ("offer_starter2", 120, 6, 0),
            ("offer_coldfront", 100, 0, 1), ("highstakes_sport", 0, 0, 1),
        ];
        foreach (var product in products)
        {
            var before = (Gold, Parts, Trucks);
            var isSent = false;
            if (moment == Moment.BeforeTheRequest)
                Player.Connection.Holds = IsPurchase;
            else if (moment == Moment.BeforeTheAnswer)
                Player.Connection.Swallows = IsPurchase;
            MenuEventHelper.BuyIAP(Prefix + product.Product, null, null, returnToPreviousState: true);
            Click(Take);
            Player.Until(() => isSent || Player.Game.Shows("CharacterChestCollectWindow"), atMost: 10, "the purchase");

            Player.Connection.Holds = Player.Connection.Swallows = null;
            Player.StartAgain();
            AssertAccounts();
            Assert.Equal((before.Gold + product.Gold, before.Parts + product.Parts, before.Trucks + product.Trucks), (Gold, Parts, Trucks));

            bool IsPurchase(Velmora.Engine.Data.HttpCall call) => isSent = Encoding.UTF8.GetString(call.Body ?? []).Contains("profile_iap_complete");
        }
        Assert.Equal(products.Length, Managers.Profiles.Current!.InAppTransactionIds.Length);
    }

    [Fact]
    public void TheStoreForDevelopersNamesPricesAndSellsAtOnceOrTooLate()
    {
        Begin(CareerPoint.Taught);
        var (gold, parts) = (Gold, Parts);
        Store.Store.OpenFake(Services.ServiceContainer);
        MenuEventHelper.ShowShopGoldTab(showNotEnoughMessage: false);
        Until(Handful);
        Player.Wait(1);
        Assert.Equal("Closed", Player.Game.Find(Handful).Get<Button>()!.Text);
        Player.Wait(6);
        Assert.Matches(@"^\u00A5\d+$", Player.Game.Find(Handful).Get<Button>()!.Text);
        Click(Handful);
        TakeCards();
        Assert.Equal(gold + 50, Gold);

        Services.StoreService.FakeProcessPurchase();
        Player.Wait(5);
        Assert.Equal(parts, Parts);
        Player.Key("Escape");
        TakeCards();
        Assert.True(Parts > parts);
        Services.StoreService.FakePurchaseFailure();
        Until("CharacterMessageWindow");
        AssertAccounts();
    }

    [Fact]
    public void APurchaseThatIsRefusedForGoodEndsOnceWithAMessage()
    {
        Begin(CareerPoint.Taught);
        MenuEventHelper.BuyIAP(Prefix + "goldsafe", null, null, returnToPreviousState: true);
        Click(Take);
        Click("CharacterMessageWindow/_buttonConfirm");
        Until("MainWindow");
        Assert.Contains("too empty", Assert.Single(Player.Faults));
        Player.Faults.Clear();

        Player.StartAgain();
        AssertAccounts();
    }

    [Theory]
    [InlineData(null)]
    [InlineData(StoreFailure.PaymentDeclined)]
    public void ALateAnswerWaitsForTheHomeScreen(StoreFailure? failure)
    {
        Begin(CareerPoint.Taught);
        var gold = Gold;
        (LocalStore.ApprovalSeconds, LocalStore.NextFailure) = (5, failure);
        MenuEventHelper.ShowShopGoldTab(showNotEnoughMessage: false);
        Click(Handful);
        Click(Take);
        Click("CharacterMessageWindow/_buttonConfirm");
        Player.Wait(6);
        AssertPage("gold");

        Player.Key("Escape");
        Until(failure is null ? "CharacterChestCollectWindow" : "CharacterMessageWindow");
        AssertAccounts();
        Assert.Equal(failure is null ? gold + 50 : gold, Gold);
    }

    [Fact]
    public void ABackendWithoutLocalReceiptsClosesPurchases()
    {
        Begin(CareerPoint.Taught);
        Player.AcceptsStandIns = false;
        Player.StartAgain();
        Player.GoHome();
        Assert.False(Player.Game.Shows("MainWindow/_buttonGoldSafe"));
        Click("MainWindow/_buttonChests");
        AssertPage("chests");

        Click("ShopWindow/tabGold");
        Assert.Equal("Closed", Player.Game.Find(Handful).Get<Button>()!.Text);
        Click(Handful);
        Click("CharacterMessageWindow/_buttonConfirm");
        AssertPage("gold");
        AssertAccounts();
    }

    [Fact]
    public void ThePacksThatAreEnoughAreOfferedAlsoAfterTheyWereHidden()
    {
        Begin(CareerPoint.Taught);
        ConfigManager.AdditionalConfig.IAP.RemoveAll(static row => row.ID == Prefix + "pocketofgold");
        (int Missing, int[] Packs)[] cases = [(9000, [5000]), (10, [50, 350, 900]), (1000, [2200, 5000])];
        foreach (var (missing, packs) in cases)
        {
            var closed = Managers.Store.ShowNotEnoughWindowAsync(forGold: true, missing);
            Player.Wait(1);
            Assert.Equal(packs, Player.Game.Find("NotEnoughGoldWindow").GetAllBelow<ButtonGold>().Select(static pack => pack.Amount));
            Player.Key("Escape");
            Player.Game.Await(closed);
        }

        MenuEventHelper.ShowShopGoldTab(showNotEnoughMessage: false);
        Until("ShopWindow");
        Assert.Equal(5, Player.Game.Find("ShopWindow").GetAllBelow<ButtonGold>().Count);
    }

    [Fact]
    public void ShortOfGoldForFuelThePlayerTakesAPackAndFillsTheTank()
    {
        Begin(CareerPoint.SecondTier);
        SetMoney(cash: 0, gold: 0);
        Click("TopPanel/_buttonGetMoreFuel");
        Click("NotEnoughFuelWindow/_buttonRefuelForGold");
        Click("CharacterQuestionWindow/_buttonConfirm");
        Click("NotEnoughGoldWindow/HandfulOfGold/_button");
        Click(Take);
        TakeCards();

        Player.GoHome();
        Assert.Equal(50 - ConfigManager.FuelConfig.FuelRefuelGoldCost, Gold);
        Assert.True(Managers.Player.Fuel.CurrentValue >= ConfigManager.FuelConfig.FuelMax);
        AssertAccounts();
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void AfterBossDaysRaceThePlayerMayTakeHisTruckIntoARematch(bool isTaken)
    {
        Begin(CareerPoint.Taught);
        Arrange(static () => Backend.AdminProfileModifyHighStakesRewardDay(5));
        var level = StartDailyRaceWindow.GetDailyRaceLevelModel()!;
        var (lent, bosses, trucks) = (level.Player.PrefabName, level.Competitor.PrefabName, Trucks);
        Assert.True(level.NeedToShowBossOffer);
        Managers.Player.SelectedLevelModel.Value = level;
        MainEventsHelper.ToGame(level);
        RaceAndLeave();
        var fuel = Managers.Player.Fuel.CurrentValue;

        Click("HighStakesPaidRaceWindow/_button");
        Click("PaymentSheetWindow/_buttonCancel");
        var points = Player.Game.Find("HighStakesPaidRaceWindow/_performancePoints").Get<Text>()!.Text;
        Click(isTaken ? "HighStakesPaidRaceWindow/_button" : "HighStakesPaidRaceWindow/_buttonCancel");
        if (isTaken)
        {
            Click(Take);
            TakeCards();
            Player.Until(() => RaceSceneController.Instance?.RaceStatus.Value == RaceStatusEnum.InRace, atMost: 60, "the rematch");
            var race = RaceSceneController.Instance!;
            Assert.Equal((bosses, lent), (race.LocalCarController!.CarView.CarModel!.PrefabName, race.OtherCarController!.CarView.CarModel!.PrefabName));
            RaceAndLeave();
        }

        Player.Until(() => Player.State.StartsWith("MainGarage", StringComparison.Ordinal), atMost: 30, "the garage");
        Assert.Equal(isTaken ? trucks + 1 : trucks, Trucks);
        Assert.Equal(isTaken ? [points] : [], Managers.Player.Garages.SelectMany(static garage => garage.Cars)
            .Where(truck => truck.PrefabName == bosses).Select(static truck => $"{truck.CurrentPPIndex.Value}"));
        Assert.True(Managers.Player.Fuel.CurrentValue >= fuel);
        AssertAccounts();
    }

    [Fact]
    public void AWinDropsGoldIntoTheSafe()
    {
        Begin(CareerPoint.Rich);
        var level = Managers.Player.Tiers[0].SeriesLevels[0];
        Managers.Player.SelectedLevelModel.Value = level;
        MainEventsHelper.ToGame(level);
        Player.DrivesWell = true;
        Player.Until(() => Player.Game.Shows("FloatingCollectibleWindow/_destinationSafe"), atMost: 90, "the safe");
        Player.Wait(3);
        Assert.Equal(TextMeshStyles.GoldStyle(1), Player.Game.Find("FloatingCollectibleWindow/_amountText").Get<Text>()!.Text);

        Player.GoHome();
        Click("MainWindow/_buttonGoldSafe");
        Assert.Equal("1", Player.Game.Find("OpenSafeWindow/_currentGoldText").Get<Text>()!.Text);
        Assert.False(Player.Game.Shows("OpenSafeWindow/_buttonSafe"));
        AssertAccounts();
    }

    [Fact]
    public void AFullSafeSaysSoOnceAndGivesItsGold()
    {
        Begin(CareerPoint.Taught);
        FillSafe();
        // The rewards for so many wins came first.
        SampleOffers.BeginVisit();
        Until("OpenSafeWindow");
        Player.GoHome();
        var gold = Gold;
        Assert.True(Managers.Player.SafeModel.ShownCanBuyNotification.Value);
        Assert.Equal("FULL", Player.Game.Find("MainWindow/_statusText").Get<Text>()!.Text);

        Click("MainWindow/_buttonGoldSafe");
        Click("OpenSafeWindow/_button");
        Click(Take);
        TakeCards();
        Until("MainWindow");
        Assert.Equal((gold + 50, TextMeshStyles.GoldStyle(0)), (Gold, Player.Game.Find("MainWindow/_statusText").Get<Text>()!.Text));
        AssertAccounts();
    }

    void FillSafe() => Arrange(static async () =>
    {
        var race = ConfigManager.AdditionalConfig.Series[0].UID!;
        var first = Managers.Player.Garages[0].Cars[0].TruckServerData!;
        await Backend.ProfileTruckSelect(first);
        while (!Managers.Player.SafeModel.CanBuy.CurrentValue)
        {
            await Backend.AdminProfileModifyFuel(5);
            await Backend.SeriesRaceStart(race);
            await Backend.SeriesRaceFinish(first.PrefabName, race, true, false, 0, 0, 17_000, 60, 0, "");
        }
    });

    void RaceAndLeave()
    {
        Player.DrivesWell = true;
        Player.Until(() =>
        {
            if (Player.Game.Shows("CharacterChestCollectWindow") && Platform.Clock.UnscaledTime % 1 < 0.02)
                Player.Key("Return");
            return Player.Find("_garageButton") is not null;
        }, atMost: 120, "the result");
        Player.Click("_garageButton");
    }
}
