using System.Text.Json.Nodes;

namespace Drayline.LocalBackend.Tests;

public class CareerTests
{
    const string OutOfStep = "DynamoDB:ConditionalCheckFailedException";

    [Fact]
    public async Task TheFirstLessonsCanBeTaken()
    {
        await using var backend = await TestBackend.Start();
        var player = await backend.Join();

        // The start gold pays a truck and its first nitrous, and the free chest brings a part that fits there.
        var truck = await player.BuyTruck("truck_T1_Grendal_G63");
        await player.Execute($"mutation{{profile_truck_upgrade(ID:\"#id\",Index:0,TUID:\"{truck}\",Component:NITROUS,NewLevel:1,ConfigKey:\"\",Gold:true){{Gold}}}}");
        var chest = await player.Execute("mutation{profile_open_free_chest(ID:\"#id\"){Contains{Items Silver}}}");
        var part = (string)chest["Contains"]!["Items"]![0]!;
        await player.Execute($"mutation{{profile_truck_item_install(ID:\"#id\",TUID:\"{truck}\",ItemId:\"{part}\"){{Silver}}}}");
        await player.Execute("mutation{profile_daily_reward(ID:\"#id\"){Contains{Silver}}}");
        await player.StartRace("story", "Tier1_0");
        backend.Clock.Pass(20);
        await player.Execute(TestPlayer.FinishText("story", "Tier1_0"));

        var profile = await player.LogIn();
        Assert.Equal("Tier1_1", (string)profile["Progress"]![0]!["StoryUID"]!);
        Assert.Equal((1, part), ((int)profile["Trucks"]![0]!["Upgrades"]!["NITROUS"]!, (string)profile["Trucks"]![0]!["Items"]![0]!["ItemId"]!));
        Assert.Equal(backend.Services.Economy.Rows.Fuel.FuelMax - 2, (int)profile["Fuel"]!["Count"]!);
    }

    [Fact]
    public async Task ARaceIsPaidOnceByItsRow()
    {
        await using var backend = await TestBackend.Start();
        var player = await backend.Join();
        await player.BuyTruck("truck_T1_Grendal_G63");
        await player.StartRace("series", "Series1_0");
        backend.Clock.Pass(20);

        var finish = await player.Execute(TestPlayer.FinishText("series", "Series1_0", timeMs: 17_500, perfectShifts: 1000));
        var again = await player.Execute(TestPlayer.FinishText("series", "Series1_0", timeMs: 17_500, perfectShifts: 1000));

        // 300 for the win, 50 for the start, and no truck has more than ten shifts.
        Assert.Equal("""{"RacePrize":300,"PerfectStart":50,"PerfectShifts":200,"GoodShifts":0,"Exp":50}""", finish["Reward"]!.ToJsonString());
        Assert.Equal(finish.ToJsonString(), again.ToJsonString());
        Assert.Equal(550, (int)again["Profile"]!["Silver"]!);
        var bonus = await player.Execute("mutation{profile_ads_reward(ID:\"#id\",Rank:0){Contains{Silver}}}");
        Assert.Equal(200, (int)bonus["Contains"]!["Silver"]!);
        Assert.Equal(OutOfStep, await player.Refused("mutation{profile_ads_reward(ID:\"#id\",Rank:0){Contains{Silver}}}"));
    }

    [Fact]
    public async Task RacesThatWereNotDrivenAreNotPaid()
    {
        await using var backend = await TestBackend.Start();
        var player = await backend.Join();
        await player.BuyTruck("truck_T1_Grendal_G63");

        Assert.Equal(OutOfStep, await player.Refused(TestPlayer.FinishText("story", "Tier1_0")));
        Assert.Equal(OutOfStep, await player.Refused("mutation{profile_story_race_start(ID:\"#id\",StoryUID:\"Tier1_1\"){Fuel{Count}}}"));
        Assert.Equal(OutOfStep, await player.Refused("mutation{profile_series_race_start(ID:\"#id\",SeriesUID:\"Series1_1\"){Fuel{Count}}}"));
        await player.StartRace("story", "Tier1_0");
        backend.Clock.Pass(11);
        Assert.Equal(OutOfStep, await player.Refused(TestPlayer.FinishText("story", "Tier1_0", timeMs: 12_000)));
        // No stock truck of the first tier needs less than eleven seconds for an eighth of a mile.
        Assert.Equal(OutOfStep, await player.Refused(TestPlayer.FinishText("story", "Tier1_0", timeMs: 9_000)));
        Assert.Equal(OutOfStep, await player.Refused(TestPlayer.FinishText("ladder", "Ladder1_0")));
        Assert.Equal(0, (int)(await player.LogIn())["Silver"]!);
    }

