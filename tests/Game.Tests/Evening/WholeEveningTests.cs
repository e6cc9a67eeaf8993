using Drayline.Core;
using Drayline.EndToEnd;

namespace Drayline.Game.Tests.Evening;

/// <summary>The first evening of a player, from the first start to the career that has begun, and the next morning.</summary>
public sealed class WholeEveningTests : IDisposable
{
    readonly string folder = Directory.CreateTempSubdirectory("evening").FullName;

    public void Dispose() => Directory.Delete(folder, recursive: true);

    [Fact]
    public void ANewPlayerFindsHisWayIntoTheCareerAndTomorrowEverythingIsThere()
    {
        using var game = new SoftwarePlayer(folder, isTold: true);
        Assert.Equal(["series won", "career lost", "nitrous bought", "career won"], new NewPlayer(game).PlayTheFirstEvening());
        var evening = Account.Shown();
        Assert.Equal(Account.OnTheServer(game), evening);
        Assert.True(Managers.Player.Tiers[0].CareerLevels[0].IsCompleted.Value);

        game.StartAgain(later: TimeSpan.FromDays(1));
        new NewPlayer(game).ComeBack();
        Assert.Equal(evening, Account.Shown());
        Assert.Empty(game.Faults);
    }

    [Fact]
    public void ClosingTheWindowBeforeAnAnswerHasComeCostsNothingTwiceAndStopsNobody()
    {
        using var game = new SoftwarePlayer(folder, isTold: true);
        var tester = new Quitter(game);
        tester.PlayTheFirstEvening(alsoAtEveryScreen: false);

        Assert.Contains(tester.Moments, static moment => moment.StartsWith("UpgradeNitrous", StringComparison.Ordinal) && moment.Contains("upgrade"));
        var truck = Assert.Single(Managers.Profiles.Current!.Trucks);
        Assert.Equal(1, truck.Upgrades.Values.Sum());
        Assert.True(Managers.Player.Tiers[0].CareerLevels[0].IsCompleted.Value);
    }
}
