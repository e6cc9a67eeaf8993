using System.Text.Json.Nodes;
using Drayline.LocalBackend.Documents;
using Drayline.LocalBackend.Rivals;
using Drayline.Profiles;
using Newtonsoft.Json;
using Velmora.Utils;

namespace Drayline.LocalBackend.Tests;

public class TournamentTests
{
    const string Fields = "DailyTournaments{Brand TrailerPrefabName Distance StartTime CooldownTime FinishTime ExpireTime Tier Time ID Rewarded TruckVisuals Version}";

    static readonly EconomyCatalog Economy = new(TestBackend.Content);
    static readonly TruckCatalog Trucks = new(File.ReadAllText(Path.Combine(TestBackend.Content, "config", "config.json")), Economy);

    [Fact]
    public async Task APlayerMeetsRivalsAndIsRewardedByPlace()
    {
        var (backend, player, truck) = await StartWithAllowedTruck();
        await using var _ = backend;

        var tournament = (await player.Execute($"mutation{{profile_daily_tournament_register(ID:\"#id\",TruckTier:1,AppVersion:\"{GameVersion.Number}\"){{{Fields}}}}}"))["DailyTournaments"]![0]!;
        var id = (string)tournament["ID"]!;
        var rivals = await ListPlayers(player, id);
        Assert.Equal(12, rivals.Count);
        Assert.Equal(rivals.Select(Time).Order(), rivals.Select(Time));

        // The player drives like the best rival could, in the own truck.
        var race = DriveOwnTruck(truck, tournament);
        var look = TruckLook.Write(truck);
        var start = await player.Execute(StartText(id, truck.ConfigKey, (string)rivals[0]!["UserID"]!));
        Assert.NotEqual("", (string)start["Replay"]!);
        backend.Clock.Pass(120);
        Assert.Equal("DynamoDB:ConditionalCheckFailedException", await player.Refused(FinishText(id, truck.ConfigKey, look, race.Replay, race.TimeMs - 2000)));
        Assert.Equal("DynamoDB:ConditionalCheckFailedException", await player.Refused(FinishText(id, truck.ConfigKey, "x", race.Replay, race.TimeMs)));
        await player.Execute(FinishText(id, truck.ConfigKey, look, race.Replay, race.TimeMs));

        var players = await ListPlayers(player, id);
        Assert.Equal(13, players.Count);
        var reward = $"mutation{{profile_daily_tournament_get_reward(ID:\"#id\",TournamentID:\"{id}\"){{Profile{{{Fields}}} Contains{{Items Gold Silver}}}}}}";
        Assert.Equal("DailyTournamentRewardNotAvailableException", await player.Refused(reward));
        backend.Clock.Now = DateTimeOffset.FromUnixTimeSeconds((long)tournament["FinishTime"]!);
        var later = await backend.Join();
        Assert.Equal("DailyTournamentIsOverException", await later.Refused(StartText(id, truck.ConfigKey, "")));
        var prize = (await later.Execute(reward))["Contains"]!;
        Assert.True((int)prize["Gold"]! + (int)prize["Silver"]! + prize["Items"]!.AsArray().Count > 0);
        Assert.Equal("DailyTournamentRewardAlreadyGivenException", await later.Refused(reward));
    }

    [Fact]
    public async Task OthersGetOnlyWhatTheBackendWroteOfALookAndAReplay()
    {
        var (backend, player, truck) = await StartWithAllowedTruck();
        await using var _ = backend;
        var tournament = (await player.Execute($"mutation{{profile_daily_tournament_register(ID:\"#id\",TruckTier:1,AppVersion:\"{GameVersion.Number}\"){{{Fields}}}}}"))["DailyTournaments"]![0]!;
        var id = (string)tournament["ID"]!;
        var race = DriveOwnTruck(truck, tournament);
        var bought = TruckLook.Write(truck);
        (truck.PaintType, truck.PaintIndex) = (Config.CarPaintTypeEnum.Carbon, 9999);
        var blanks = new string(' ', 500_000);
        await player.Execute(StartText(id, truck.ConfigKey, ""));
        backend.Clock.Pass(120);

        await player.Execute(FinishText(id, truck.ConfigKey, TruckLook.Write(truck) + blanks, race.Replay + blanks, race.TimeMs));

        Assert.Equal(bought, (string)(await ListPlayers(player, id)).Single(row => (string)row!["UserID"]! == player.Id)!["TruckVisuals"]!);
        Assert.Equal(race.Replay, (string)(await player.Execute(StartText(id, truck.ConfigKey, player.Id)))["Replay"]!);
    }

