namespace Drayline.EndToEnd;

public sealed class PublishedGameTests : IDisposable
{
    readonly string home = Directory.CreateTempSubdirectory("drayline").FullName;

    public void Dispose() => Directory.Delete(home, recursive: true);

    /// <summary>A release build tells nothing of its buttons, so this player knows only the keys of the README.</summary>
    [Fact]
    public void ThePublishedFolderPlaysUpToTheFirstGreenLight()
    {
        var folder = Environment.GetEnvironmentVariable("DRAYLINE_PUBLISHED");
        Assert.SkipWhen(folder is null, "The whole ./check publishes the game for this test.");
        // It does so beside the other tests, and says when it has ended.
        SpinWait.SpinUntil(() => File.Exists(folder + ".ended"), TimeSpan.FromMinutes(15));
        Assert.True(File.Exists(Path.Combine(folder!, "THIRD-PARTY-NOTICES.md")), $"Publishing failed.\n{File.ReadAllText(folder + ".log")}");

        using var game = RunningGame.Published(folder!, home);
        game.UntilLogged("Ready after");
        for (var tries = 0; tries < 100 && !game.Log.Contains("Green light"); tries++)
        {
            game.Press("Return");
            game.Press("space");
            game.Wait(1);
        }

        game.UntilLogged("Green light");
        Assert.Equal(0, game.Close());
    }
}
