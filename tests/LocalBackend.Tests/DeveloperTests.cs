using System.Text;
using System.Text.Json.Nodes;
using Velmora.Utils;

namespace Drayline.LocalBackend.Tests;

public class DeveloperTests
{
    const string OutOfStep = "DynamoDB:ConditionalCheckFailedException";
    const string Report = "RaceStatistics:{Win:true,PerfectStart:false,PerfectShifts:0,GoodShifts:0,Time:9000},RacePerformanceStatistics:{}";

    [Fact]
    public async Task AProfileCanBeChangedMemberByMember()
    {
        await using var backend = await TestBackend.Start(developerMode: true);
        var player = await backend.Join();
        Task<JsonNode> Modify(string change, string ask) => player.Execute($"mutation{{admin_profile_modify(ID:\"#id\",Profile:{{{change}}}){{{ask}}}}}");

        await Modify("story:\"Tier2_1\",ladder_1:\"Ladder1_3\"", "Gold");
        await Modify("fuel:3,Items:[{ItemId:\"Fairhaul_Tyres_Rare\",Count:7}]", "Gold");
        await Modify("Items:[{ItemId:\"Fairhaul_Tyres_Rare\",Count:2}]", "Gold");
        await Modify("high_stakes_reward_day:11,daily_reward_day:6", "HighStakes{Day Available}");
        var profile = await player.LogIn();

        Assert.Null(profile["Progress"]![0]!["StoryUID"]);
        Assert.Equal(("Ladder1_4", "Tier2_2"), ((string)profile["Progress"]![0]!["LadderUID"]!, (string)profile["Progress"]![1]!["StoryUID"]!));
        Assert.Equal((3, 2, 11, 6), ((int)profile["Fuel"]!["Count"]!, (int)profile["Items"]![0]!["Count"]!,
            (int)profile["HighStakes"]!["Day"]!, (int)profile["DailyReward"]!["DayIndex"]!));
        await player.Execute("mutation{admin_profile_all_trucks(ID:\"#id\"){ID}}");
        Assert.Equal(46, (await player.LogIn())["Trucks"]!.AsArray().Count);
    }

    [Fact]
    public async Task ABoughtBossTruckAllowsOneMoreDailyRace()
    {
        var (backend, player) = await TestBackend.StartWith("story:\"Tier1_2\"");
        await using var _ = backend;
        const string rematch = "mutation{profile_high_stakes_boss_race_finish(ID:\"#id\"," + Report + "){Reward{RacePrize} Profile{HighStakes{AvailableBossesConfigKeys}}}}";
        const string id = "com.velmora.drayline.highstakes_urban";

        Assert.Equal(OutOfStep, await player.Refused(rematch));
        Assert.Contains("T1_West-Horn_W57_Urban", player.Profile["HighStakes"]!["AvailableBossesConfigKeys"]!.ToJsonString());
        var bought = await player.Execute($"mutation{{profile_iap_complete(ID:\"#id\",ShopId:\"{id}\",TransactionId:\"t\",Receipt:\"local-shop/{id}/t\"){{Contains{{Trucks{{ConfigKey}}}}}}}}");
        Assert.Single(bought["Contains"]!["Trucks"]!.AsArray());
        var end = await player.Execute(rematch);

        Assert.Equal(300, (int)end["Reward"]!["RacePrize"]!);
        Assert.DoesNotContain("T1_West-Horn_W57_Urban", end["Profile"]!["HighStakes"]!["AvailableBossesConfigKeys"]!.ToJsonString());
        Assert.Equal(OutOfStep, await player.Refused(rematch));
    }

    [Fact]
    public async Task ADocumentCanBeReplacedUntilTheNextGoodOne()
    {
        await using var backend = await TestBackend.Start(developerMode: true);
        var player = await backend.Join();
        string Upload(string config) => $"mutation{{admin_dev_config_upload(Name:\"badwords\",MinorVersion:\"8\",Config:\"{config}\")}}";

        await player.Execute(Upload(Compression.CompressBase64("walt\n", Encoding.UTF8)));
        Assert.Equal("NicknameError", await player.Refused("mutation{profile_nickname(ID:\"#id\",Nickname:\"Big Walt\"){Nickname}}"));
        Assert.Equal(OutOfStep, await player.Refused(Upload("nonsense")));
        Assert.Equal("walt\n", Compression.DecompressBase64(await backend.Http.GetStringAsync($"/{GameVersion.Full}/badwords"), Encoding.UTF8));
    }

    [Fact]
    public async Task AProfileOfAnotherVersionIsBroughtUpOrLeftAlone()
    {
        await using var backend = await TestBackend.Start(developerMode: true);
        var player = await backend.Join();
        Task SetVersion(int version) => player.Execute($"mutation{{admin_profile_modify(ID:\"#id\",Profile:{{version:{version}}}){{Gold}}}}");

        await SetVersion(0);
        Assert.Equal("Profile migration required", await player.Refused(TestPlayer.LoginText));
        await player.Execute("mutation{profile_migration}");
        await player.LogIn();
        await SetVersion(2);
        Assert.Equal("Unsupported profile version", await player.Refused(TestPlayer.LoginText));
        Assert.Equal("Unsupported profile version", await player.Refused("mutation{profile_tutorial_step(ID:\"#id\",Step:1)}"));
    }
}
