using System.Collections.Concurrent;
using Drayline.Config;
using Drayline.LocalBackend.Desks;
using Drayline.LocalBackend.Documents;
using Drayline.Physics;
using Drayline.Profiles;

namespace Drayline.LocalBackend.Rivals;

/// <summary>
/// Knows what a truck can do, and so whether a reported race of the career can have been driven. The margins are wide:
/// an honest player must never be called a liar.
/// </summary>
sealed class RaceJudge(TruckBook trucks)
{
    // Somebody may drive a little better than our own best race.
    const float BestDriver = 0.93f;

    // Scripted opponents need up to 2 % more than the best race.
    const float SlowestOpponent = 1.08f;

    readonly ConcurrentDictionary<string, int> opponents = new();

    /// <param name="isFirstLesson">In the first lessons the opponent drives badly on purpose.</param>
    public bool CanBe(RaceConfigServerData race, TruckServerData truck, RaceReport report, bool isFirstLesson)
    {
        if (report.TimeMs < BestTime(truck, race.Distance) * BestDriver)
            return false;
        return !report.Win || isFirstLesson || race.Truck is null
            || report.TimeMs <= opponents.GetOrAdd(race.UID!, _ => BestTime(race.Truck, race.Distance)) * SlowestOpponent;
    }

    /// <summary>ms; 0 for a truck that never arrives.</summary>
    int BestTime(TruckServerData truck, int distance) =>
        new OffscreenRace(trucks.Truck(truck.ConfigKey), trucks.SetupOf(truck), distance).BestTime() ?? 0;
}
