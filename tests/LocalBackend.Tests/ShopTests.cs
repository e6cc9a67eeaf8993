namespace Drayline.LocalBackend.Tests;

public class ShopTests
{
    const string OutOfStep = "DynamoDB:ConditionalCheckFailedException";

    [Theory]
    [InlineData("$ref")]
    [InlineData("$type")]
    public async Task NoTransactionIdMakesAProfileUnreadable(string transaction)
    {
        await using var backend = await TestBackend.Start();
        var player = await backend.Join();
        const string id = "com.velmora.drayline.handfulofgold";
        var buy = $"mutation{{profile_iap_complete(ID:\"#id\",ShopId:\"{id}\",TransactionId:\"{transaction}\","
            + $"Receipt:\"local-shop/{id}/{transaction}\"){{Profile{{Gold}}}}}}";

        var gold = (int)(await player.Execute(buy))["Profile"]!["Gold"]!;
        await player.Execute(buy);

        Assert.Equal(gold, (int)(await player.LogIn())["Gold"]!);
    }

    [Fact]
    public async Task ChestsHoldWhatTheyPromise()
    {
        var (backend, player) = await TestBackend.StartWith("Gold:2000");
        await using var _ = backend;

        for (var i = 0; i < 5; i++)
        {
            var chest = await player.Execute("mutation{profile_open_chest(ID:\"#id\"){Profile{Gold} Contains{Items}}}");
            var parts = chest["Contains"]!["Items"]!.AsArray().Select(part => (string)part!).ToArray();
            Assert.Equal(3, parts.Length);
            Assert.Contains(parts, part => !part.EndsWith("_Uncommon", StringComparison.Ordinal));
        }
        var video = "mutation{profile_open_ad_chest(ID:\"#id\"){Profile{AdChestNext} Contains{Items Silver}}}";
        Assert.Single((await player.Execute(video))["Contains"]!["Items"]!.AsArray());
        Assert.Equal(OutOfStep, await player.Refused(video));

        const string reward = "mutation{profile_get_truck_silver_chest_loyalty_reward(ID:\"#id\",ChestCount:5){Contains{Trucks{TUID ConfigKey}}}}";
        for (var i = 0; i < 5; i++)
        {
            Assert.Equal(OutOfStep, await player.Refused(reward));
            var chest = await player.Execute("mutation{profile_open_truck_silver_chest(ID:\"#id\"){Profile{Gold} Contains{Trucks{TUID ConfigKey Timers{TruckDelivery}}}}}");
            Assert.StartsWith("T1_", (string)chest["Contains"]!["Trucks"]![0]!["ConfigKey"]!);
        }
        await player.Execute(reward);
        Assert.Equal(OutOfStep, await player.Refused(reward));
        var profile = await player.LogIn();
        Assert.Equal((2000 - 5 * 20 - 5 * 60, 7, 16), ((int)profile["Gold"]!, profile["Trucks"]!.AsArray().Count, profile["Items"]!.AsArray().Sum(item => (int)item!["Count"]!)));
    }

