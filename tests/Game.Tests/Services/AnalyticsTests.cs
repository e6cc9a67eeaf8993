/*
 * Checks which reports leave the game, what they carry, and that neither a lost nor an unanswered
 * one holds up the player. HangOnEvents catches reports on their way to the backend and collects
 * them in a list that the tests read after playing. Other tests watch the log, the switches of the
 * outside services, or the number of calls on the connection. Catching has to begin after Begin,
 * which creates the player whose connection is used.
 */
using System.Text;
using System.Text.RegularExpressions;
using Drayline.Ads;
using Drayline.Config;
using Drayline.Core;
using Drayline.Core.Events;
using Newtonsoft.Json.Linq;
using Velmora.Engine;
using Velmora.Engine.Device;
using Velmora.Engine.Device.StandIns;
using Velmora.Services.Analytics;

namespace Drayline.Game.Tests.PlayerServices;

public sealed class AnalyticsTests : PlayerFixture
{
    /// <summary>
    /// Keeps the listener that the game hands over, so that a test can play the service's answer at
    /// a moment of its choice.
    /// </summary>
    sealed class Attribution : IAttribution
    {
        public bool IsAnonymous { get; set; }
        public IAttributionListener? Listener { get; private set; }

        public void Start(string developerKey, string appId, IAttributionListener listener) => Listener = listener;
        public void Send(string name, IReadOnlyDictionary<string, object?>? details = null) { }
    }

    readonly List<(string Name, JObject Values)> events = [];

    /// <summary>Notes each event that reaches the backend, whose answer to it never comes.</summary>
    void HangOnEvents() => Player.Connection.Swallows = call =>
    {
        // A call without a body or a query becomes an empty text, which the pattern below does not
        // match, so it goes on to the backend.
        var query = call.Body is { } body ? (string?)JObject.Parse(Encoding.UTF8.GetString(body))["query"] ?? "" : "";
        if (Regex.Match(query, """profile_analytic.*EventName: "(\w+)", EventParamJson: (".*")\)""") is not { Success: true } found)
            return false;
        // The parameters are JSON inside a quoted string: the first parse takes off the quotes and
        // escapes, the second reads the object.
        events.Add((found.Groups[1].Value, JObject.Parse((string)JToken.Parse(found.Groups[2].Value)!)));
        return true;
    };

    [Fact]
    public void TheFirstRaceIsReportedAndWaitsForNoReport()
    {
        Begin(CareerPoint.FirstStart);
        HangOnEvents();
        Player.Click("_buttonOk");
        Player.DrivesWell = true;
        // At most 200 rounds of half a second, so a game that hangs fails with the place where the
        // player stands.
        for (var presses = 0; !Shows("EndRaceWindow"); presses++)
        {
            Assert.True(presses < 200, Player.Place);
            if (Shows("TutorialWindow") || Shows("DialogWindow"))
                Player.Key("Return");
            // Reports are left unanswered all the while, so a waiting window here would mean that
            // the game waits for one.
            Assert.False(Shows("ServerWaitingWindow"));
            Player.Wait(0.5);
        }

        // Repeats are dropped and names sorted, so that neither the number of shifts nor the order
        // of arrival matters.
        Assert.Equal(["dialog_show", "gdpr_accept", "gdpr_show", "shift", "start", "tutorial_show"], events.Select(sent => sent.Name).Distinct().Order());
        Assert.All(events, sent => Assert.Equal((Profile.ID, Platform.Application.Version), ((string)sent.Values["ID"]!, (string)sent.Values["version"]!)));
        Assert.Equal("raceinitial", (string?)Assert.Single(events, sent => sent.Name == "tutorial_show").Values["step"]);
        var (talk, launch) = (events.Find(sent => sent.Name == "dialog_show").Values, events.Find(sent => sent.Name == "start").Values);
        Assert.Equal(("t2_gdpr", "true"), ((string)talk["dialog_id"]!, (string)talk["first"]!));
        Assert.Matches(@"^\d+\.\d\d$", (string?)talk["time"]);
        Assert.Equal("tutorialinitial", (string?)launch["type"]);
        Assert.EndsWith("launch", (string?)launch["status"]);
    }

    [Fact]
    public void AnOfferIsNamedByItsIdOrByTheEndOfItsProduct()
    {
        Begin();
        HangOnEvents();
        // An OfferId of its own wins. Otherwise the ID counts from its last dot, with the dot, so
        // "shop.offer_truck" gives ".offer_truck"; an ID without a dot stays whole.
        foreach (var offer in new IAPServerData[] { new() { ID = "a.b", OfferId = "own" }, new() { ID = "shop.offer_truck" }, new() { ID = "whole" } })
        {
            Analytics.OfferBannerShow(offer);
            Player.Wait(0.1);
        }
        Assert.Equal(["own", ".offer_truck", "whole"], events.Select(sent => (string?)sent.Values["offer_id"]));
    }

