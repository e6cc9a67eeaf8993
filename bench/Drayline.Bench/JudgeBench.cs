/*
 * Measures how far honest driving can get from the judge's best time, in both directions. Run
 * pairs the trucks of the economy with four upgrade levels and three distances, lets Cleverest
 * search at random for a quicker replay than the judge's own good ones, and keeps the smallest
 * ratio. It then drives the opponents of the story, ladder, series and daily races and keeps the
 * largest ratio. The check passes only if both extremes lie strictly inside RaceJudge.BestDriver
 * and RaceJudge.SlowestOpponent.
 */
using Drayline.Core.PerformanceIndex;
using Drayline.LocalBackend.Documents;
using Drayline.LocalBackend.Rivals;
using Drayline.Physics;
using Drayline.Profiles;

namespace Drayline.Bench;

/// <summary>Looks for an honest race that the backend would not believe: the cleverest driving of each truck, and each opponent.</summary>
static class JudgeBench
{
    const int Tries = 400;

    public static bool Run()
    {
        var economy = new EconomyCatalog(Path.GetDirectoryName(Documents.Folder)!);
        var trucks = new TruckCatalog(File.ReadAllText(Path.Combine(Documents.Folder, "config.json")), economy);
        OffscreenRace Race(TruckServerData truck, int distance) => new(trucks.Truck(truck.ConfigKey), trucks.SetupOf(truck), distance);

        // Tuples compare by Share first, so Min finds the smallest ratio and carries its
        // description along. Each truck row costs 4 levels times 3 distances, which is 12
        // searches.
        var fastest = (
            from row in economy.Rows.Trucks
            from level in (int[])[0, 1, 3, 5]
            from distance in (int[])[201, 402, 1609]
            let truck = new TruckServerData { ConfigKey = row.ConfigKey, Upgrades = CarUpgrades.ValidUpgrades.ToDictionary(part => part, _ => level) }
            select (Share: Cleverest(Race(truck, distance)), What: $"{row.ConfigKey}, level {level}, {distance} m")).Min();
        var daily = economy.Rows.DailyRaceElement!;
        var dailyRaces = economy.Rows.TrucksData.Where(row => row.isHighStakesFree || row.isHighStakesBoss)
            .Select(row => new Config.RaceConfigServerData
            {
                UID = $"daily race in {row.ConfigKey}",
                Distance = (int)daily.Distance,
                Truck = new TruckServerData { ConfigKey = row.ConfigKey, Upgrades = daily.OpponentUpgradesData },
            });
        // The rival's time is in seconds and the judge's in milliseconds, hence the 1000: 12.5 s
        // against 12000 ms gives 1.042. A race without a truck or a best time ends the run with an
        // exception.
        var slowest = (
            from race in economy.Rows.Story.Concat(economy.Rows.Ladder).Concat(economy.Rows.Series).Concat(dailyRaces)
            let truck = race.Truck!
            let seconds = new RaceDriving(trucks.Truck(truck.ConfigKey), trucks.SetupOf(truck), race.Distance).DriveAsRival(isWeak: false)
            select (Share: seconds * 1000 / Race(truck, race.Distance).BestTime()!.Value, What: race.UID)).Max();

        Console.WriteLine($"cleverest driver: {fastest.Share:0.000} of the judge's best time ({fastest.What}); believed from {RaceJudge.BestDriver}");
        Console.WriteLine($"slowest opponent: {slowest.Share:0.000} ({slowest.What}); believed up to {RaceJudge.SlowestOpponent}");
        return fastest.Share > RaceJudge.BestDriver && slowest.Share < RaceJudge.SlowestOpponent;
    }

    /// <summary>Moves the launch and each press by chance, and keeps what was faster.</summary>
    static float Cleverest(OffscreenRace race)
    {
        // The fixed seed tries the same chances in each run, so results can be compared.
        var chance = new Random(1);
        var best = RaceJudge.GoodRaces(race).MinBy(replay => race.TimeOf(replay))!;
        var usual = race.TimeOf(best)!.Value;
        var bestTime = usual;
        for (var i = 0; i < Tries; i++)
        {
            // Each try starts from the best replay so far. One that yields no time is dropped, so
            // the returned share is never above 1.
            var changed = Change(best, chance);
            if (race.TimeOf(changed) is { } time && time < bestTime)
                (best, bestTime) = (changed, time);
        }
        return (float)bestTime / usual;
    }

    static Replay Change(Replay replay, Random chance)
    {
        // Only the presses are kept; their releases are built anew below, because a moved press
        // needs a moved release.
        var presses = replay.Steps.FindAll(step => step.Inputs.GearChangeUp || step.Inputs.Nitrous).ConvertAll(step => (step.Time, step.Inputs));
        var changed = new Replay { StartRPM = replay.StartRPM };
        // The first gear goes in by itself.
        var which = chance.Next(presses.Count);
        // Index 0 stands for the launch and scales its RPM by 0.8 to 1.2. Any other index shifts
        // that press by up to half a second, or one time in three by up to four seconds, but not
        // to before 0.1 s.
        if (which == 0)
            changed.StartRPM *= 0.8f + 0.4f * chance.NextSingle();
        else
            presses[which] = (Math.Max(0.1f, presses[which].Time + (chance.NextSingle() - 0.5f) * (chance.Next(3) == 0 ? 8 : 1)), presses[which].Inputs);
        foreach (var (time, inputs) in presses.OrderBy(press => press.Time))
        {
            // Keeps the steps in rising order with 0.02 s between them. Presses at 1.00 and 1.01
            // become 1.00, released at 1.02, and 1.04, released at 1.06.
            var at = Math.Max(time, (changed.Steps.LastOrDefault()?.Time ?? -1) + 0.02f);
            changed.Add(inputs, at);
            changed.Add(new DriverInputs { Throttle = 1 }, at + 0.02f);
        }
        return changed;
    }
}
