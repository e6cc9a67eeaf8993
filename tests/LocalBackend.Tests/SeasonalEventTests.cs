using System.Text.Json.Nodes;
using Drayline.Config;
using Drayline.LocalBackend.Documents;

namespace Drayline.LocalBackend.Tests;

public class SeasonalEventTests
{
    const string OutOfStep = "DynamoDB:ConditionalCheckFailedException";
    const string Spin = "mutation{profile_halloween_2021_roll(ID:\"#id\",RollAmount:1){Params{Slots Chips}}}";
    const string StartRace = "mutation{profile_zorere_radu_2021_race_start(ID:\"#id\",TruckPrefabName:\"T\"){Fuel{Count}}}";
    const string WinRace = "mutation{profile_zorere_radu_2021_race_finish(ID:\"#id\",TruckPrefabName:\"T\",Win:true,PerfectStart:true,"
        + "PerfectShifts:3,GoodShifts:2){Reward{RacePrize Exp} Contains{Silver}}}";

    /// <summary>The wheel's week begins; the festival's follows.</summary>
    static readonly DateTimeOffset Monday = new(2027, 3, 8, 0, 0, 0, TimeSpan.Zero);

    [Theory]
    [InlineData(-2.1, "closed", "open")]
    [InlineData(-2, "announced", "open")]
    [InlineData(0, "open", "closed")]
    [InlineData(6.99, "open", "closed")]
    [InlineData(7, "closed", "open")]
    public async Task WheelAndFestivalTakeTurnsAndAreClosedOutsideThem(double day, string wheel, string festival)
    {
        await using var backend = (await TestBackend.StartWith("story:\"Tier1_2\"")).Backend;
        var player = await At(backend, day);

        var isAnnounced = (int)(await Events(player))["Halloween2021Event"]!["StartTime"]! > 0;
        Assert.Equal(wheel, await IsDone(player, Spin) ? "open" : isAnnounced ? "announced" : "closed");
        Assert.Equal(festival, await IsDone(player, StartRace) ? "open" : "closed");
    }

    [Fact]
    public async Task AnEmptyCalendarLetsBothSleep()
    {
        var (backend, player) = await TestBackend.StartWith("story:\"Tier1_2\"");
        await using var _ = backend;
        backend.Services.Economy.Settings.Calendar.Turns.Clear();

        Assert.Equal(OutOfStep, await player.Refused(StartRace));
        Assert.Equal(OutOfStep, await (await At(backend, 1)).Refused(Spin));
    }

    [Fact]
    public async Task AtTheEndOfARoundChipsStayAndEarnedStagesComeByLetterOnce()
    {
        await using var backend = (await TestBackend.StartWith("Gold:1000")).Backend;
        var player = await At(backend, 1);
        Assert.Equal(10, await Chips(player));
        await player.Execute("mutation{profile_halloween_2021_buy_chips(ID:\"#id\",Amount:300){Params{Chips}}}");
        for (var i = 0; i < 25; i++)
            await player.Execute(Spin);
        const string claim = "mutation{profile_halloween_2021_get_guaranteed_reward(ID:\"#id\",SpinNum:10){Contains{Items}}}";
        await player.Execute(claim);
        Assert.Equal(OutOfStep, await player.Refused(claim));

        player = await At(backend, 8);
        var letter = Assert.Single(player.Profile["MailBox"]!.AsArray(), letter => (string)letter!["Title"]! == "Wheel")!;
        Assert.Equal((60, 1), ((int)letter["Contains"]!["Gold"]!, letter["Contains"]!["Items"]!.AsArray().Count));

        // It was only the clock that was ahead: the round goes on, and pays nothing twice.
        player = await At(backend, 2);
        Assert.Equal(OutOfStep, await player.Refused(claim));
        Assert.Equal(OutOfStep, await player.Refused(claim.Replace("SpinNum:10", "SpinNum:25")));
        Assert.Equal((60, 25), (await Chips(player), (int)(await Events(player))["Halloween2021Event"]!["SpinsMade"]!));

        player = await At(backend, 14);
        var wheel = (await Events(player))["Halloween2021Event"]!;
        Assert.Equal((70, 0, 3), ((int)wheel["Chips"]!, (int)wheel["SpinsMade"]!, wheel["GuaranteedPrizes"]!.AsArray().Count));
        Assert.Single(player.Profile["MailBox"]!.AsArray(), letter => (string)letter!["Title"]! == "Wheel");
    }