    [Fact]
    public async Task PartsMoveBetweenStockAndTruck()
    {
        var (backend, player) = await TestBackend.StartWith("Gold:500,Silver:5000,story:\"Tier2_0\",Items:[{ItemId:\"Grendal_Engine_Uncommon\",Count:3},{ItemId:\"Fairhaul_Engine_Uncommon\",Count:1}]");
        await using var _ = backend;
        var truck = (string)player.Profile["Trucks"]![0]!["TUID"]!;
        string Fit(string part) => $"mutation{{profile_truck_item_install(ID:\"#id\",TUID:\"{truck}\",ItemId:\"{part}\",ItemRarity:0){{Silver}}}}";
        var remove = $"mutation{{profile_truck_item_uninstall(ID:\"#id\",TUID:\"{truck}\",ItemId:\"Grendal_Engine_Uncommon\"){{Gold}}}}";

        Assert.Equal(OutOfStep, await player.Refused(Fit("Grendal_Engine_Uncommon")));
        for (var level = 1; level <= 3; level++)
            await player.Execute($"mutation{{profile_truck_upgrade(ID:\"#id\",TUID:\"{truck}\",Component:ENGINE,NewLevel:{level},Gold:true){{Gold}}}}");
        // The third level has two places; the second part costs twice as much.
        Assert.Equal(4900, (int)(await player.Execute(Fit("Grendal_Engine_Uncommon")))["Silver"]!);
        Assert.Equal(4700, (int)(await player.Execute(Fit("Grendal_Engine_Uncommon")))["Silver"]!);
        Assert.Equal(OutOfStep, await player.Refused(Fit("Grendal_Engine_Uncommon")));
        Assert.Equal(OutOfStep, await player.Refused(Fit("Fairhaul_Engine_Uncommon")));
        Assert.Equal(500 - 10 - 20 - 40 - 2, (int)(await player.Execute(remove))["Gold"]!);

        var profile = await player.LogIn();
        Assert.Equal("""[{"Count":1,"ItemId":"Grendal_Engine_Uncommon"}]""", profile["Trucks"]![0]!["Items"]!.ToJsonString());
        Assert.Contains("""{"ItemId":"Grendal_Engine_Uncommon","Count":2}""", profile["Items"]!.ToJsonString());
    }

    [Theory]
    [InlineData("Tier1_1", "", "starter2", "", "", "", "")]
    [InlineData("Tier3_1", "", "starter2", "longrider", "longrider", "longrider", "longrider")]
    [InlineData("Tier5_1", "", "starter2", "longrider", "coldfront", "warhead anvil needle", "longrider")]
    [InlineData("Tier5_1", "T3_Grendal_G63 T5_Macklin_M71", "starter2", "coldfront", "warhead needle", "coldfront", "warhead needle")]
    public async Task OffersHoldTrucksOfOpenTiersThatThePlayerLacksAndTheStarterPackOnce(string story, string owned, params string[] expected)
    {
        var (backend, player) = await TestBackend.StartWith($"Gold:5000,story:\"{story}\"");
        await using var _ = backend;
        foreach (var truck in owned.Split(' ', StringSplitOptions.RemoveEmptyEntries))
            await player.BuyTruck("truck_" + truck);
        Assert.Empty(player.Profile["Offers"]!.AsArray());
        await player.Execute("mutation{profile_tutorial_step(ID:\"#id\",Step:10)}");
        var shown = await player.Execute("mutation{profile_offer_shown(ID:\"#id\",OfferId:\"starter2\"){Offers{BannerShow}}}");
        Assert.False((bool)shown["Offers"]![0]!["BannerShow"]!);

        var seen = new List<string>();
        while (seen.Count < expected.Length)
        {
            seen.Add(string.Join(" ", (await player.LogIn())["Offers"]!.AsArray().Select(offer => (string)offer!["OfferId"]!)));
            backend.Clock.Pass(TimeSpan.FromHours(73));
            player = await backend.Join();
        }
        Assert.Equal(expected, seen);
    }

    [Fact]
    public async Task ABoughtOfferMakesRoomForTheNextAtOnce()
    {
        var (backend, player) = await TestBackend.StartWith("story:\"Tier3_1\"");
        await using var _ = backend;
        await player.Execute("mutation{profile_tutorial_step(ID:\"#id\",Step:10)}");
        var id = (string)(await player.LogIn())["Offers"]![0]!["ID"]!;

        var bought = await player.Execute(
            $"mutation{{profile_iap_complete(ID:\"#id\",ShopId:\"{id}\",TransactionId:\"s\",Receipt:\"local-shop/{id}/s\"){{Profile{{Offers{{OfferId}}}}}}}}");
        Assert.Equal("longrider", (string)Assert.Single(bought["Profile"]!["Offers"]!.AsArray())!["OfferId"]!);
    }

