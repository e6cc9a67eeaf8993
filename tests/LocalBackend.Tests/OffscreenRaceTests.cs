/*
 * Simulates a race for each truck in the economy table, over four distances, and checks that
 * shifting with a delay of 0.3 takes longer than shifting with none.
 */
using Drayline.LocalBackend.Documents;
using Drayline.Physics;

namespace Drayline.LocalBackend.Tests;

public class OffscreenRaceTests
{
    /// <summary>
    /// Static because xUnit makes a new instance for each distance; the content is read once for
    /// all four.
    /// </summary>
    static readonly EconomyCatalog Economy = new(TestBackend.Content);
    static readonly TruckCatalog Trucks = new(File.ReadAllText(Path.Combine(TestBackend.Content, "config", "config.json")), Economy);

    [Theory]
    [InlineData(201)]
    [InlineData(402)]
    [InlineData(804)]
    [InlineData(1609)]
    public void ARecordedRaceOfEachTruckArrivesAndLateShiftsCostTime(int distance)
    {
        foreach (var row in Economy.Rows.Trucks)
        {
            var race = new OffscreenRace(Trucks.Truck(row.ConfigKey), new CarUpgradeSetup(), distance);

            // Only this replay goes through its compressed text and back, so its time is taken
            // from the decoded copy.
            var quick = Replay.CreateFromCompessedBase64(race.Drive(() => 0).ToCompessedBase64());
            var slow = race.Drive(() => 0.3f);

            var message = $"{row.ConfigKey} {race.TimeOf(quick)} {race.TimeOf(slow)}";
            Assert.True(race.TimeOf(quick) < race.TimeOf(slow), message);
        }
    }
}
