namespace Drayline.EndToEnd;

public sealed class EveningTests : IDisposable
{
    readonly string home = Directory.CreateTempSubdirectory("drayline").FullName;

    public void Dispose() => Directory.Delete(home, recursive: true);

    /// <summary>The same player goes on through the whole evening in the tests without a window, where it takes seconds.</summary>
    [Fact]
    public void ANewPlayerDrivesHisFirstRaceInTheWindow()
    {
        using var game = new RunningGame(home, "--ignore-focus");
        new NewPlayer(game).PlayTheFirstRace();
        Assert.Equal(0, game.Close());
    }
}
