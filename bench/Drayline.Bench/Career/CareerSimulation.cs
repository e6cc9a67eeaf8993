/*
 * Plays careers with simulated players of several kinds and holds the results against fixed
 * targets. Run plays each kind twice: careers with PlaysHours off feed the tables and the checks
 * in Missed, those with it on feed only PrintEvenings. Missed targets, dead ends and refusals of
 * the backend gather in one list, and Run returns true only when that list stays empty. Tell plays
 * a single career instead and prints its diary.
 */
using Drayline.Config;
using Velmora.Helpers;

namespace Drayline.Bench.Career;

/// <summary>Lets many players of all kinds play the whole career and prints how it went for them.</summary>
static class CareerSimulation
{
    const int MostDays = 300;

    /// <summary>Minutes that anybody can play without a wait.</summary>
    const int ShortestFirstEvening = 60, ShortestEvening = 40;

    /// <summary>Minutes without a new truck or level, and without a race that was never won before.</summary>
    const int LongestLull = 40;

    static readonly AdditionalConfig rows = Documents.Economy;

    /// <summary>
    /// The names are keys as well: Run looks up "average", Missed holds "average" and "shopper" to
    /// more targets, and Tell finds a kind by its name.
    /// </summary>
    static readonly Habits[] kinds =
    [
        new("careful", Hands.Careful),
        new("average", Hands.Average),
        new("shopper", Hands.Average, Shops: true),
        new("bad", Hands.Bad, Dares: Difficulty.Hard),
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

    /// <summary>
    /// Needs at least one player, because Middle has nothing to pick from an empty array and
    /// throws.
    /// </summary>
    public static bool Run(int players)
    {
        var missed = new List<string>();
        var careers = kinds.ToDictionary(kind => kind.Name, kind => PlayAll(kind, players, missed));
        Console.WriteLine($"{players} players of each kind, {CareerPlayer.RacesADay} races a day, middle values.");
        PrintTiers(careers);
        PrintWholeCareers(careers);
        PrintDifficulties(careers["average"]);
        // Plays all kinds anew, now with PlaysHours on. Missed does not see these careers, but
        // PlayAll still reports their dead ends and refusals.
        PrintEvenings(kinds.ToDictionary(kind => kind.Name, kind => PlayAll(kind, players, missed, playsHours: true)), missed);

        missed.AddRange(careers.SelectMany(career => Missed(career.Key, career.Value)));
        // The messages carry no seed, so several players, or both rounds of careers, can report
        // the same text; Distinct prints it once.
        Console.WriteLine(missed.Count == 0 ? "\nAll targets met." : "\nMissed:\n" + string.Join('\n', missed.Distinct()));
        return missed.Count == 0;
    }

    static void PrintTiers(Dictionary<string, CareerPlayer[]> careers)
    {
        // A column is 37 wide because a cell below fills 16 + 4 + 4 and the k + 5 + 7 characters;
        // change both together.
        Console.WriteLine($"\n{"opens after",-12}" + string.Concat(targets.Keys.Select(tier => $"{$"tier {(int)tier}: races day cash gold trucks",37}")));
        foreach (var (kind, players) in careers)
        {
            Console.WriteLine($"{kind,-12}" + string.Concat(targets.Keys.Select(tier =>
            {
                // One player without the tier is enough for "never"; the indexer below would throw
                // for that player.
                if (!players.All(player => player.Opened.ContainsKey(tier)))
                    return $"{"never",37}";
                var opened = Array.ConvertAll(players, player => player.Opened[tier]);
                // Each number is a middle value of its own, so a cell need not describe any one
                // player. Cash is cut to whole thousands: 12,900 shows as 12k.
                return $"{Middle(opened, open => open.Race),16}{Middle(opened, open => open.Day),4}{Middle(opened, open => open.Cash) / 1000,4}k"
                    + $"{Middle(opened, open => open.Gold),5}{Middle(opened, open => open.Trucks),7}";
            })));
        }
    }

    static void PrintWholeCareers(Dictionary<string, CareerPlayer[]> careers)
    {
        Console.WriteLine($"\n{"all won",-12}{"races",7}{"days",6}{"levels",8}{"won",6}{"close",7}{"series",8}{"in a row",10}{"wait/day",10}{"dead ends",11}");
        foreach (var (kind, players) in careers)
        {
            Console.WriteLine($"{kind,-12}{Middle(players, player => player.Races),7}{Middle(players, player => player.Days),6}{Middle(players, player => player.Levels),8}"
                + $"{Share(players, player => player.Wins),5}%{Share(players, player => player.Close),6}%{Share(players, player => player.Repeats),7}%"
                + $"{Middle(players, player => player.LongestGrind),10}{Middle(players, player => (int)(player.Waited / player.Days / 60)),6} min"
                + $"{players.Count(player => player.DeadEnd is not null),11}");
        }
    }

    static void PrintDifficulties(CareerPlayer[] players)
    {
        Console.WriteLine("\nWhat the game calls a race, and how often an average player would win it:");
        // Unlike in Share, wins and races of all players are summed before dividing: 3 of 4 and 1
        // of 6 give 40 %, so players with more races weigh more.
        foreach (var word in players.SelectMany(player => player.Shown).GroupBy(entry => entry.Key, entry => entry.Value).OrderBy(word => word.Key))
            Console.WriteLine($"  {word.Key,-12}{100 * word.Sum(count => count.Wins) / word.Sum(count => count.Races),4}%");
    }

    /// <summary>Whoever has to wait goes away, so the unluckiest player of each kind counts; for what is new, all but one evening in a hundred.</summary>
    static void PrintEvenings(Dictionary<string, CareerPlayer[]> careers, List<string> missed)
    {
        Console.WriteLine($"\nEvenings of an hour without a break: minutes until somebody has to wait, and the longest time in which nothing new happened:\n"
            + $"{"",-12}{"first",7}{"later",7}{"evenings",10}{"nothing new",13}{"usually",9}");
        foreach (var (kind, players) in careers)
        {
            var first = players.Min(player => player.MinutesAtWill[0]);
            // A career of one evening has no later one; if that holds for all players, the first
            // evening stands in, as Min would throw on nothing.
            var later = players.SelectMany(player => player.MinutesAtWill.Skip(1)).DefaultIfEmpty(first).Min();
            var lulls = players.SelectMany(player => player.LongestLulls).Order().ToArray();
            // The lulls of all players of a kind are pooled. Of 200 this takes index 198 and
            // leaves one above it; of 100 or fewer it takes the longest.
            var longest = lulls[lulls.Length * 99 / 100];
            Console.WriteLine($"{kind,-12}{first,7:0}{later,7:0}{Middle(players, player => player.Days),10}{longest,13:0}{lulls[lulls.Length / 2],9:0}");
            if (first < ShortestFirstEvening || later < ShortestEvening)
                missed.Add($"{kind}: has to wait after {first:0} minutes of the first evening and {later:0} of a later one, not {ShortestFirstEvening} and {ShortestEvening}");
            if (longest > LongestLull)
                missed.Add($"{kind}: nothing new for {longest:0} minutes, more than {LongestLull}");
        }
    }

    static IEnumerable<string> Missed(string kind, CareerPlayer[] players)
    {
        if (players.Count(player => !player.HasWonAll) is > 0 and var stuck)
            yield return $"{kind}: {stuck} players do not come to the end in {MostDays} days";
        // Whole percent, rounded down: of 30 players, 24 who lose give 80 and pass, 23 give 76 and
        // miss.
        if (100 * players.Count(player => player.HasLostFirstMeeting) / players.Length is < 80 and var lost)
            yield return $"{kind}: only {lost} % lose the first meeting with {rows.Story[0].Racer}, after which nitrous is sold";
        // The other kinds only have to reach the end and lose the first meeting; tiers, close
        // finishes and series are not checked for them.
        if (kind is not ("average" or "shopper"))
            yield break;
        foreach (var (tier, (from, to)) in targets)
        {
            var races = Middle(players, player => player.Opened.GetValueOrDefault(tier).Race);
            if (races < from || races > to)
                yield return $"{kind}: {tier} opens after {races} races, not {from} to {to}";
        }
        if (Share(players, player => player.Close) is (< 30 or > 50) and var close)
            yield return $"{kind}: {close} % close finishes, not 30 to 50 %";
        if (Share(players, player => player.Repeats) is > 40 and var repeats)
            yield return $"{kind}: {repeats} % of all races are series races, more than 40 %";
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

    static CareerPlayer[] PlayAll(Habits kind, int players, List<string> missed, bool playsHours = false)
    {
        var runs = new CareerPlayer[players];
        var refusals = new List<string>();
        // Each worker makes its own server, hands it from one player to the next and disposes it
        // at the end, since a server holds one player at a time.
        Parallel.For(0, players, new ParallelOptions { MaxDegreeOfParallelism = 4 }, () => new CareerServer(), (seed, _, server) =>
        {
            var player = new CareerPlayer(server, kind, seed) { PlaysHours = playsHours }.Play(MostDays);
            runs[seed] = player;
            // The lock also guards missed, which the workers share; runs needs none, as each seed
            // has its own slot. Refusals are copied now because Begin clears the server's list.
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
        return runs;
    }

    /// <summary>Percent of a career's races.</summary>
    static int Share(CareerPlayer[] players, Func<CareerPlayer, int> races) => Middle(players, player => 100 * races(player) / player.Races);

    /// <summary>
    /// Takes the upper middle and no average: of 10, 20, 30 and 40 it picks index 2, which is 30.
    /// </summary>
    static int Middle<T>(IReadOnlyCollection<T> all, Func<T, int> value) => all.Select(value).Order().ElementAt(all.Count / 2);
}