    [Fact]
    public void AVideoIsReportedWithItsPurposeAndItsEnd()
    {
        Begin();
        HangOnEvents();
        foreach (var (show, isWatched) in new (Action<Action<AdRewardedShownEventArgs>>, bool)[] { (AdHandler.ShowDeliveryAd, false), (AdHandler.ShowChestAd, true) })
        {
            // The second round needs a video again after the first was shown, so readiness is
            // awaited each time.
            Player.Until(() => AdHandler.IsAdsChestReady, atMost: 30, "a video is ready");
            show(_ => { });
            ((TestVideo)Platform.RewardedVideo).End(isWatched);
            Player.Wait(2);
        }
        Assert.Equal(["ad_reward delivery False", "ad_reward chest True"], events.Select(sent => $"{sent.Name} {sent.Values["type"]} {sent.Values["ended"]}"));
    }

    [Fact]
    public void ThePublisherHearsOfAPurchaseOnceAlsoAfterARestart()
    {
        Begin();
        // A listener left over from before the restart would report the purchase a second time.
        MainEventsHelper.RestartGame();
        Player.GoHome();
        var purchases = 0;
        void Count(LogLevel level, string line) => purchases += line.StartsWith("Publisher (not connected) purchase", StringComparison.Ordinal) ? 1 : 0;
        Log.Written += Count;
        // The log event outlives the test, so the counter is taken off even when an assertion
        // fails.
        using var counting = R3.Disposable.Create(() => Log.Written -= Count);
        Drayline.Core.Services.StoreService.FakeProcessPurchase();
        Click("_buttonTake");
        Player.Wait(5);
        Assert.Equal(1, purchases);
    }

    /// <summary>
    /// A period of n days covers the days 0 to n - 1: day 6 still counts for seven days, day 7 only
    /// for 28.
    /// </summary>
    [Theory]
    [InlineData(0, "Purchases1D Purchases7D Purchases28D")]
    [InlineData(6, "Purchases7D Purchases28D")]
    [InlineData(7, "Purchases28D")]
    [InlineData(28, "")]
    public void APurchaseCountsForEachPeriodThatTheCareerIsStillIn(int days, string counted) =>
        Assert.Equal(counted, string.Join(' ', FirebaseAnalyticsSender.PurchaseEvents(days)));

    [Fact]
    public void AnEventThatIsLostNeverCoversTheScreen()
    {
        Begin();
        ErrorLog.Expect(UnreliableHttp.Complaint);
        (Player.Connection.Chance, Player.Connection.LosesOneIn) = (new Random(1), 1);
        // The watcher is set before the report is sent, so that it is in place when the loss
        // happens.
        Player.Watcher = () => Assert.NotNull(Player.Find("_buttonRace"));
        Analytics.GdprAccept();
        Player.Wait(4);
        // One report makes two lost calls: it is tried once more and then given up.
        Assert.Equal(2, Player.Connection.LostCalls);
    }

    [Fact]
    public void DoNotShareStopsTheOutsideServicesAndHoldsWhoeverForgetsIt()
    {
        (bool, bool, bool, bool) Sharing() => (
            Platform.AnalyticsSink(EngineAnalyticsSender.Service).IsEnabled, Platform.AnalyticsSink(FirebaseAnalyticsSender.Service).IsEnabled,
            !Platform.Attribution.IsAnonymous, !Platform.Publisher.DoNotShare);

        Begin();
        Assert.Equal((true, true, true, true), Sharing());
        Click("_buttonSettings", "_ccpaButton");
        Assert.Equal((false, false, false, false), Sharing());
        Assert.DoesNotContain(Profile.ID, ((LogSink)Platform.AnalyticsSink(FirebaseAnalyticsSender.Service)).Properties.Values);

        // The publisher's switch is turned behind the back of the stored choice. The next start
        // has to set it again from that choice.
        Platform.Publisher.DoNotShare = false;
        Player.StartAgain();
        Player.GoHome();
        Assert.Equal((false, false, false, false), Sharing());
        Click("_buttonSettings", "_ccpaToggle");
        Player.StartAgain();
        Player.GoHome();
        Assert.Equal((true, true, true, true), Sharing());
    }

    [Fact]
    public void WhereThePlayerCameFromWaitsForTheLoginAndIsSentOnce()
    {
        using var backend = new OwnBackend();
        using var stage = new Stage(backend.Options);
        var attribution = new Attribution();
        var connection = new UnreliableHttp().Over(Platform.Http);
        (Platform.Attribution, Platform.Http) = (attribution, connection);
        stage.Manager.StartGame();
        attribution.Listener!.onConversionDataSuccess("""{"source":"Poster"}""");
        stage.Game.Until(() => Profile.AppsFlyer == """{"source":"Poster"}""", atMost: 30);

        var calls = connection.Calls;
        // The same source in other letter case counts as already known, so the number of calls
        // must not grow.
        attribution.Listener.onConversionDataSuccess("""{"source":"POSTER"}""");
        Assert.Equal(calls, connection.Calls);
    }
}
