using System.Text;
using Drayline.Core;
using Drayline.Debugging;
using Drayline.MVVM.Models;
using Drayline.UI;
using Velmora.Engine.UI;

namespace Drayline.Game.Tests.Economy;

public sealed class OfferTests : ShopPlayer
{
    const string Take = "PaymentSheetWindow/_buttonTake";

    static readonly TimeSpan OfferTime = TimeSpan.FromHours(72);

    static UIOffersCarousel Carousel => Managers.Windows.MenuCanvas.Object.GetBelow<UIOffersCarousel>()!;

    [Fact]
    public void TheStarterPackGreetsThePlayerAndIsGoneOnceTaken()
    {
        Begin(CareerPoint.Taught, isGreeted: true);
        Reach("BannerStarterPackWindow");
        Click("BannerStarterPackWindow/_button");
        Click("PaymentSheetWindow/_buttonCancel");
        Click("BannerStarterPackWindow/_button");
        Click(Take);
        TakeCards();
        Player.Wait(2);

        Assert.False(Player.Game.Shows("BannerStarterPackWindow"));
        Assert.Equal(6, Parts);
        AssertAccounts();
        Assert.False(Managers.Player.OffersModel.HasRunningOffer);
    }

    [Fact]
    public void AMorningBringsTheCalendarAndTheOfferWaitsForTheNextVisitWhereReturnTakesNothing()
    {
        Begin(CareerPoint.Taught, isGreeted: true);
        Player.StartAgain(TimeSpan.FromDays(1));
        Until("DailyRewardWindow");
        Player.Wait(1.5);
        Player.Key("Escape");
        Player.Watcher = () => Assert.DoesNotContain("Banner", Player.Place);
        Player.Wait(5);
        Player.Watcher = null;

        Click("MainWindow/_buttonTrucksStore");
        Until("TrucksStoreWindow");
        Player.Wait(1);
        Player.Key("Escape");
        Until("BannerStarterPackWindow");
        Player.Wait(1);
        Player.Key("Return");
        Player.Wait(3);

        Assert.Contains("Home Menu", Player.State);
        Assert.Equal(0, Parts);
        Assert.True(Managers.Player.OffersModel.HasRunningOffer);
    }

    [Fact]
    public void AClosedBannerStaysAwayAlsoWhenTheBackendNeverHearsOfIt()
    {
        Begin(CareerPoint.Taught, isGreeted: true);
        Reach("BannerStarterPackWindow");
        Player.Connection.Holds = static call => Encoding.UTF8.GetString(call.Body ?? []).Contains("profile_offer_shown");
        Player.Key("Escape");
        Player.Wait(1);
        Assert.Null(Managers.Player.OffersModel.AvailableBanner.CurrentValue);
        Assert.False(Player.Game.Shows("BannerStarterPackWindow"));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void AnOfferThatEndsUnderThePlayersEyesClosesOnce(bool isInTheShop)
    {
        Begin(CareerPoint.Taught, isGreeted: true);
        Player.StartAgain(OfferTime - TimeSpan.FromSeconds(90));
        Reach("BannerStarterPackWindow");
        if (isInTheShop)
        {
            Click("BannerStarterPackWindow/_buttonClose");
            Player.GoHome();
            Click("MainWindow/_buttonChests");
            Click("ShopWindow/tabOffers");
            AssertPage("offers");
        }
        Player.Until(static () => !Managers.Player.OffersModel.HasRunningOffer, atMost: 100, "the offer's end");
        Player.Wait(3);
        if (isInTheShop)
            AssertPage("chests");

        var (state, calls) = (Player.State, Player.Connection.Calls);
        Player.Watcher = () => Assert.Equal((state, false), (Player.State, Player.Place.Contains("Banner")));
        Player.Wait(5);
        Player.Watcher = null;
        Assert.Equal(calls, Player.Connection.Calls);
        AssertAccounts();
    }

    [Fact]
    public void TrucksComeOnTheirBannersAndTurnInTheShop()
    {
        Begin(CareerPoint.Champion);
        var trucks = Trucks;
        Player.StartAgain(OfferTime);
        Reach("BannerTruckWindow");
        Click("BannerTruckWindow/_button");
        AssertPage("offers");
        Player.Key("Escape");
        Player.Wait(1);
        Assert.Contains("Home Menu", Player.State);

        Player.StartAgain(OfferTime);
        Reach("BannerTruckWithPurchaseWindow");
        Click("BannerTruckWithPurchaseWindow/_button");
        Click(Take);
        TakeCards();

        // The player has one of the three already.
        Reach("TripleFiveWindow");
        Assert.Single(Player.Game.Find("TripleFiveWindow").GetAllBelow<Row>(), static row => row.Object.Id == "_purchasedAlertPanel");
        Player.GoHome();
        Click("MainWindow/_buttonChests");
        Click("ShopWindow/tabOffers");
        Assert.Equal(0, Carousel.IndexOfShownOffer);
        Player.Wait(4.2);
        Assert.Equal(0, Carousel.IndexOfShownOffer);
        Player.Wait(4);
        Assert.Equal(1, Carousel.IndexOfShownOffer);
        Click("ShopWindow/_arrowRight");
        Player.Wait(9);
        Assert.Equal(0, Carousel.IndexOfShownOffer);

        Click("ShopWindow/needle/_button");
        Click(Take);
        TakeCards();
        AssertAccounts();
        Assert.Equal(trucks + 2, Trucks);
    }

    [Fact]
    public void TheSaleGreetsOnceADayMarksThePacksAndEnds()
    {
        Begin(CareerPoint.Taught);
        var (sale, clock) = (Managers.Player.SaleModel, Services.ClientServerTimer);
        Assert.Equal((EventState.Completed, false), (sale.State.CurrentValue, sale.NeedToShowPopUp));

        sale.SetupPeriod(clock.CalculateAdd(5), clock.CalculateAdd(30));
        Until("SalePopupWindow");
        Assert.Null(Player.Find("_buttonContinue"));
        Player.Click("_buttonContinue");
        Click("ShopWindow/tabGold");
        Assert.True(Player.Game.Shows("ShopWindow/HandfulOfGold/_panelDiscount"));
        Player.Key("Escape");
        Player.Wait(2);
        Assert.Contains("Home Menu", Player.State);

        SaleModel.ResetPopUpShownStatic();
        SampleOffers.BeginVisit();
        Until("SalePopupWindow");
        Player.Until(() => Player.State.Contains("Home Menu"), atMost: 30, "the sale's end");
        Assert.Equal(EventState.Completed, sale.State.CurrentValue);
        AssertAccounts();
    }

    /// <summary>Escape answers whatever else waits on the home screen.</summary>
    void Reach(string banner)
    {
        for (var tries = 0; !Player.Game.Shows(banner); tries++)
        {
            if (tries > 40)
                Player.Fail("No " + banner);
            if (Player.State.StartsWith("MainGarage", StringComparison.Ordinal) && !Player.State.Contains("Home Menu"))
                Player.Key("Escape");
            else
                SampleOffers.BeginVisit();
            Player.Wait(1.5);
        }
    }
}
