/*
 * Plays a new player's first evening in the real window, then starts the program again on the same
 * home folder. That folder is made for the test and deleted after it.
 */
namespace Drayline.EndToEnd;

public sealed class EveningTests : IDisposable
{
    readonly string home = Directory.CreateTempSubdirectory("drayline").FullName;

    public void Dispose() => Directory.Delete(home, recursive: true);

    /// <summary>With DRAYLINE_PICTURES=folder it leaves a picture of the screen before each press.</summary>
    [Fact]
    public void ANewPlayerPlaysHisFirstEveningInTheWindowAndComesBack()
    {
        using (var game = new RunningGame(home, "--ignore-focus"))
        {
            Assert.Equal(
                ["series won", "career lost", "nitrous bought", "career won", "chest opened", "part fitted", "present taken"],
                new NewPlayer(game).PlayTheFirstEvening());
            Assert.Equal(0, game.Close());
        }
        using (var game = new RunningGame(home, "--ignore-focus"))
        {
            new NewPlayer(game).ComeBack();
            // Lines is new with each RunningGame, so null shows that this second run has reported
            // no race result.
            Assert.Null(game.Lines.HasWon);
            Assert.Equal(0, game.Close());
        }
    }
}