    [Theory]
    [InlineData(11)]
    [InlineData(0)]
    public async Task ASlowRaceIsNeverAWinWhateverLessonTheClientClaims(int lesson)
    {
        var (backend, player) = await TestBackend.StartWith("story:\"Tier1_1\"");
        await using var _ = backend;
        await player.Execute($"mutation{{profile_tutorial_step(ID:\"#id\",Step:{lesson})}}");
        await player.StartRace("story", "Tier1_2");
        backend.Clock.Pass(120);

        Assert.Equal(OutOfStep, await player.Refused(TestPlayer.FinishText("story", "Tier1_2", timeMs: 100_000)));
        var lost = await player.Execute(TestPlayer.FinishText("story", "Tier1_2", win: false, timeMs: 100_000));
        Assert.InRange((int)lost["Reward"]!["RacePrize"]!, 1, 300);
    }

    [Theory]
    [InlineData(-3600)]
    [InlineData(-15)]
    [InlineData(120)]
    public async Task ARaceIsPaidThoughTheClockWasSetMeanwhile(int seconds)
    {
        await using var backend = await TestBackend.Start();
        var player = await backend.Join();
        await player.BuyTruck("truck_T1_Grendal_G63");
        await player.StartRace("series", "Series1_0");
        backend.Clock.Pass(25);
        backend.Clock.Now += TimeSpan.FromSeconds(seconds);

        await player.Execute(TestPlayer.FinishText("series", "Series1_0", timeMs: 20_000));
    }

    [Fact]
    public async Task AChoiceOfATruckThatArrivesLateHurtsNobody()
    {
        var (backend, player) = await TestBackend.StartWith("Gold:100000");
        await using var _ = backend;
        var weak = (string)player.Profile["Trucks"]![0]!["TUID"]!;
        var select = $"mutation{{profile_truck_select(ID:\"#id\",TUID:\"{weak}\"){{SelectedTruckId}}}}";
        var offer = new Documents.EconomyCatalog(TestBackend.Content).Rows.ShopTrucks.Last(row => row.CanBuyForGold && row.ConfigKey.StartsWith("T4"));
        await player.BuyTruck(offer.ShopId);
        await player.Execute(select);

        // The strong truck drives while the backend still believes in the weak one.
        await player.StartRace("series", "Series1_0");
        backend.Clock.Pass(20);
        await player.Execute(TestPlayer.FinishText("series", "Series1_0", timeMs: 14_000));

        await player.BuyTruck("truck_T1_Stannard_A_line");
        await player.Execute($"mutation{{profile_truck_sell(ID:\"#id\",TUID:\"{weak}\"){{Silver}}}}");
        Assert.NotEqual(weak, (string)(await player.Execute(select))["SelectedTruckId"]!);
    }

    [Fact]
    public async Task FuelIsSpentAndComesBack()
    {
        await using var backend = await TestBackend.Start();
        var player = await backend.Join();
        await player.BuyTruck("truck_T1_Grendal_G63");
        var rules = backend.Services.Economy.Rows.Fuel;
        for (var i = 0; i < rules.FuelMax; i++)
            await player.StartRace("series", "Series1_0");

        Assert.Equal("NotEnoughFuel", await player.Refused("mutation{profile_series_race_start(ID:\"#id\",SeriesUID:\"Series1_0\"){Fuel{Count}}}"));
        backend.Clock.Pass(2.5 * rules.FuelDeltaTime);
        var fuel = (await player.StartRace("series", "Series1_0"))["Fuel"]!;
        Assert.Equal((1, backend.Clock.Now.ToUnixTimeSeconds() + rules.FuelDeltaTime / 2), ((int)fuel["Count"]!, (long)fuel["Next"]!));
        await player.Execute("mutation{profile_refuel_ads(ID:\"#id\"){Gold Fuel{Count}}}");
        Assert.Equal(OutOfStep, await player.Refused("mutation{profile_refuel_ads(ID:\"#id\"){Gold Fuel{Count}}}"));
    }

