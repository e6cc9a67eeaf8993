using Drayline.Core;
using Drayline.EndToEnd;

namespace Drayline.Game.Tests.Evening;

/// <summary>The first evening of a player, from the first start to the career that has begun, and the next morning.</summary>
public sealed class WholeEveningTests : IDisposable
{
    readonly string folder = Directory.CreateTempSubdirectory("evening").FullName;

    public void Dispose() => Directory.Delete(folder, recursive: true);

    [Fact]
    public void ANewPlayerFindsHisWayIntoTheCareer()
    {
        string account;
        using (var game = new SoftwarePlayer(folder, isTold: true))
        {
            var player = new NewPlayer(game);
            player.PlayTheFirstRace();
            TestContext.Current.TestOutputHelper?.WriteLine(player.Diary + $"\n{game.Lines.ShiftMoments} shifts");
            Assert.Empty(game.Faults);
            (account, var real) = game.Account();
            Assert.Equal(real, account);
        }
    }
}
