using Drayline.Config;
using Drayline.LocalBackend.Graph;
using Drayline.LocalBackend.Players;
using Drayline.Profiles;

namespace Drayline.LocalBackend.Resolvers;

/// <summary>One race a day in a given truck; every sixth day a boss truck can be bought for a second one.</summary>
static class DailyRaceResolvers
{
    const int NeededStoryRaces = 2;
    const int MaxSessionDays = 30;

    public static void Register(OperationTable table)
    {
        table["profile_high_stakes_race_start"] = (context, _) => Start(context);
        table["profile_high_stakes_race_finish"] = (context, args) => Finish(context, RaceReport.Read(args));
        // A rematch costs no fuel and its start may get lost: the bought truck is what allows it.
        table["profile_high_stakes_boss_race_start"] = (context, _) => context.Profile;
        table["profile_high_stakes_boss_race_finish"] = (context, args) => FinishRematch(context, RaceReport.Read(args));
    }

    /// <summary>The day is the same for all players, because it chooses the truck.</summary>
    public static void Renew(RequestContext context)
    {
        var race = context.Profile.HighStakes;
        var days = context.Settings.DailyRace.Count;
        var today = context.Today + context.Player.DailyRaceShift;
        if (race.List.Count != days || race.Day / days != today / days)
            race.List = PrizesOf(context, today / days);
        if (race.Day < today)
            race.Available = !context.Player.DailyRaceDays.Has(context.Today);
        race.Day = today;
        race.Next = context.Midnight;
        RenewBosses(context);
    }

    public static void RenewBosses(RequestContext context) => context.Profile.HighStakes.AvailableBossesConfigKeys =
    [
        .. context.Rows.TrucksData
            .Where(truck => truck.isHighStakesBoss && context.Rows.IAP.Exists(row => row.ConfigKey == truck.ConfigKey)
                && !context.Profile.Trucks.Exists(own => own.ConfigKey == truck.ConfigKey))
            .Select(truck => truck.ConfigKey),
    ];

    static List<ChestContains> PrizesOf(RequestContext context, int cycle)
    {
        var chance = RequestContext.Chance($"{context.Profile.ID}/daily race/{cycle}");
        return
        [
            .. context.Settings.DailyRace.Select(prize => new ChestContains
            {
                Gold = prize.Gold,
                Silver = prize.SilverPerTier * (int)Career.HighestTier(context),
                Items = prize.Part is { } rarity ? [ChestResolvers.DrawPart(context, chance, rarity)] : [],
            }),
        ];
    }

    static Profile Start(RequestContext context)
    {
        if (!Career.HasComeTo(context, NeededStoryRaces) || !context.Profile.HighStakes.Available)
            throw Refusal.OutOfStep("the daily race is closed");
        RaceResolvers.Start(context, RaceKind.DailyRace, "", context.Rows.Globals.HighStakesFuel);
        return context.Profile;
    }

    static RaceEnd Finish(RequestContext context, RaceReport report) =>
        RaceResolvers.Finish(context, RaceKind.DailyRace, "", report, race => CanBe(context, race, report), race => Pay(context, race, report));

    /// <summary>Both drive the same truck, with other levels.</summary>
    static bool CanBe(RequestContext context, OpenRace race, RaceReport report)
    {
        if (context.Rows.DailyRaceElement is not { } row)
            return true;
        var (judge, distance) = (context.Services.Judge, (int)row.Distance);
        return LentTrucks(context, race).Distinct().Any(key =>
            (!report.Win || judge.CanBeat(key, row, report.TimeMs))
            && judge.CanReach(new TruckServerData { ConfigKey = key, Upgrades = row.PlayerUpgradesData }, distance, report.TimeMs));
    }

    /// <summary>
    /// The truck of the day, or on the last day of a round a boss of the client's choice. A game that was left open may
    /// still offer the race of any day since its login.
    /// </summary>
    static IEnumerable<string> LentTrucks(RequestContext context, OpenRace race)
    {
        var days = context.Settings.DailyRace.Count;
        var loginDay = Math.Clamp(context.Profile.LastLogin / RequestContext.DaySeconds, race.Day - MaxSessionDays, race.Day);
        for (var day = race.Day; day >= loginDay; day--)
        {
            var number = day + context.Player.DailyRaceShift;
            if (DailyRaceTrucks.FreeTruckOf(context.Rows, number) is { } free)
                yield return free.ConfigKey;
            if (number % days != days - 1)
                continue;
            foreach (var boss in context.Rows.TrucksData.Where(truck => truck.isHighStakesBoss))
                yield return boss.ConfigKey;
        }
    }

    static RaceEnd Pay(RequestContext context, OpenRace race, RaceReport report)
    {
        var daily = context.Profile.HighStakes;
        var days = context.Settings.DailyRace.Count;
        // After midnight yesterday's race still pays yesterday's prize, and today's is still to come.
        var day = race.Day + context.Player.DailyRaceShift;
        var prizes = day / days == daily.Day / days ? daily.List : PrizesOf(context, day / days);
        context.Player.DailyRaceDays.Add(race.Day);
        if (day == daily.Day)
            daily.Available = false;
        var prize = report.Win ? Wallet.Give(context, PrizeParts.FitToTrucks(context, prizes[day % days])) : new ChestContains();
        return RaceResolvers.Pay(context, Career.HighestTier(context), report, cash: 0, prize: prize);
    }

    static RaceEnd FinishRematch(RequestContext context, RaceReport report)
    {
        if (context.Player.Rematches == 0 && !context.Services.Options.DeveloperMode)
            throw Refusal.OutOfStep("no rematch was bought");
        context.Player.Rematches = Math.Max(0, context.Player.Rematches - 1);
        var tier = Career.HighestTier(context);
        var cash = context.Rows.Series.Find(race => race.Tier == tier)?.Reward.GetValueOrDefault(ResourceTypeEnum.Silver) ?? 0;
        return RaceResolvers.Pay(context, tier, report, cash);
    }
}