    [Fact]
    public async Task AnOrderedTruckComesWhenItIsPaidOrWaitedFor()
    {
        var (backend, player) = await TestBackend.StartWith("Silver:10000,Gold:100");
        await using var _ = backend;
        var bought = await player.Execute("mutation{profile_truck_buy(ID:\"#id\",ShopId:\"truck_T1_Stannard_A_line\",Gold:false){Profile{Silver} Contains{Trucks{TUID Timers{TruckDelivery}}}}}");
        var truck = (string)bought["Contains"]!["Trucks"]![0]!["TUID"]!;
        string Deliver(int gold) => $"mutation{{profile_truck_deliver(ID:\"#id\",TUID:\"{truck}\",GoldToSpend:{gold}){{Gold}}}}";

        Assert.Equal(7000, (int)bought["Profile"]!["Silver"]!);
        Assert.Equal(OutOfStep, await player.Refused($"mutation{{profile_truck_select(ID:\"#id\",TUID:\"{truck}\"){{SelectedTruckId}}}}"));
        Assert.Equal(OutOfStep, await player.Refused(Deliver(0)));
        backend.Clock.Pass(60);
        // Four minutes are left, a gold each; more than that is not taken.
        Assert.Equal(96, (int)(await player.Execute(Deliver(9)))["Gold"]!);
        Assert.Equal(OutOfStep, await player.Refused(Deliver(0)));
    }

    [Fact]
    public async Task LevelsAreBoughtInTheirOrderAndSoldTrucksAreGone()
    {
        var (backend, player) = await TestBackend.StartWith("Silver:10000,Gold:500");
        await using var _ = backend;
        var truck = (string)player.Profile["Trucks"]![0]!["TUID"]!;
        string Order(int level, bool gold) =>
            $"mutation{{profile_truck_upgrade(ID:\"#id\",TUID:\"{truck}\",Component:ENGINE,NewLevel:{level},Gold:{(gold ? "true" : "false")}){{Gold Silver}}}}";
        var sell = $"mutation{{profile_truck_sell(ID:\"#id\",TUID:\"{truck}\",Stars:5){{Silver}}}}";

        Assert.Equal(OutOfStep, await player.Refused(Order(2, gold: true)));
        Assert.Equal(9300, (int)(await player.Execute(Order(1, gold: false)))["Silver"]!);
        Assert.Equal(OutOfStep, await player.Refused(Order(1, gold: true)));
        // The first levels take no time.
        await player.Execute($"mutation{{profile_truck_upgrade_deliver(ID:\"#id\",TUID:\"{truck}\",Component:ENGINE,NewLevel:1,GoldToSpend:0){{Gold}}}}");
        for (var level = 2; level <= 5; level++)
            await player.Execute(Order(level, gold: true));
        Assert.Equal(OutOfStep, await player.Refused(Order(6, gold: true)));

        Assert.Equal(OutOfStep, await player.Refused(sell));
        await player.BuyTruck("truck_T1_Stannard_A_line");
        Assert.Equal(10300, (int)(await player.Execute(sell))["Silver"]!);
        Assert.Single((await player.LogIn())["Trucks"]!.AsArray());
    }

