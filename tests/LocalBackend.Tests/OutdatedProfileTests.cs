/*
 * Edits a stored profile so that it names a race and a part which do not exist, restarts the
 * backend on the same folder, and checks that the player can still log in, race and advance.
 */
using Drayline.LocalBackend.Store;

namespace Drayline.LocalBackend.Tests;

public class OutdatedProfileTests
{
    [Fact]
    public async Task TheCareerGoesOnWhenTheNextRaceAndAFittedPartHaveLeftTheDocuments()
    {
        var folder = Directory.CreateTempSubdirectory("drayline-backend-").FullName;
        var backend = await TestBackend.Start(folder: folder);
        await (await backend.Join()).BuyTruck("truck_T1_Grendal_G63");
        using (var store = Database.Open(Path.Combine(folder, "backend.db")))
        {
            store.PrepareForChanges();
            // The inner json() makes SQLite store an array; without it Items would become a plain
            // string.
            store.Run("""
                UPDATE players SET state = json_set(state,
                    '$.Profile.Progress[0].StoryUID', 'Gone', '$.Profile.Trucks[0].Items', json('[{"ItemId":"Wing","Count":1}]'))
                """);
        }
        await using var later = await backend.Restart();
        var player = await later.Join();
        // Logging in leaves the unknown race in place; only the finished Tier1_0 below moves the
        // career on, to Tier1_1.
        Assert.Equal("Gone", (string?)player.Profile["Progress"]![0]!["StoryUID"]);

        await player.StartRace("story", "Tier1_0");
        later.Clock.Pass(30);
        await player.Execute(TestPlayer.FinishText("story", "Tier1_0", timeMs: 20_000));

        Assert.Equal("Tier1_1", (string?)(await player.LogIn())["Progress"]![0]!["StoryUID"]);
    }
}