    [Fact]
    public async Task TheSafeGainsOneGoldAWinAndIsSoldWhenFull()
    {
        const string id = "com.velmora.drayline.goldsafe";
        const string buy = $"mutation{{profile_iap_complete(ID:\"#id\",ShopId:\"{id}\",TransactionId:\"s\",Receipt:\"local-shop/{id}/s\")"
            + "{Contains{Gold} Profile{Safe{Current CanBuy}}}}";
        var (backend, player) = await TestBackend.StartWith("story:\"Tier1_1\"");
        await using var _ = backend;
        await player.Execute("mutation{profile_tutorial_step(ID:\"#id\",Step:10)}");

        for (var wins = 1; wins <= 51; wins++)
        {
            await player.StartRace("series", "Series1_0");
            backend.Clock.Pass(18);
            var safe = (await player.Execute(TestPlayer.FinishText("series", "Series1_0", timeMs: 17_600)))["Profile"]!["Safe"]!;
            Assert.Equal((Math.Min(wins, 50), 50, wins >= 50), ((int)safe["Current"]!, (int)safe["Max"]!, (bool)safe["CanBuy"]!));
            if (wins == 49)
                Assert.Equal(OutOfStep, await player.Refused(buy));
            backend.Clock.Pass(TimeSpan.FromHours(1));
            player = await backend.Join();
        }
        Assert.Equal("""{"Contains":{"Gold":50},"Profile":{"Safe":{"Current":0,"CanBuy":false}}}""", (await player.Execute(buy)).ToJsonString());
    }

    [Fact]
    public async Task ATruckChestHoldsATruckOfAnyOpenTierThatThePlayerLacks()
    {
        var (backend, player) = await TestBackend.StartWith("Gold:9000,story:\"Tier3_0\"");
        await using var _ = backend;
        async Task<string> Open(string kind) => (string)(await player.Execute($"mutation{{profile_open_truck_{kind}_chest(ID:\"#id\"){{Contains{{Trucks{{ConfigKey}}}}}}}}"))
            ["Contains"]!["Trucks"]![0]!["ConfigKey"]!;

        var trucks = new List<string> { (string)player.Profile["Trucks"]![0]!["ConfigKey"]! };
        for (var i = 0; i < 8; i++)
            trucks.Add(await Open("gold"));
        Assert.DoesNotContain(trucks.Skip(1), static truck => truck.StartsWith("T1_", StringComparison.Ordinal));

        // All of three tiers but those of the daily race.
        while (trucks.Count < 13 + 6 + 6)
            trucks.Add(await Open("silver"));
        Assert.Equal(trucks.Distinct(), trucks);
        // These two come for a number of opened chests.
        Assert.Equal(["T2_Stannard_A_line", "T3_Fairhaul_C12"], trucks.TakeLast(2).Order());
        Assert.Contains(await Open("silver"), trucks);
        var events = backend.Services.Economy.Rows.ShopTrucks.Where(static row => row.IsEventTruck || row.IsHighStakesTruck).Select(static row => row.ConfigKey);
        Assert.Empty(trucks.Intersect(events));
    }

    /// <summary>The two ladders may promise the same truck.</summary>
    [Fact]
    public async Task TheTrucksForOpenedChestsAreNoneThatThePlayerHas()
    {
        var (backend, player) = await TestBackend.StartWith("Gold:9000,story:\"Tier3_0\"");
        await using var _ = backend;
        foreach (var (kind, number) in new[] { ("silver", 15), ("gold", 5) })
            for (var i = 0; i < number; i++)
                await player.Execute($"mutation{{profile_open_truck_{kind}_chest(ID:\"#id\"){{Contains{{Trucks{{ConfigKey}}}}}}}}");
        foreach (var (kind, number) in new[] { ("silver", 5), ("silver", 15), ("gold", 5) })
            await player.Execute($"mutation{{profile_get_truck_{kind}_chest_loyalty_reward(ID:\"#id\",ChestCount:{number}){{Contains{{Trucks{{ConfigKey}}}}}}}}");

        var trucks = (await player.LogIn())["Trucks"]!.AsArray().Select(static truck => (string)truck!["ConfigKey"]!).ToArray();
        Assert.Equal(1 + 15 + 5 + 3, trucks.Length);
        Assert.Equal(trucks.Distinct(), trucks);
    }