    [Theory]
    [InlineData(1, 2)]
    [InlineData(6, 0)]
    [InlineData(8, 0)]
    public async Task ChallengesPayChipsUntilTheWheelsLastDay(double day, int expected)
    {
        await using var backend = (await TestBackend.StartWith("story:\"Tier1_2\"")).Backend;
        var player = await At(backend, day + 0.1);
        await player.Execute("mutation{profile_daily_quests_renew(ID:\"#id\"){DailyQuestsNext}}");
        await player.Execute("mutation{profile_daily_quests_playtime(ID:\"#id\",SecondsAdd:600){Exp}}");
        var before = await Chips(player);
        await player.Execute("mutation{profile_daily_quest_complete(ID:\"#id\",Quest:PlayTime){Silver}}");
        Assert.Equal(expected, await Chips(player) - before);
    }

    [Fact]
    public async Task TheFestivalsPrizesGrowWithTheHighestOpenTier()
    {
        await using var backend = (await TestBackend.StartWith("story:\"Tier4_1\"")).Backend;
        var prizes = await WinFestival(backend, day: 8);

        Assert.Equal(4 * 2000, (int)prizes[0]["Silver"]!);
        Assert.Equal(("T4_Grendal_G63", 3), ((string)prizes[^1]["Trucks"]![0]!["ConfigKey"]!, (int)prizes[^1]["Trucks"]![0]!["Stars"]!));
    }

    [Theory]
    [InlineData("Tier1_2", "T1_Bulwark", "T1_Marshal_Police")]
    [InlineData("Tier3_1", "T3_Fairhaul_C12", "T2_Stannard_A_line", "T1_Bulwark", "T1_Marshal_Police")]
    public async Task EachFestivalGivesATruckThatThePlayerLacks(string story, params string[] trucks)
    {
        await using var backend = (await TestBackend.StartWith($"story:\"{story}\"")).Backend;
        for (var round = 0; round < trucks.Length; round++)
            Assert.Equal(trucks[round], (string)(await WinFestival(backend, day: 8 + 14 * round))[^1]["Trucks"]![0]!["ConfigKey"]!);
    }

    [Theory]
    [InlineData("Tier2_1")]
    [InlineData("Tier4_1")]
    public async Task TheCalendarPromisesNoTruckThatTheFestivalGave(string story)
    {
        await using var backend = (await TestBackend.StartWith($"story:\"{story}\"")).Backend;
        await WinFestival(backend, day: 8);
        var profile = (await At(backend, 9)).Profile;
        var promised = (string)profile["DailyReward"]!["List"]![6]!["Trucks"]![0]!["ConfigKey"]!;
        Assert.DoesNotContain(promised, profile["Trucks"]!.AsArray().Select(static own => (string)own!["ConfigKey"]!));
    }

    [Fact]
    public async Task AWinAtTheFestivalLeavesTheSafeOfWhichItsAnswerSaysNothing()
    {
        var (backend, player) = await TestBackend.StartWith("story:\"Tier1_2\"");
        await using var _ = backend;
        await player.Execute("mutation{profile_tutorial_step(ID:\"#id\",Step:10)}");

        await WinFestival(backend, day: 8);

        var safe = (await (await backend.Join()).LogIn())["Safe"]!;
        Assert.Equal((true, 0), ((bool)safe["IsActive"]!, (int)safe["Current"]!));
    }

    [Fact]
    public async Task AFestivalRaceMustHaveLastedAndCountsEvenWhenItsRoundEndsMeanwhile()
    {
        await using var backend = (await TestBackend.StartWith("story:\"Tier1_2\"")).Backend;
        var player = await At(backend, -20 / 86400.0);
        Assert.Equal(OutOfStep, await player.Refused(WinRace));
        await player.Execute(StartRace);
        backend.Clock.Pass(3);
        Assert.Equal(OutOfStep, await player.Refused(WinRace));

        backend.Clock.Pass(40);
        var end = await player.Execute(WinRace);

        Assert.Equal((800, 2000), ((int)end["Reward"]!["RacePrize"]!, (int)end["Contains"]!["Silver"]!));
        Assert.Equal(50, (int)end["Reward"]!["Exp"]!);
        // A player who missed the answer gets the same one.
        Assert.Equal(end.ToJsonString(), (await player.Execute(WinRace)).ToJsonString());
        Assert.Equal(OutOfStep, await player.Refused(StartRace));

        // A clock that was ahead and is put right brings the rest of the round back, with its wins.
        player = await At(backend, -1);
        await player.Execute(StartRace);
        Assert.Equal(1, (int)(await Events(player))["ZorereRadu2021"]!["RacesWon"]!);
    }

