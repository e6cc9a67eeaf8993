/*
 * Starts the game against its own backend with the device clock an hour behind or ahead, and
 * checks that the time used for signing stays within one minute of TestDate.Start.
 */
using Drayline.Core;

namespace Drayline.Game.Tests.App;

/// <summary>The computer's clock is wrong by an hour, in both directions.</summary>
public sealed class WrongClockTests
{
    [Theory]
    [InlineData(-1)]
    [InlineData(1)]
    public void TheLoginGoesByTheServersClock(int hours)
    {
        using var backend = new OwnBackend();
        using var stage = new Stage(backend.Options, TestDate.Start.AddHours(hours));
        stage.Manager.StartGame();
        stage.Game.Until(() => Managers.Player.IsProfileApplied.CurrentValue, atMost: 30);
        Assert.Equal(0, (AWS.SigningDateTime.Get - TestDate.Start.UtcDateTime).TotalMinutes, 1.0);
    }
}
