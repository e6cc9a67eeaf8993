using System.Collections.Concurrent;
using Drayline.Config;
using Drayline.LocalBackend.Documents;
using Drayline.Physics;
using Drayline.Profiles;

namespace Drayline.LocalBackend.Rivals;

/// <summary>
/// Knows what a truck can do, and so whether a reported race can have been driven. The margins are wide:
/// an honest player must never be called a liar. The bench's command "judge" looks for one who would be.
/// </summary>
sealed class RaceJudge(TruckCatalog trucks)
{
    // Somebody may drive a little better than our own best race.
    public const float BestDriver = 0.93f;

    // Scripted opponents need up to 2 % more than the best race.
    public const float SlowestOpponent = 1.08f;

    // Opponents wait with their nitrous for a speed that a short race never reaches. Players know better.
    public static readonly float[] NitrousMoments = [1, 0.6f, 0.3f, 0];

    readonly ConcurrentDictionary<string, int> opponents = new(), lentTrucks = new();

    /// <summary>The races that a time is measured against.</summary>
    public static IEnumerable<Replay> GoodRaces(OffscreenRace race) => NitrousMoments.Select(moment => race.Drive(() => 0, moment));

    public bool CanReach(TruckServerData truck, int distance, int timeMs)
    {
        var race = RaceOf(truck, distance);
        return GoodRaces(race).Any(good => timeMs >= (race.TimeOf(good) ?? 0) * BestDriver);
    }

    /// <summary>None of these races can be driven faster in the truck that it lends, ms.</summary>
    public int ShortestTime(List<TutorialConfigServerData> races) => races.Select(row => lentTrucks.GetOrAdd(row.RaceUID, _ =>
    {
        var race = RaceOf(new TruckServerData { ConfigKey = row.PlayerTruck, Upgrades = row.PlayerUpgradesData }, (int)row.Distance);
        return (int)((GoodRaces(race).Min(good => race.TimeOf(good)) ?? 0) * BestDriver);
    })).DefaultIfEmpty().Min();

    /// <summary>A trailer slows the opponent by more than is worked out here.</summary>
    public bool CanBeat(RaceConfigServerData race, int timeMs) => race.Truck is null || race.Trailer is not null
        || CanBeat(race.UID!, race.Truck, race.Distance, timeMs);

    /// <summary>In a race of lent trucks.</summary>
    public bool CanBeat(string configKey, TutorialConfigServerData race, int timeMs) => CanBeat($"{race.RaceUID}/{configKey}",
        new TruckServerData { ConfigKey = configKey, Upgrades = race.OpponentUpgradesData }, (int)race.Distance, timeMs);

    bool CanBeat(string name, TruckServerData opponent, int distance, int timeMs) =>
        timeMs <= opponents.GetOrAdd(name, _ => RaceOf(opponent, distance).BestTime() ?? int.MaxValue) * SlowestOpponent;

    OffscreenRace RaceOf(TruckServerData truck, int distance) => new(trucks.Truck(truck.ConfigKey), trucks.SetupOf(truck), distance);
}