    [Fact]
    public async Task AGoldChestsTruckHasTwoStarsAlsoInTheFirstTier()
    {
        var (backend, player) = await TestBackend.StartWith("Gold:2000");
        await using var _ = backend;
        for (var i = 0; i < 5; i++)
        {
            var chest = await player.Execute("mutation{profile_open_truck_gold_chest(ID:\"#id\"){Contains{Trucks{Stars}}}}");
            Assert.Equal(2, (int)chest["Contains"]!["Trucks"]![0]!["Stars"]!);
        }
    }

    [Fact]
    public async Task RanksAreRewardedInTheirOrder()
    {
        var (backend, player) = await TestBackend.StartWith("Exp:2600,Gold:0");
        await using var _ = backend;
        static string Reward(int rank) => $"mutation{{profile_rank_reward(ID:\"#id\",Rank:{rank}){{Profile{{RankRewarded}} Contains{{Fuel Gold Silver}}}}}}";

        Assert.Equal(OutOfStep, await player.Refused(Reward(2)));
        for (var rank = 1; rank <= 5; rank++)
            await player.Execute(Reward(rank));
        Assert.Equal(OutOfStep, await player.Refused(Reward(6)));
        Assert.Equal((45, 7500), ((int)(await player.LogIn())["Gold"]!, (int)player.Profile["Silver"]!));
    }

    [Fact]
    public async Task APlayerShowsWhatIsOwned()
    {
        var (backend, player) = await TestBackend.StartWith("Gold:10");
        await using var _ = backend;
        static string Set(string frame) =>
            $"mutation{{profile_avatar_set(ID:\"#id\",AvatarFace:\"avatar_free_2\",AvatarFrame:\"{frame}\",AvatarBadge:\"badge_free\"){{Avatar{{Face Frame}} AvatarInfo{{AvailableItems}}}}}}";

        Assert.Equal("frame_tier1", (string)(await player.Execute(Set("frame_tier1")))["Avatar"]!["Frame"]!);
        Assert.Equal("AvatarItemNotAvailableException", await player.Refused(Set("frame_tier5")));
        Assert.Equal("AvatarItemNotAvailableException", await player.Refused(Set("badge_free")));
        await player.Execute("mutation{profile_game_statistics_update(ID:\"#id\",GameStatistics:{SilverEarned:120,TrucksOwned:-3,TuningTime:60}){Exp}}");
        await player.Execute("mutation{profile_game_statistics_update(ID:\"#id\",GameStatistics:{SilverEarned:20}){Exp}}");
        await player.Execute("mutation{profile_player_complain(ID:\"#id\",PlayerToID:\"rival_big_walt\",Reason:\"Nickname\",AdditionalData:\"x\")}");

        var statistics = (await player.LogIn())["GameStatistics"]!;
        Assert.Equal((120, 0, 60), ((int)statistics["SilverEarned"]!, (int)statistics["TrucksOwned"]!, (int)statistics["TuningTime"]!));
        var rival = "query{profile_player_info(ID:\"#id\",PlayerID:\"rival_big_walt\"){Nickname Exp TrucksNum UniqueTrucksNum RegisteredSince TimeQuarterMileMs RacesWon}}";
        var info = await player.Execute(rival);
        Assert.Equal("Big Walt", (string)info["Nickname"]!);
        Assert.Equal(info.ToJsonString(), (await player.Execute(rival)).ToJsonString());
    }
}