    [Fact]
    public async Task EveryTierHasRivalsOverEveryDistance()
    {
        var (backend, first) = await TestBackend.StartWith("story:\"Tier1_2\"");
        await using var _ = backend;
        await first.Execute("mutation{profile_tutorial_step(ID:\"#id\",Step:11)}");
        var met = new HashSet<(int Tier, int Distance)>();

        for (var day = 0; day < 60 && met.Count < 5 * 4; day++, backend.Clock.Pass(TimeSpan.FromDays(1)))
        {
            var player = await backend.Join();
            foreach (var open in player.Profile["DailyTournamentsInfoCurrent"]!.AsArray())
            {
                if (!met.Add(((int)open!["Tier"]!, (int)open["Distance"]!)))
                    continue;
                var own = await player.Execute($"mutation{{profile_daily_tournament_register(ID:\"#id\",TruckTier:{open["Tier"]},AppVersion:\"{GameVersion.Number}\"){{{Fields}}}}}");
                var rivals = await ListPlayers(player, (string)own["DailyTournaments"]!.AsArray()[^1]!["ID"]!);
                Assert.Equal(12, rivals.Count(rival => Time(rival) is > 3_000 and < 90_000));
            }
        }

        Assert.Equal(5 * 4, met.Count);
    }

    [Fact]
    public async Task FaultlessDrivingWinsOneTournamentInThreeAndLateShiftsEndInTheLowerHalf()
    {
        var (backend, player) = await TestBackend.StartWith("Gold:100000,story:\"Tier5_1\"");
        await using var _ = backend;
        await player.Execute("mutation{profile_tutorial_step(ID:\"#id\",Step:11)}");
        var owned = Economy.Rows.ShopTrucks.Where(row => row.CanBuyForGold).Where((_, i) => i % 5 == (i / 5 + 2) % 5).ToList();
        foreach (var row in owned)
            await player.BuyTruck(row.ShopId);

        List<(int Faultless, int Late)> places = [];
        for (var day = 0; day < 24; day++, backend.Clock.Pass(TimeSpan.FromDays(1)))
        {
            player = await backend.Join();
            foreach (var (open, row) in player.Profile["DailyTournamentsInfoCurrent"]!.AsArray().Zip(owned))
            {
                if (!Admits(open!, row.ConfigKey) || (int)open!["Tier"]! == 3)
                    continue;
                var own = (await Enter(player, (int)open["Tier"]!)).AsArray()[^1]!;
                var rivals = (await ListPlayers(player, (string)own["ID"]!)).Select(Time).ToList();
                var truck = new TruckServerData { ConfigKey = row.ConfigKey, PrefabName = row.PrefabName };
                int PlaceWith(float late) => DriveOwnTruck(truck, own, late).TimeMs is var time ? rivals.Count(rival => rival <= time) : 0;
                places.Add((PlaceWith(0), PlaceWith(0.35f)));
            }
        }

        var (won, lowerHalf) = (places.Count(place => place.Faultless == 0), places.Count(place => place.Late > 6));
        TestContext.Current.SendDiagnosticMessage($"Of {places.Count} tournaments {won} were won, {lowerHalf} ended in the lower half: {string.Join(' ', places)}");
        Assert.InRange(won, places.Count * 0.15, places.Count * 0.55);
        Assert.InRange(lowerHalf, places.Count * 0.9, places.Count);
    }

    [Fact]
    public async Task EveryTruckMayEnterAtLeastEveryThirdDayAndSomeDaysNameTrucksOrATrailer()
    {
        await using var backend = await TestBackend.Start();
        List<JsonArray> days = [];
        for (; days.Count < 14; backend.Clock.Pass(TimeSpan.FromDays(1)))
            days.Add((await backend.Join()).Profile["DailyTournamentsInfoCurrent"]!.AsArray());

        foreach (var row in Economy.Rows.ShopTrucks)
            Assert.DoesNotContain("---", string.Concat(days.Select(day => day.Any(open => Admits(open!, row.ConfigKey)) ? 'x' : '-')), StringComparison.Ordinal);
        Assert.Contains(days, day => day[0]!["ConfigKey"]!.AsArray().Count > 0);
        Assert.Contains(days, day => day[0]!["TrailerPrefabName"]!.AsArray().Count > 0);
    }

