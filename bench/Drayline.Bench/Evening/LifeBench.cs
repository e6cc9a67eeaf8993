using System.Diagnostics;

namespace Drayline.Bench.Evening;

/// <summary>
/// One player's whole life at a backend that grants no favours: the first start, all lessons, and then day after day until the last boss
/// is beaten and everything was tried. It shall lead into every state and window of the game.
/// </summary>
static class LifeBench
{
    const int MostDays = 60;

    /// <summary>What such a life never meets, with the tests that lead there. <c>EveryWindowTests</c> opens each window.</summary>
    static readonly Dictionary<string, string> elsewhere = new()
    {
        ["Garage: RateSuggestionPopupState"] = "RareStateTests",
        ["Garage: SalePopupState"] = "OfferTests",
        ["Home tutorials: RaceLadderHomeMenuTutorialState"] = "RareStateTests",
        ["Race map tutorials: RaceLadderRaceSelectionTutorialState"] = "RareStateTests",
        ["DebugDynoTestWindow"] = "DynoTests",
        ["DebugWindow"] = "DebugOptionsTests",
        ["DialogQuestionWindow"] = "TalkTests",
        ["DropChanceWindow"] = "EveryWindowTests",
        ["FadeWindow"] = "EveryWindowTests",
        ["MessageBoxWindow"] = "MessageBoxTests",
        ["MigrationChangesWindow"] = "EveryWindowTests",
        ["NotEnoughMoneyWindow"] = "EveryWindowTests",
        ["PlayerProgressConflictWindow"] = "SignInFlowTests",
        ["RateSuggestionWindow"] = "RareStateTests",
        ["SalePopupWindow"] = "OfferTests",
        ["UserReportWindow"] = "DebugOptionsTests",
        ["ZevezeRizazaTestWindow"] = "EveryWindowTests",
    };

    /// <summary>One of the things that the player tries, from the middle of the career.</summary>
    /// <returns>Whether there is such a thing.</returns>
    public static bool Try(string plan)
    {
        var isKnown = false;
        Evenings.Play(CareerPoint.Rich, isTold: false, player =>
        {
            player.GoHome();
            var life = new LifePlayer(player);
            isKnown = life.Plans.Contains(plan);
            if (!isKnown)
            {
                Console.WriteLine($"The player has no plan \"{plan}\". There are:\n  {string.Join("\n  ", life.Plans)}");
                return;
            }
            life.Try(plan);
            Console.WriteLine($"{player.Diary}\n{plan}: done, with {player.Faults.Count} errors\n{string.Join('\n', player.Faults)}");
        });
        return isKnown;
    }

    public static bool Run()
    {
        var watch = Stopwatch.StartNew();
        var folder = Directory.CreateTempSubdirectory("life");
        try
        {
            using var player = new SoftwarePlayer(folder.FullName, isTold: true);
            var life = new LifePlayer(player, text => Console.WriteLine($"{text} ({watch.Elapsed.TotalSeconds:0} s)"));
            new NewPlayer(player).PlayTheFirstEvening();
            while (life.Days < MostDays && !(life.HasWonAll && life.Seen.Unseen.All(elsewhere.ContainsKey)))
                life.LiveADay();

            var missed = life.Seen.Unseen.Where(static place => !elsewhere.ContainsKey(place)).ToArray();
            Console.WriteLine($"The last boss is {(life.HasWonAll ? "" : "not ")}beaten. No error, no refusal, and the accounts agree each night.");
            Console.WriteLine(string.Join('\n', life.Seen.Unseen.Select(static place => $"  {place} is left to {elsewhere.GetValueOrDefault(place, "NOBODY")}")));
            Console.WriteLine(string.Join('\n', life.Plans.Select(static plan => "  never possible: " + plan)));
            return life.HasWonAll && missed.Length == 0;
        }
        catch (InvalidOperationException failure)
        {
            Console.WriteLine(failure);
            return false;
        }
        finally
        {
            folder.Delete(recursive: true);
        }
    }
}
