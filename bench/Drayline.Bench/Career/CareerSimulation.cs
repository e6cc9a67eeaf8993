using Drayline.Config;
using Drayline.Core.PerformanceIndex;
using Velmora.Helpers;

namespace Drayline.Bench.Career;

/// <summary>Lets many players of all kinds play the whole career and prints how it went for them.</summary>
static class CareerSimulation
{
    const int MostDays = 300;

    static readonly AdditionalConfig rows = Documents.Economy;

    static readonly Habits[] kinds =
    [
        new("careful", Hands.Careful),
        new("average", Hands.Average),
        new("bad", Hands.Bad),
        new("no gold", Hands.Average, SpendsGold: false),
        new("never saves", Hands.Average, Saves: false),
    ];

    // Races of an average player until a tier opens.
    static readonly Dictionary<CarTierEnum, (int From, int To)> targets = new()
    {
        [CarTierEnum.TIER_2] = (20, 35),
        [CarTierEnum.TIER_3] = (70, 110),
        [CarTierEnum.TIER_4] = (160, 240),
        [CarTierEnum.TIER_5] = (300, 420),
    };

    public static bool Run(int players)
    {
        Console.WriteLine($"{players} players of each kind, {CareerPlayer.RacesADay} races a day, middle values. Races until a tier opens (day), cash then.\n");
        Console.WriteLine($"{"player",-12}{"tier 2",16}{"tier 3",16}{"tier 4",16}{"tier 5",16}{"all won",9}{"trucks",8}{"levels",8}{"won",6}{"close",7}{"wait/day",10}{"dead ends",11}");
        var missed = new List<string>();
        var shown = new Dictionary<Difficulty, (int Races, int Wins)>();
        foreach (var kind in kinds)
        {
            var runs = PlayAll(kind, players, missed);
            Console.Write($"{kind.Name,-12}");
            foreach (var (tier, (from, to)) in targets)
            {
                var opened = runs.Where(run => run.Player.Opened.ContainsKey(tier)).Select(run => run.Player.Opened[tier]).ToList();
                if (opened.Count < runs.Count)
                {
                    missed.Add($"{kind.Name}: {runs.Count - opened.Count} players never open {tier}");
                    Console.Write($"{"never",16}");
                    continue;
                }
                var races = Middle(opened, open => open.Race);
                Console.Write($"{$"{races} ({Middle(opened, open => open.Day)}) {Middle(opened, open => open.Cash) / 1000}k",16}");
                if (kind.Name == "average" && (races < from || races > to))
                    missed.Add($"average: {tier} opens after {races} races, not {from} to {to}");
            }
            var close = Middle(runs, run => 100 * run.Player.Close / run.Player.Races);
            Console.WriteLine($"{Middle(runs, run => run.Player.Races),9}{Middle(runs, run => run.Trucks),8}{Middle(runs, run => run.Player.Levels),8}"
                + $"{Middle(runs, run => 100 * run.Player.Wins / run.Player.Races),5}%{close,6}%{Middle(runs, run => (int)(run.Player.Waited / run.Player.Days / 60)),6} min{runs.Count(run => run.Player.DeadEnd is not null),11}");
            var lost = 100 * runs.Count(run => run.Player.HasLostFirstMeeting) / players;
            if (lost < 80)
                missed.Add($"{kind.Name}: only {lost} % lose the first meeting with {rows.Story[0].Racer}, after which nitrous is sold");
            if (kind.Name != "average")
                continue;
            if (close is < 30 or > 50)
                missed.Add($"average: {close} % close finishes, not 30 to 50 %");
            foreach (var (difficulty, count) in runs.SelectMany(run => run.Player.Shown))
                shown[difficulty] = (shown.GetValueOrDefault(difficulty).Races + count.Races, shown.GetValueOrDefault(difficulty).Wins + count.Wins);
        }
        Console.WriteLine("\nWhat the game calls a race, and how often an average player wins it:");
        foreach (var (difficulty, count) in shown.OrderBy(entry => entry.Key))
            Console.WriteLine($"  {difficulty,-12}{100 * count.Wins / count.Races,4}% of {count.Races / players} races");
        Console.WriteLine(missed.Count == 0 ? "\nAll targets met." : "\nMissed:\n" + string.Join('\n', missed.Distinct()));
        return missed.Count == 0;
    }

    /// <summary>One player's diary.</summary>
    public static void Tell(string kind, int days)
    {
        using var server = new CareerServer();
        var player = new CareerPlayer(server, kinds.First(entry => entry.Name == kind), 1) { Diary = Console.WriteLine }.Play(days);
        Console.WriteLine(player.DeadEnd is { } end ? "Dead end: " + end : "");
        foreach (var refusal in server.Refusals.CountBy(refusal => refusal))
            Console.WriteLine($"Refused {refusal.Value} times: {refusal.Key}");
    }

    static List<(CareerPlayer Player, int Trucks)> PlayAll(Habits kind, int players, List<string> missed)
    {
        var runs = new (CareerPlayer Player, int Trucks)[players];
        var refusals = new List<string>();
        Parallel.For(0, players, new ParallelOptions { MaxDegreeOfParallelism = 4 }, () => new CareerServer(), (seed, _, server) =>
        {
            var player = new CareerPlayer(server, kind, seed).Play(MostDays);
            runs[seed] = (player, server.Profile.Trucks.Count);
            lock (refusals)
            {
                refusals.AddRange(server.Refusals);
                if (player.DeadEnd is { } end)
                    missed.Add($"{kind.Name}: dead end in {player.Opened.Keys.Max()}: {end}");
            }
            return server;
        }, server => server.Dispose());
        foreach (var refusal in refusals.CountBy(refusal => refusal))
            missed.Add($"{kind.Name}: the backend refused {refusal.Value} times: {refusal.Key}");
        return [.. runs];
    }

    static int Middle<T>(IReadOnlyCollection<T> all, Func<T, int> value) => all.Select(value).Order().ElementAt(all.Count / 2);
}
