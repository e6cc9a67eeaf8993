using System.Collections.Concurrent;
using Drayline.Config;
using Drayline.Core.PerformanceIndex;
using Drayline.LocalBackend.Documents;
using Drayline.LocalBackend.Resolvers;
using Drayline.Physics;
using Drayline.Profiles;
using Velmora.Utils;

namespace Drayline.LocalBackend.Rivals;

/// <summary>
/// Drives the races that a player meets in a tournament. Their times are measured out between two races of the player's own truck,
/// a faultless one and one with late shifts, so that driving decides the place on every distance and with every truck.
/// </summary>
sealed class RivalMaker
{
    const int LevelsOfComponent = 5;

    /// <summary>Seconds: what counts as a late shift, and the latest that a rival makes.</summary>
    const float LateShift = 0.35f, LatestShift = 1.27f;

    /// <summary>The field is spread over at least this part of the race's time.</summary>
    const float LeastSpread = 0.006f;

    /// <summary>A rival's form differs from day to day by so much, either way, in the unit of <see cref="Rival.Pace"/>.</summary>
    const float Form = 0.15f;

    readonly RequestContext context;
    readonly DailyTournamentServerData tournament;
    readonly List<TruckStoreConfigServerData> allowed;
    readonly TruckServerData playersTruck;
    readonly float nitrousAt, spreadMs;
    readonly int faultlessMs;

    /// <summary>All other players wait meanwhile, and the searches of different rivals try many of the same races.</summary>
    readonly ConcurrentDictionary<(string Truck, float Late, float NitrousAt), (Replay Replay, int TimeMs)> driven = new();

    public RivalMaker(RequestContext context, DailyTournamentServerData tournament)
    {
        (this.context, this.tournament) = (context, tournament);
        allowed = context.Rows.ShopTrucks.FindAll(row => TournamentResolvers.Allows(context, tournament, row.ConfigKey));
        (playersTruck, nitrousAt, faultlessMs) = context.Trucks
            .Where(truck => truck.IsHere() && TournamentResolvers.Allows(context, tournament, truck.ConfigKey))
            .DefaultIfEmpty(NewTruck(allowed[0]))
            .SelectMany(_ => RaceJudge.NitrousMoments, (truck, moment) => (truck, moment, time: Race(truck, 0, moment).TimeMs))
            .MinBy(race => race.time);
        spreadMs = MathF.Max(Race(playersTruck, LateShift, nitrousAt).TimeMs - faultlessMs, faultlessMs * LeastSpread);
    }

    static int AllLevels => LevelsOfComponent * CarUpgrades.ValidUpgrades.Count;

    /// <summary>Side by side: they only read the player and the documents.</summary>
    public List<RaceResult> Drive(IEnumerable<Rival> rivals) => [.. rivals.AsParallel().AsOrdered().Select(Drive)];

    RaceResult Drive(Rival rival)
    {
        var chance = RequestContext.Chance($"{tournament.ID}/{context.Profile.ID}/{rival.Id}");
        var target = faultlessMs + spreadMs * (rival.Pace + Form * (2 * chance.NextSingle() - 1));

        var row = allowed.Find(row => row.ConfigKey == rival.Trucks.GetValueOrDefault((CarTierEnum)tournament.Tier))
            ?? allowed[chance.Next(allowed.Count)];
        var truck = Tune(NewTruck(row), target);
        var run = Pace(truck, target);

        // A truck that is far faster or slower than the player's cannot be driven to this time; one like the player's can.
        if (MathF.Abs(run.TimeMs - target) > spreadMs * Form / 2 && TuneLikePlayers(target) is var twin && Pace(twin, target) is var closer
            && MathF.Abs(closer.TimeMs - target) < MathF.Abs(run.TimeMs - target))
            (truck, run) = (twin, closer);

        Paint(truck, chance);
        return new RaceResult(rival.Id, run.TimeMs, rival.Name, rival.Avatar, truck.ConfigKey, run.Replay.ToCompessedBase64(), TruckLook.Write(truck));
    }

    static TruckServerData NewTruck(TruckStoreConfigServerData row) => GarageResolvers.NewTruck(row.ConfigKey, row.PrefabName, row.Stars);

    (Replay Replay, int TimeMs) Race(TruckServerData truck, float late, float nitrousAt)
    {
        var levels = string.Concat(CarUpgrades.ValidUpgrades.Select(component => truck.Upgrades.GetValueOrDefault(component)));
        var key = ($"{truck.ConfigKey} {levels} {string.Concat(truck.Items.Select(item => item.ItemId + item.Count))}", late, nitrousAt);
        if (driven.TryGetValue(key, out var known))
            return known;
        var (replay, timeMs) = context.Services.Trucks.RaceOf(truck, tournament).DriveAndTime(() => late, nitrousAt);
        return driven[key] = (replay, timeMs ?? throw new InvalidOperationException($"{truck.ConfigKey} never arrives."));
    }

    TruckServerData TuneLikePlayers(float target)
    {
        var twin = GarageResolvers.NewTruck(playersTruck.ConfigKey, playersTruck.PrefabName, playersTruck.Stars);
        (twin.Upgrades, twin.Items) = (new(playersTruck.Upgrades), playersTruck.Items);
        return Tune(twin, target);
    }

    /// <summary>Adds the fewest levels, round by round, with which the truck can be as fast as that.</summary>
    TruckServerData Tune(TruckServerData truck, float target)
    {
        var least = new Dictionary<CarComponentTypeEnum, int>(truck.Upgrades);
        SetLevels(First(AllLevels, levels =>
        {
            SetLevels(levels);
            return Race(truck, 0, nitrousAt).TimeMs <= target;
        }));
        return truck;

        void SetLevels(int levels)
        {
            var components = CarUpgrades.ValidUpgrades;
            for (var i = 0; i < components.Count; i++)
            {
                var level = levels / components.Count + (i < levels % components.Count ? 1 : 0);
                truck.Upgrades[components[i]] = Math.Max(level, least.GetValueOrDefault(components[i]));
            }
        }
    }

    /// <summary>The race whose shifts come just so late that it takes the time.</summary>
    (Replay Replay, int TimeMs) Pace(TruckServerData truck, float target)
    {
        const float step = BaseRunCarPhysicsInTightLoop.FixedDeltaTime;
        (Replay Replay, int TimeMs) With(int steps) => Race(truck, steps * step, nitrousAt);
        var enough = First((int)(LatestShift / step), steps => With(steps).TimeMs >= target);
        return new[] { With(Math.Max(enough - 1, 0)), With(enough) }.MinBy(run => MathF.Abs(run.TimeMs - target));
    }

    /// <summary>The least number from 0 on that is enough, or the last.</summary>
    static int First(int last, Predicate<int> isEnough)
    {
        var low = 0;
        while (low < last)
        {
            var middle = (low + last) / 2;
            if (isEnough(middle))
                last = middle;
            else
                low = middle + 1;
        }
        return low;
    }

    void Paint(TruckServerData truck, Random chance)
    {
        var data = context.Economy.DataOf(truck);
        if (data.isPaintable)
        {
            var paint = context.Rows.PaintCost[chance.Next(context.Rows.PaintCost.Count)];
            (truck.PaintType, truck.PaintIndex, truck.PaintColor) = (paint.PaintType, paint.PaintIndex, -1);
        }
        if (data.isCustomizable)
        {
            foreach (var part in CustomizationUtils.CustomizableParts.Where(part => (CarTierEnum)tournament.Tier >= CustomizationUtils.GetMinTier(part)))
                truck.Customizations[part] = chance.Next(2);
        }
    }
}
