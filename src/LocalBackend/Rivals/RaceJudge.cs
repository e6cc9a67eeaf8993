using System.Collections.Concurrent;
using Drayline.Config;
using Drayline.LocalBackend.Documents;
using Drayline.Physics;
using Drayline.Profiles;

namespace Drayline.LocalBackend.Rivals;

/// <summary>
/// Knows what a truck can do, and so whether a reported race can have been driven. The margins are wide:
/// an honest player must never be called a liar.
/// </summary>
sealed class RaceJudge(TruckBook trucks)
{
    // Somebody may drive a little better than our own best race.
    public const float BestDriver = 0.93f;

    // Scripted opponents need up to 2 % more than the best race.
    public const float SlowestOpponent = 1.08f;

    readonly ConcurrentDictionary<string, int> opponents = new();

    public bool CanReach(TruckServerData truck, int distance, int timeMs) => timeMs >= BestTime(truck, distance) * BestDriver;

    /// <summary>A trailer slows the opponent by more than is worked out here.</summary>
    public bool CanBeat(RaceConfigServerData race, int timeMs) => race.Truck is null || !trucks.Knows(race.Truck.ConfigKey) || race.Trailer is not null
        || timeMs <= opponents.GetOrAdd(race.UID!, _ => BestTime(race.Truck, race.Distance)) * SlowestOpponent;

    /// <summary>ms; 0 for a truck that never arrives.</summary>
    int BestTime(TruckServerData truck, int distance) =>
        new OffscreenRace(trucks.Truck(truck.ConfigKey), trucks.SetupOf(truck), distance).BestTime() ?? 0;
}
