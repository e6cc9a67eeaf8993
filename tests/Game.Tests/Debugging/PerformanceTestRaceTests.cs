/*
 * Checks the races that the "Performance Test" option plays by itself: the outcome is the chosen
 * one, the race repeats, and frame length does not change its time. The tests enter the option,
 * start a race and step the game until its state equals End, then watch where it goes next.
 */
using Drayline.Core;
using Drayline.Core.Events;
using Drayline.Server;
using static Drayline.Game.Tests.Debugging.ConsoleStage;

namespace Drayline.Game.Tests.Debugging;

public sealed class PerformanceTestRaceTests
{
    const string End = "MainRace/PerformanceTest-EndRace";

    [Theory]
    [InlineData("PerformanceTestWin", true)]
    [InlineData("PerformanceTestLose", false)]
    public void TheSameTruckWinsAgainInTheSameTimeAndItCostsNoFuel(string test, bool wins)
    {
        using var stage = AtHome();
        var game = stage.Game;
        // With the fuel gone beforehand, a race that cost any could not start.
        stage.Run("Zero Fuel");
        Enter("Performance Test", test);
        stage.Run("Farm_Day");
        List<float> times = [];

        // Frames of another length must not change the race.
        foreach (var frameTime in new[] { 1 / 60.0, 1 / 23.0 })
        {
            for (var time = 0.0; stage.State != End; time += frameTime)
            {
                // The time is simulated, so a race that never ends fails after 300 seconds of game
                // time instead of hanging.
                Assert.True(time < 300, stage.State);
                game.Frame(dt: frameTime);
            }
            var race = RaceSceneController.Instance!;
            Assert.Equal(wins, race.IsLocalPlayerWinner);
            Assert.True(game.Shows("LocalPlayerRaceCarView") && game.Shows("OtherCarRaceCarView"));
            times.Add((wins ? race.LocalCarController : race.OtherCarController)!.FinishTime);
            // The race restarts by itself. Without waiting for the preview, the state would still
            // be End and the second round would finish at once with the old race's time.
            game.Until(() => stage.State.EndsWith("PreviewRace"), atMost: 30);
        }
        Assert.Equal(times[0], times[1], 0.0005);
    }

    [Fact]
    public void ARaceOfTheCareerIsRepeatedUntilTheFuelEndsAndThenRacesAreUsualAgain()
    {
        using var stage = AtHome();
        var game = stage.Game;
        var level = Managers.Player.Tiers[0].SeriesLevels[0];
        // The profile gets exactly the fuel of one such race, so one can be run and the next
        // attempt ends in the garage.
        game.Await(Backend.AdminProfileModifyFuel(level.RaceConfigServerData!.Fuel));
        Enter("Performance Test", "PerformanceTestWin");
        MainEventsHelper.ToGame(level);

        game.Until(() => stage.State == End, atMost: 90);
        game.Until(() => stage.State.StartsWith("MainGarage"), atMost: 30);

        Enter("Performance Test", "None");
        stage.Run("Farm_Day");
        Assert.Equal("MainRace/PreviewRace", stage.State);
    }
}
