/*
 * Plays one race with the game published into the folder that DRAYLINE_PUBLISHED names, and skips
 * without it. The publishing side reports through files beside that folder, ending in .ended and
 * .log.
 */
namespace Drayline.EndToEnd;

public sealed class PublishedGameTests : IDisposable
{
    readonly string home = Directory.CreateTempSubdirectory("drayline").FullName;

    public void Dispose() => Directory.Delete(home, recursive: true);

    [Fact]
    public void ThePublishedFolderPlaysAWholeRace()
    {
        var folder = Environment.GetEnvironmentVariable("DRAYLINE_PUBLISHED");
        Assert.SkipWhen(folder is null, "The whole ./check publishes the game for this test.");
        // It does so beside the other tests, and says when it has ended.
        SpinWait.SpinUntil(() => File.Exists(folder + ".ended"), TimeSpan.FromMinutes(15));
        // The message is put together before the check, so the .log file must exist even when
        // publishing went well.
        Assert.True(File.Exists(Path.Combine(folder!, "THIRD-PARTY-NOTICES.md")), $"Publishing failed.\n{File.ReadAllText(folder + ".log")}");

        using var game = RunningGame.Published(folder!, home);
        new NewPlayer(game).PlayTheFirstRace();
        Assert.True(game.Lines.HasWon);
        Assert.Equal(0, game.Close());
    }
}
