using System.Globalization;

namespace Drayline.Game.Tests.Evening;

/// <summary>
/// Players who press anything at any time, over a connection that loses one answer in twenty. DRAYLINE_SEEDS=5 and
/// DRAYLINE_PRESSES=10000 ask for more of them, and for longer evenings.
/// </summary>
public sealed class AnyPressTests : IDisposable
{
    readonly string folder = Directory.CreateTempSubdirectory("anything").FullName;

    public void Dispose() => Directory.Delete(folder, recursive: true);

    static int Wish(string name, int usual) =>
        int.TryParse(Environment.GetEnvironmentVariable(name), CultureInfo.InvariantCulture, out var wish) ? wish : usual;

    public static TheoryData<int> Seeds => [.. Enumerable.Range(Wish("DRAYLINE_FIRST_SEED", 1), Wish("DRAYLINE_SEEDS", 1))];

    [Theory]
    [MemberData(nameof(Seeds))]
    public void NothingBreaksAndNobodyGetsStuck(int seed)
    {
        // So many presses without any change, and nobody believes that something will happen.
        const int patience = 100;

        using var player = new SoftwarePlayer(folder, seed);
        player.Connection.LosesOneIn = 20;
        var (place, since) = ("", 0);
        SortedDictionary<string, int> visits = [];
        for (var i = 0; i < Wish("DRAYLINE_PRESSES", 150); i++)
        {
            player.PressAnything();
            Assert.True(player.Faults.Count == 0, $"Press {i}: {player.Faults.FirstOrDefault()}");
            if (player.Place != place)
                (place, since) = (player.Place, i);
            visits[player.State] = visits.GetValueOrDefault(player.State) + 1;
            Assert.True(i - since < patience, $"Press {i}: stuck in {place}\n{player.Diary}");
            if (player.Game.HasQuit)
                break;
        }
        TestContext.Current.TestOutputHelper?.WriteLine(string.Join('\n', visits.Select(static visit => $"{visit.Value,6} {visit.Key}")));
        if (player.Game.HasQuit)
            return;
        var (shown, real) = player.Account();
        Assert.Equal(real, shown);
    }
}