    [Fact]
    public async Task ALookIsPaidAsAWhole()
    {
        var (backend, player) = await TestBackend.StartWith("Silver:2000,Gold:0");
        await using var _ = backend;
        var truck = (string)player.Profile["Trucks"]![0]!["TUID"]!;
        string Customize(string change) => $"mutation{{profile_truck_customize(ID:\"#id\",TUID:\"{truck}\",{change}){{Gold Silver}}}}";
        string Decal(string id, bool changed) =>
            $"{{Changed:{(changed ? "true" : "false")},DecalTextureId:\"{id}\",Matrix4x4:[1.0,0,0,0,0,1,0,0,0,0,1,0,0,0,0,1],Mirrored:false,LayerMask:1}}";
        const string paint = "PaintItem:{Type:Atlas,Index:0,Color:-1,ForGold:false}";

        var first = await player.Execute(Customize($"CustomizationItems:[{{Type:Wheels,Index:1,ForGold:false}}],{paint},Decals:[{Decal("star_2", true)}]"));
        Assert.True((int)first["Silver"]! < 2000);
        // Whatever the game says has changed, nobody pays for what the truck wears.
        foreach (var isSaidToBeChanged in (bool[])[false, true])
        {
            var again = await player.Execute(Customize($"{paint},Decals:[{Decal("star_2", isSaidToBeChanged)}]"));
            Assert.Equal(first.ToJsonString(), again.ToJsonString());
        }
        Assert.Equal(OutOfStep, await player.Refused(Customize($"Decals:[{Decal("../star_2", true)}]")));
        Assert.Equal(OutOfStep, await player.Refused(Customize("CustomizationItems:[{Type:Bumper,Index:1,ForGold:false}]")));
        Assert.Equal(OutOfStep, await player.Refused(Customize($"Decals:[{Decal("star_2", true).Replace("[1.0,0,", "[0,1.0,")}]")));
        Assert.Equal(OutOfStep, await player.Refused(Customize("CustomizationItems:[{Type:Wheels,Index:3,ForGold:false}]")));
        // Its price would run over and become a gift.
        Assert.Equal(OutOfStep, await player.Refused(Customize("CustomizationItems:[{Type:Wheels,Index:2147483647,ForGold:false}]")));
        Assert.Equal(OutOfStep, await player.Refused(Customize("PaintItem:{Type:Atlas,Index:99,Color:-1}")));
        Assert.Single((await player.LogIn())["Trucks"]![0]!["Decals"]!.AsArray());
    }

    [Fact]
    public async Task OnlyAnotherPaintCountsAsARepaint()
    {
        var (backend, player) = await TestBackend.StartWith("Silver:20000,story:\"Tier1_8\"");
        await using var _ = backend;
        async Task<int?> Repaints() => (int?)(await player.LogIn())["DailyQuests"]!.AsArray()
            .FirstOrDefault(static quest => (string)quest!["Type"]! == "RepaintCount")?["Progress"];
        for (var day = 0; day < 60 && await Repaints() is null; day++)
        {
            backend.Clock.Pass(TimeSpan.FromDays(1));
            player = await backend.Join();
        }
        var truck = (string)player.Profile["Trucks"]![0]!["TUID"]!;

        foreach (var index in (int[])[0, 0, 1])
            await player.Execute($"mutation{{profile_truck_customize(ID:\"#id\",TUID:\"{truck}\",PaintItem:{{Type:Atlas,Index:{index},Color:-1,ForGold:false}}){{Silver}}}}");
        Assert.Equal(2, await Repaints());
    }

    [Fact]
    public async Task TheDayBringsItsRewardsOnce()
    {
        var (backend, player) = await TestBackend.StartWith("story:\"Tier1_1\"");
        await using var _ = backend;
        await player.Execute("mutation{profile_tutorial_step(ID:\"#id\",Step:10)}");
        const string reward = "mutation{profile_daily_reward(ID:\"#id\"){Profile{DailyReward{Available Next}} Contains{Gold Silver}}}";
        const string start = "mutation{profile_high_stakes_race_start(ID:\"#id\"){Fuel{Count}}}";
        const string finish = """
            mutation{profile_high_stakes_race_finish(ID:"#id",RaceStatistics:{Win:true,PerfectStart:false,PerfectShifts:0,GoodShifts:0,Time:#time},
            RacePerformanceStatistics:{}){Profile{HighStakes{Day Next Available}} Contains{Items Gold Silver} Reward{RacePrize}}}
            """;

        Assert.Equal(500, (int)(await player.Execute(reward))["Contains"]!["Silver"]!);
        Assert.Equal(OutOfStep, await player.Refused(reward));
        await player.Execute(start);
        backend.Clock.Pass(100);
        var opponent = DailyOpponentTime((int)player.Profile["HighStakes"]!["Day"]!);
        foreach (var time in (int[])[1000, opponent * 115 / 100, 90_000])
            Assert.Equal(OutOfStep, await player.Refused(finish.Replace("#time", $"{time}")));
        Assert.False((bool)(await player.Execute(finish.Replace("#time", $"{opponent}")))["Profile"]!["HighStakes"]!["Available"]!);
        Assert.Equal(OutOfStep, await player.Refused(start));

        backend.Clock.Pass(TimeSpan.FromDays(1));
        var keys = await backend.Join();
        Assert.Equal(5, (int)(await keys.Execute(reward))["Contains"]!["Gold"]!);
        await keys.Execute(start);
    }

    static int DailyOpponentTime(int day)
    {
        var economy = new Documents.EconomyCatalog(TestBackend.Content);
        var trucks = new Documents.TruckCatalog(File.ReadAllText(Path.Combine(TestBackend.Content, "config", "config.json")), economy);
        var race = economy.Rows.DailyRaceElement!;
        var truck = trucks.Truck(Config.DailyRaceTrucks.FreeTruckOf(economy.Rows, day)!.ConfigKey);
        return new Physics.OffscreenRace(truck, new() { UpgradeStatus = race.OpponentUpgradesData }, (int)race.Distance).BestTime()!.Value;
    }

    [Fact]
    public async Task AClockThatWasPutRightLetsNobodyWaitLongerThanTheRules()
    {
        await using var backend = await TestBackend.Start();
        backend.Clock.Pass(TimeSpan.FromDays(400));
        var player = await backend.Join();
        await player.Execute("mutation{profile_open_free_chest(ID:\"#id\"){Contains{Silver}}}");
        await player.Execute("mutation{profile_daily_reward(ID:\"#id\"){Contains{Silver}}}");

        backend.Clock.Pass(TimeSpan.FromDays(-400));
        var profile = (await backend.Join()).Profile;

        var now = backend.Clock.Now.ToUnixTimeSeconds();
        Assert.InRange((long)profile["FreeChestNext"]!, now, now + 4 * 3600);
        Assert.InRange((long)profile["DailyQuestsNext"]!, now, now + 86400);
        Assert.InRange((long)profile["DailyReward"]!["Next"]!, now, now + 86400);
    }

    [Fact]
    public async Task ChallengesCountAndPayOnce()
    {
        await using var backend = await TestBackend.Start();
        var player = await backend.Join();
        const string claim = "mutation{profile_daily_quest_complete(ID:\"#id\",Quest:PlayTime){Silver}}";

        Assert.Equal(OutOfStep, await player.Refused(claim));
        await player.Execute("mutation{profile_daily_quests_playtime(ID:\"#id\",SecondsAdd:9000000000){Exp}}");
        Assert.Equal(300, (int)(await player.Execute(claim))["Silver"]!);
        Assert.Equal(OutOfStep, await player.Refused(claim));

        var summary = (await player.LogIn())["DailyQuests"]!.AsArray().First(quest => (string)quest!["Type"]! == "CompleteAll")!;
        Assert.Equal(1, (int)summary["Progress"]!);
    }

    [Fact]
    public async Task CodesNamesAndPurchasesKeepTheirRules()
    {
        await using var backend = await TestBackend.Start();
        var player = await backend.Join();
        const string code = "mutation{profile_redeem_code(ID:\"#id\",RedeemCodeID:\"hauler2024\"){Message{MBMUID Contains{Gold Items}}}}";
        static string Name(string name) => $"mutation{{profile_nickname(ID:\"#id\",Nickname:{JsonValue.Create(name).ToJsonString()}){{Gold Nickname}}}}";
        const string buy = """
            mutation{profile_iap_complete(ID:"#id",ShopId:"com.velmora.drayline.handfulofgold",TransactionId:"t1",
            Receipt:"local-shop/com.velmora.drayline.handfulofgold/t1"){Profile{Gold InAppTransactionIds} Contains{Gold}}}
            """;

        var letter = (await player.Execute(code))["Message"]!;
        Assert.Equal("RedeemCodeAlreadyUsedException", await player.Refused(code));
        Assert.Equal("RedeemCodeNotExistsException", await player.Refused(code.Replace("hauler", "HAULED")));
        var read = $"mutation{{profile_mailbox_read(ID:\"#id\",MBMUID:\"{letter["MBMUID"]}\",MailBoxMessageIndex:-1){{Profile{{Gold MailBox{{MBMUID}}}}}}}}";
        Assert.Equal(70, (int)(await player.Execute(read))["Profile"]!["Gold"]!);
        Assert.Equal(OutOfStep, await player.Refused(read));

        Assert.Equal("NicknameError", await player.Refused(Name("s.h.i.t")));
        Assert.Equal("NicknameError", await player.Refused(Name("a\"b")));
        Assert.Equal(70, (int)(await player.Execute(Name("Жук #1")))["Gold"]!);
        Assert.Equal(50, (int)(await player.Execute(Name("Big Walt")))["Gold"]!);

        Assert.Equal(100, (int)(await player.Execute(buy))["Profile"]!["Gold"]!);
        Assert.Equal(100, (int)(await player.Execute(buy))["Profile"]!["Gold"]!);
        Assert.Equal(OutOfStep, await player.Refused(buy.Replace("\"t1\"", "\"t2\"")));
        Assert.Equal("Unauthorized", await player.Refused("mutation{admin_profile_modify(ID:\"#id\",Profile:{Gold:9}){Gold}}"));
    }
}
