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