    [Fact]
    public async Task AWinOverASubstituteIsAcceptedButNotPaidAsAWin()
    {
        var (backend, player, truck) = await StartWithAllowedTruck();
        await using var _ = backend;
        var tournament = (await Enter(player, 1))[0]!;
        var id = (string)tournament["ID"]!;
        await player.Execute(StartText(id, truck.ConfigKey, (string)(await ListPlayers(player, id))[0]!["UserID"]!));
        backend.Clock.Pass(120);

        await player.Execute(FinishText(id, truck.ConfigKey, TruckLook.Write(truck), DriveOwnTruck(truck, tournament).Replay, 110_000, win: true));

        var statistics = (await player.LogIn())["GameStatistics"]!;
        Assert.Equal((0, 1), ((int)statistics["RacesWon"]!, (int)statistics["RacesLost"]!));
    }

    /// <summary>The player wears a decal that the game has lost since.</summary>
    [Fact]
    public async Task AClockThatWasAheadCostsNoResultAndPaysNoPrizeTwice()
    {
        var (backend, player, truck) = await StartWithAllowedTruck();
        await using var _ = backend;
        var stored = backend.Services.Players.FindById(player.Id)!;
        stored.Profile.Trucks[^1].Decals = truck.Decals = [new TruckDecal { DecalTextureId = "gone", Matrix4x4 = new float[16], LayerMask = 1 }];
        backend.Services.Players.Save(player.Identity, stored);
        var begin = backend.Clock.Now;
        var (tournament, timeMs) = await EnterAndRace(backend, player, truck);
        var id = (string)tournament["ID"]!;
        Assert.DoesNotContain("gone", (string)(await ListPlayers(player, id)).Single(row => (string)row!["UserID"]! == player.Id)!["TruckVisuals"]!);

        await At(begin.AddDays(14));
        var back = await At(begin.AddMinutes(10));
        Assert.Equal((id, timeMs), ((string)(await Enter(back, 1))[0]!["ID"]!, (int)(await Enter(back, 1))[0]!["Time"]!));

        var reward = $"mutation{{profile_daily_tournament_get_reward(ID:\"#id\",TournamentID:\"{id}\"){{Contains{{Gold}}}}}}";
        await (await At(DateTimeOffset.FromUnixTimeSeconds((long)tournament["FinishTime"]!))).Execute(reward);
        await At(begin.AddDays(14));
        back = await At(begin.AddMinutes(20));
        Assert.True((bool)(await Enter(back, 1))[0]!["Rewarded"]!);
        await At(DateTimeOffset.FromUnixTimeSeconds((long)tournament["FinishTime"]!));
        Assert.Equal("DailyTournamentRewardAlreadyGivenException", await (await backend.Join()).Refused(reward));

        Task<TestPlayer> At(DateTimeOffset time)
        {
            backend.Clock.Now = time;
            return backend.Join();
        }
    }

    /// <summary>While the clock is ahead the player also enters a tournament, which clears old results away.</summary>
    [Fact]
    public async Task APrizeThatWaitsOutlivesAClockThatIsAheadAndIsPaidOnce()
    {
        var (backend, player, truck) = await StartWithAllowedTruck();
        await using var _ = backend;
        var (tournament, _) = await EnterAndRace(backend, player, truck);
        var id = (string)tournament["ID"]!;
        var (right, ahead) = (Moment("FinishTime").AddHours(1), Moment("ExpireTime").AddHours(1));
        var reward = $"mutation{{profile_daily_tournament_get_reward(ID:\"#id\",TournamentID:\"{id}\"){{Contains{{Items Gold Silver}}}}}}";

        backend.Clock.Now = ahead;
        player = await backend.Join();
        Assert.DoesNotContain((await Enter(player, 1)).AsArray(), own => (string)own!["ID"]! == id);
        Assert.Equal("DailyTournamentNotFoundException", await player.Refused(reward));

        backend.Clock.Now = right;
        player = await backend.Join();
        Assert.Equal(13, (await ListPlayers(player, id)).Count);
        var prize = (await player.Execute(reward))["Contains"]!;
        Assert.True((int)prize["Gold"]! + (int)prize["Silver"]! + prize["Items"]!.AsArray().Count > 0);

        backend.Clock.Now = ahead;
        await backend.Join();
        backend.Clock.Now = right;
        Assert.Equal("DailyTournamentNotFoundException", await (await backend.Join()).Refused(reward));

        DateTimeOffset Moment(string stamp) => DateTimeOffset.FromUnixTimeSeconds((long)tournament[stamp]!);
    }

