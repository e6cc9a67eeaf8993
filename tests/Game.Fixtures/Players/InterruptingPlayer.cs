using System.Text;
using System.Text.RegularExpressions;
using Drayline.Core;
using Velmora.Engine.Data;

namespace Drayline.Fixtures;

/// <summary>A tester who plays the first evening and closes the window at every bad moment, once at each.</summary>
public sealed partial class InterruptingPlayer(SoftwarePlayer player)
{
    readonly HashSet<string> moments = [];
    bool isDue;

    /// <summary>Where the player has closed it.</summary>
    public IReadOnlyCollection<string> Moments => moments;

    /// <summary>Closes it whenever the backend has done something and the game has not heard of it yet.</summary>
    /// <param name="alsoAtEveryScreen">And whenever a state or window appears for the first time in a step of the tutorial.</param>
    public void PlayTheFirstEvening(bool alsoAtEveryScreen)
    {
        player.Connection.Swallows = call => OperationOf(call) is { } operation && IsNew(operation);
        player.Watcher = () =>
        {
            if (isDue || alsoAtEveryScreen && IsNew(player.Place))
            {
                isDue = false;
                // Long enough for the tank to fill: each race that is broken off costs fuel.
                player.StartAgain(later: TimeSpan.FromHours(2));
            }
        };
        new NewPlayer(player).PlayTheFirstEvening(mostSteps: 200);
        (player.Connection.Swallows, player.Watcher) = (null, null);
        player.GoHome();
        player.Wait(10);

        var (shown, real) = (Account.Shown(), Account.OnTheServer(player));
        if (shown != real || player.Faults.Count > 0)
            player.Fail($"The screen shows\n{shown}\nand the server has\n{real}");
    }

    bool IsNew(string moment)
    {
        var isNew = moments.Add($"{Managers.Tutorial?.CurrentStep.CurrentValue}: {moment}");
        isDue |= isNew;
        return isNew;
    }

    static string? OperationOf(HttpCall call) =>
        Mutation().Match(Encoding.UTF8.GetString(call.Body ?? [])) is { Success: true } found ? found.Groups[1].Value : null;

    [GeneratedRegex(@"mutation\s*\{\s*(\w+)")]
    private static partial Regex Mutation();
}
