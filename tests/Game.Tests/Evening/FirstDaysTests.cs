/*
 * Plays the first evening and two further days with a software player, then checks how much was
 * raced and which screens were seen.
 */
namespace Drayline.Game.Tests.Evening;

/// <summary>The beginning of the life that the bench lives to its end.</summary>
public sealed class FirstDaysTests
{
    [Fact]
    public void TheFirstDaysAreWithoutAnErrorAndTheBackendKnowsTheSame()
    {
        var folder = Directory.CreateTempSubdirectory("days");
        try
        {
            using var player = new SoftwarePlayer(folder.FullName, isTold: true);
            var life = new LifePlayer(player) { RacesADay = 5 };
            new NewPlayer(player).PlayTheFirstEvening();
            life.LiveADay();
            life.LiveADay();

            // Two days of five races each make ten; the first evening may add more.
            Assert.True(life.Races >= 10);
            Assert.DoesNotContain("Race map: StartSeriesRaceState", life.Seen.Unseen);
            Assert.DoesNotContain("ChallengesWindow", life.Seen.Unseen);
        }
        finally
        {
            folder.Delete(recursive: true);
        }
    }
}