    [Fact]
    public async Task AClockThatIsPutRightDuringARaceCostsNoResult()
    {
        var (backend, player, truck) = await StartWithAllowedTruck();
        await using var _ = backend;
        var (right, ahead) = (backend.Clock.Now, backend.Clock.Now.AddDays(3));
        backend.Clock.Now = ahead;
        player = await backend.Join();
        var tournament = (await Enter(player, 1))[0]!;
        var race = DriveOwnTruck(truck, tournament);
        await player.Execute(StartText((string)tournament["ID"]!, truck.ConfigKey, ""));

        backend.Clock.Now = right;
        backend.Clock.Pass(120);
        await player.Execute(FinishText((string)tournament["ID"]!, truck.ConfigKey, TruckLook.Write(truck), race.Replay, race.TimeMs));

        backend.Clock.Now = ahead;
        Assert.Equal(race.TimeMs, Time((await backend.Join()).Profile["DailyTournaments"]![0]));
    }

    [Fact]
    public async Task WhoeverUpdatesTheGameDuringATournamentRacesNoMoreButTakesThePrize()
    {
        var (backend, player, truck) = await StartWithAllowedTruck();
        await using var _ = backend;
        var (tournament, _) = await EnterAndRace(backend, player, truck);
        var id = (string)tournament["ID"]!;
        var stored = backend.Services.Players.FindById(player.Id)!;
        stored.Profile.DailyTournaments[0] = stored.Profile.DailyTournaments[0] with { Version = "7.7" };
        backend.Services.Players.Save(player.Identity, stored);

        Assert.Equal("DailyTournamentWrongAppVersionException", await player.Refused(StartText(id, truck.ConfigKey, "")));
        Assert.Contains(player.Id, (await ListPlayers(player, id)).Select(static row => (string)row!["UserID"]!));
        backend.Clock.Now = DateTimeOffset.FromUnixTimeSeconds((long)tournament["FinishTime"]!);
        var later = await backend.Join();
        var prize = await later.Execute($"mutation{{profile_daily_tournament_get_reward(ID:\"#id\",TournamentID:\"{id}\"){{Contains{{Items Gold Silver}}}}}}");
        Assert.True((int)prize["Contains"]!["Gold"]! + (int)prize["Contains"]!["Silver"]! + prize["Contains"]!["Items"]!.AsArray().Count > 0);
    }

    [Fact]
    public async Task AnEntryBeyondTheLastPrizeEndsQuietly()
    {
        var (backend, player, truck) = await StartWithAllowedTruck();
        await using var _ = backend;
        backend.Services.Economy.Rows.DailyTournamentsRewards.RemoveAll(row => row.Position > 10);
        var tournament = (await Enter(player, 1))[0]!;
        var id = (string)tournament["ID"]!;
        await player.Execute(StartText(id, truck.ConfigKey, ""));
        backend.Clock.Pass(120);
        await player.Execute(FinishText(id, truck.ConfigKey, TruckLook.Write(truck), DriveOwnTruck(truck, tournament).Replay, 110_000));

        backend.Clock.Now = DateTimeOffset.FromUnixTimeSeconds((long)tournament["FinishTime"]!);
        var later = await backend.Join();

        Assert.True((bool)later.Profile["DailyTournaments"]![0]!["Rewarded"]!);
        var prize = await later.Execute($"mutation{{profile_daily_tournament_get_reward(ID:\"#id\",TournamentID:\"{id}\"){{Contains{{Gold Silver}}}}}}");
        Assert.Equal(0, (int)prize["Contains"]!["Gold"]! + (int)prize["Contains"]!["Silver"]!);
    }