    [Fact]
    public async Task OneStartWithAClockThatIsTwoWeeksAheadCostsNoRound()
    {
        await using var backend = (await TestBackend.StartWith("story:\"Tier1_2\"")).Backend;
        var player = await At(backend, 8);
        await player.Execute(StartRace);
        backend.Clock.Pass(60);
        await player.Execute(WinRace);
        await At(backend, 8 + 14);

        player = await At(backend, 8.1);
        Assert.Equal(1, (int)(await Events(player))["ZorereRadu2021"]!["RacesWon"]!);
        await player.Execute(StartRace);

        player = await At(backend, 14);
        await player.Execute(Spin);
    }

    [Fact]
    public async Task ALetterThatWasOnlyReadAboutCanBeOpened()
    {
        await using var backend = (await TestBackend.StartWith("Gold:1000")).Backend;
        var player = await At(backend, 1);
        await player.Execute("mutation{profile_halloween_2021_buy_chips(ID:\"#id\",Amount:300){Params{Chips}}}");
        for (var i = 0; i < 10; i++)
            await player.Execute(Spin);
        backend.Clock.Now = Monday.AddDays(8);
        var later = await TestPlayer.SignIn(backend.Http, backend.Clock, "device");

        var letters = (await later.Execute("query{profile_my{MailBox{MBMUID Title}}}"))["MailBox"]!.AsArray();
        var id = (string)letters.Single(letter => (string)letter!["Title"]! == "Wheel")!["MBMUID"]!;

        await later.Execute($"mutation{{profile_mailbox_read(ID:\"{player.Id}\",MBMUID:\"{id}\",MailBoxMessageIndex:0){{Contains{{Gold}}}}}}");
    }

    [Fact]
    public void TheWheelCostsMoreGoldThanItReturnsAndItsTruckAsMuchAsOneOfTheStore()
    {
        var economy = new EconomyCatalog(TestBackend.Content);
        var (rows, wheel) = (economy.Rows, economy.NewProfile().Events.Halloween2021Event);
        var spin = rows.Halloween2021ChipsPrices.Min(pack => (double)pack.Gold / pack.Chips) * rows.Halloween2021RollPrices.Min(roll => (double)roll.Chips / roll.Amount);
        double NetCost(int spins) =>
            spins * (spin - wheel.Prizes.Average(prize => prize.Gold)) - wheel.GuaranteedPrizes.Where(stage => stage.Spin <= spins).Sum(stage => stage.Reward.Gold);

        Assert.All(Enumerable.Range(1, 100), spins => Assert.True(NetCost(spins) > 0));
        var store = rows.ShopTrucks.Where(row => row.CanBuyForGold && economy.Truck(row.ConfigKey).Tier == CarTierEnum.TIER_5).Select(row => row.Gold).ToList();
        Assert.InRange(NetCost(wheel.GuaranteedPrizes.Single(stage => stage.Reward.Trucks.Count > 0).Spin), store.Min(), store.Max());
    }

    /// <returns>What each of the wins brings that earn all prizes of a round.</returns>
    static async Task<List<JsonNode>> WinFestival(TestBackend backend, double day)
    {
        var player = await At(backend, day);
        List<JsonNode> prizes = [];
        for (var win = 1; win <= 10; win++)
        {
            await player.Execute(StartRace);
            backend.Clock.Pass(60);
            prizes.Add((await player.Execute(WinRace.Replace("Contains{Silver}", "Contains{Silver Trucks{ConfigKey Stars}}", StringComparison.Ordinal)))["Contains"]!);
        }
        return prizes;
    }

    static Task<TestPlayer> At(TestBackend backend, double day)
    {
        backend.Clock.Now = Monday.AddDays(day);
        return backend.Join();
    }

    static async Task<bool> IsDone(TestPlayer player, string operation) => (await player.Send(operation))["errors"] is null;

    static async Task<int> Chips(TestPlayer player) => (int)(await Events(player))["Halloween2021Event"]!["Chips"]!;

    static async Task<JsonNode> Events(TestPlayer player) => (await player.Execute(
        "query{profile_my(ID:\"#id\"){Events{Halloween2021Event{StartTime Chips SpinsMade GuaranteedPrizes{Spin}}ZorereRadu2021{RacesWon}}}}"))["Events"]!;
}
