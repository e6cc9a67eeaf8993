using System.Text.Json.Nodes;

namespace Drayline.LocalBackend.Tests;

public sealed class DailyRewardsTests
{
    const string EndLessons = "mutation{profile_tutorial_step(ID:\"#id\",Step:10)}";

    [Fact]
    public async Task TheWelcomeComesOnceWhenTheLessonsAreOver()
    {
        await using var backend = await TestBackend.Start();
        var player = await backend.Join();
        Assert.Empty(player.Profile["MailBox"]!.AsArray());

        await player.Execute(EndLessons);
        var letter = Assert.Single((await player.LogIn())["MailBox"]!.AsArray())!;
        await player.Execute($"mutation{{profile_mailbox_read(ID:\"#id\",MBMUID:\"{letter["MBMUID"]}\",MailBoxMessageIndex:0){{Contains{{Silver}}}}}}");
        await player.Execute(EndLessons);

        Assert.Empty((await player.LogIn())["MailBox"]!.AsArray());
    }

    [Fact]
    public async Task PartsThatWerePromisedBeforeTheFirstTruckFitIt()
    {
        await using var backend = await TestBackend.Start();
        var rows = JsonNode.Parse(File.ReadAllText(Path.Combine(TestBackend.Content, "config", "additional-config.json")))!;
        foreach (var offer in rows["ShopTrucks"]!.AsArray().Where(static row => (bool?)row!["IsForNewUser"] == true))
        {
            var player = await backend.Join("device-" + offer!["ConfigKey"]);
            await player.BuyTruck((string)offer["ShopId"]!);

            var profile = await player.LogIn();

            var parts = profile["DailyQuests"]!.AsArray().Select(static quest => quest!["Reward"]).Concat(profile["HighStakes"]!["List"]!.AsArray())
                .SelectMany(static prize => prize!["Items"]!.AsArray()).Select(static part => (string)part!).ToArray();
            Assert.Equal(3, parts.Length);
            Assert.All(parts, part => Assert.Contains($"_{part.Split('_')[0]}_", (string)offer["ConfigKey"]!));
        }
    }

    [Theory]
    [InlineData("Tier1_1", 500, "T2_Stannard_A_line")]
    [InlineData("Tier2_1", 1000, "T2_Stannard_A_line")]
    [InlineData("Tier5_1", 2500, "T5_Kesterwood_K80")]
    public async Task TheCalendarGrowsWithTheHighestOpenTierAndItsTruckComesOnce(string story, int cash, string truck)
    {
        var (backend, player) = await TestBackend.StartWith($"story:\"{story}\"");
        await using var _ = backend;
        backend.Clock.Pass(TimeSpan.FromDays(1));
        player = await backend.Join();
        JsonNode Day(int number) => player.Profile["DailyReward"]!["List"]![number - 1]!;
        Assert.Equal((cash, truck), ((int)Day(1)["Silver"]!, (string)Day(7)["Trucks"]![0]!["ConfigKey"]!));

        for (var day = 1; day <= 7; day++)
        {
            Assert.True((bool)player.Profile["DailyReward"]!["Available"]!);
            await player.Execute("mutation{profile_daily_reward(ID:\"#id\"){Contains{Silver}}}");
            backend.Clock.Pass(TimeSpan.FromDays(1));
            player = await backend.Join();
        }
        Assert.Contains(player.Profile["Trucks"]!.AsArray(), own => (string)own!["ConfigKey"]! == truck);
        Assert.Equal((cash, 1, 0), ((int)Day(1)["Silver"]!, (int)Day(7)["epic"]!, Day(7)["Trucks"]!.AsArray().Count));
    }

    [Fact]
    public async Task ADayThatAClockPassesTwiceKeepsItsChallenges()
    {
        await using var backend = await TestBackend.Start();
        var player = await backend.Join();
        await player.Execute("mutation{profile_daily_quests_playtime(ID:\"#id\",SecondsAdd:600){Exp}}");
        const string claim = "mutation{profile_daily_quest_complete(ID:\"#id\",Quest:PlayTime){Silver}}";
        await player.Execute(claim);

        foreach (var days in (int[])[-1, 1])
        {
            backend.Clock.Now += TimeSpan.FromDays(days);
            player = await backend.Join();
        }

        Assert.Contains(player.Profile["DailyQuests"]!.AsArray(), static quest => (bool)quest!["Rewarded"]!);
        await player.Refused(claim);
    }
}
