using Drayline.Core;
using Drayline.EndToEnd;
using Velmora.Utils;

namespace Drayline.Game.Tests.Evening;

/// <summary>The first evening of a player, from the first start to the career that has begun, and the next morning.</summary>
public sealed class WholeEveningTests : IDisposable
{
    readonly string folder = Directory.CreateTempSubdirectory("evening").FullName;

    public void Dispose() => Directory.Delete(folder, recursive: true);

    [Fact]
    public void ANewPlayerFindsHisWayIntoTheCareerAndTomorrowEverythingIsThere()
    {
        string account;
        using (var game = new SoftwarePlayer(folder, isTold: true))
        {
            new NewPlayer(game).PlayTheFirstEvening();
            Assert.True(Managers.Player.Tiers[0].CareerLevels[0].IsCompleted.Value);
            Assert.Empty(game.Faults);
            (account, var real) = game.Account();
            Assert.Equal(real, account);
        }
        using (var game = new SoftwarePlayer(folder))
        {
            game.Game.Until(() => game.State.StartsWith("MainGarage", StringComparison.Ordinal), atMost: 120);
            var (shown, _) = game.Account();
            Assert.Equal(account, shown);
            Assert.True(Managers.Player.Tiers[0].CareerLevels[0].IsCompleted.Value);
            Assert.Empty(game.Faults);
        }
    }
}