    static async Task<JsonNode> Enter(TestPlayer player, int tier) => (await player.Execute(
        $"mutation{{profile_daily_tournament_register(ID:\"#id\",TruckTier:{tier},AppVersion:\"{GameVersion.Number}\"){{{Fields}}}}}"))["DailyTournaments"]!;

    static async Task<(JsonNode Tournament, int TimeMs)> EnterAndRace(TestBackend backend, TestPlayer player, TruckServerData truck)
    {
        var tournament = (await Enter(player, 1))[0]!;
        var id = (string)tournament["ID"]!;
        var race = DriveOwnTruck(truck, tournament);
        await player.Execute(StartText(id, truck.ConfigKey, ""));
        backend.Clock.Pass(120);
        await player.Execute(FinishText(id, truck.ConfigKey, TruckLook.Write(truck), race.Replay, race.TimeMs));
        return (tournament, race.TimeMs);
    }

    static bool Admits(JsonNode tournament, string key) => (int)tournament["Tier"]! == (int)Economy.Truck(key).Tier
        && (tournament["ConfigKey"]!.AsArray() is { Count: > 0 } keys
            ? keys.GetValues<string>().Contains(key)
            : tournament["Brand"]!.AsArray().GetValues<string>().Contains(Economy.Truck(key).Brand));

    static int Time(JsonNode? player) => (int)player!["Time"]!;

    static async Task<JsonArray> ListPlayers(TestPlayer player, string id) => (await player.Execute(
        $"query{{profile_daily_tournament_players(ID:\"#id\",TournamentID:\"{id}\"){{UserID Time Nickname Avatar{{Face}} TruckVisuals}}}}")).AsArray();

    static string StartText(string id, string truck, string opponent) =>
        $"mutation{{profile_daily_tournament_race_start(ID:\"#id\",TournamentID:\"{id}\",TruckConfigKey:\"{truck}\",OpponentID:\"{opponent}\"){{Profile{{Fuel{{Count}}}} Replay}}}}";

    static string FinishText(string id, string truck, string look, string replay, int timeMs, bool win = false) =>
        $"mutation{{profile_daily_tournament_race_finish(ID:\"#id\",TournamentID:\"{id}\",TruckVisuals:\"{look}\",Replay:\"{replay}\",TruckConfigKey:\"{truck}\","
        + $"RaceStatistics:{{Win:{(win ? "true" : "false")},PerfectStart:false,PerfectShifts:0,GoodShifts:0,Time:{timeMs}}},RacePerformanceStatistics:{{}}){{Profile{{Gold {Fields}}} Reward{{RacePrize}}}}}}";

    static (string Replay, int TimeMs) DriveOwnTruck(TruckServerData truck, JsonNode tournament, float late = 0)
    {
        var race = Trucks.RaceOf(truck, JsonConvert.DeserializeObject<DailyTournamentServerData>(tournament.ToJsonString()));
        var replay = RaceJudge.NitrousMoments.Select(moment => race.Drive(() => late, moment)).MinBy(driven => race.TimeOf(driven))!;
        return (replay.ToCompessedBase64(), race.TimeOf(replay)!.Value);
    }

    static async Task<(TestBackend, TestPlayer, TruckServerData)> StartWithAllowedTruck()
    {
        var (backend, player) = await TestBackend.StartWith("Gold:1000,story:\"Tier1_2\"");
        await player.Execute("mutation{profile_tutorial_step(ID:\"#id\",Step:11)}");
        var brand = (string)player.Profile["DailyTournamentsInfoCurrent"]![0]!["Brand"]![0]!;
        var rows = new EconomyCatalog(TestBackend.Content).Rows;
        var row = rows.ShopTrucks.First(row => row.CanBuyForGold && rows.Trucks.Exists(truck => truck.ConfigKey == row.ConfigKey && truck.Brand == brand && (int)truck.Tier == 1));
        await player.BuyTruck(row.ShopId);
        return (backend, player, new TruckServerData { ConfigKey = row.ConfigKey, PrefabName = row.PrefabName, Stars = row.Stars });
    }
}
