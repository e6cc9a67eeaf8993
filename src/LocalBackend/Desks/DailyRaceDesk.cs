/*
 * Runs the daily race and the rematch for a bought boss truck. Renew brings the profile to the
 * current day: prize list, open or closed, and bosses on offer. Start and Finish hand the race
 * itself to RaceDesk, with CanBe to judge the reported time and Pay to settle the prize. A day
 * number divided by the count of prizes gives the cycle, and its remainder picks the prize. A
 * rematch stands apart from the day and uses up Player.Rematches instead.
 */
using Drayline.Config;
using Drayline.LocalBackend.Graph;
using Drayline.LocalBackend.Players;
using Drayline.Profiles;

namespace Drayline.LocalBackend.Desks;

/// <summary>One race a day in a given truck; every sixth day a boss truck can be bought for a second one.</summary>
static class DailyRaceDesk
{
    const int NeededStoryRaces = 2;

    public static void Open(OperationTable table)
    {
        table["profile_high_stakes_race_start"] = (visit, _) => Start(visit);
        table["profile_high_stakes_race_finish"] = (visit, ask) => Finish(visit, RaceReport.Read(ask));
        // A rematch costs no fuel and its start may get lost: the bought truck is what allows it.
        table["profile_high_stakes_boss_race_start"] = (visit, _) => visit.Profile;
        table["profile_high_stakes_boss_race_finish"] = (visit, ask) => FinishRematch(visit, RaceReport.Read(ask));
    }

    /// <summary>The day is the same for all players, because it chooses the truck.</summary>
    public static void Renew(Visit visit)
    {
        var race = visit.Profile.HighStakes;
        var days = visit.Settings.DailyRace.Count;
        var today = visit.Today + visit.Player.DailyRaceShift;
        // Whole division finds the cycle: with six prizes, days 6 to 11 are cycle 1 and day 12
        // begins cycle 2 with a new list. The stored day must still be the old one here and in the
        // next test.
        if (race.List.Count != days || race.Day / days != today / days)
            race.List = PrizesOf(visit, today / days);
        // Opens only when the day moves forward, so another call on the same day does not bring
        // back a race already run.
        if (race.Day < today)
            race.Available = true;
        race.Day = today;
        race.Next = visit.Midnight;
        RenewBosses(visit);
    }

    /// <summary>
    /// A boss is offered while it has a row in the shop for real money and the player does not own
    /// it.
    /// </summary>
    public static void RenewBosses(Visit visit) => visit.Profile.HighStakes.AvailableBossesConfigKeys =
    [
        .. visit.Rows.TrucksData
            .Where(truck => truck.isHighStakesBoss && visit.Rows.IAP.Exists(row => row.ConfigKey == truck.ConfigKey)
                && !visit.Profile.Trucks.Exists(own => own.ConfigKey == truck.ConfigKey))
            .Select(truck => truck.ConfigKey),
    ];

    static List<ChestContains> PrizesOf(Visit visit, int cycle)
    {
        // Named after player and cycle instead of the visit, so each cycle has its own chance. The
        // prizes also depend on the trucks owned and the tier reached when they are drawn.
        var chance = Visit.Chance($"{visit.Profile.ID}/daily race/{cycle}");
        return
        [
            .. visit.Settings.DailyRace.Select(prize => new ChestContains
            {
                Gold = prize.Gold,
                Silver = prize.SilverPerTier * (int)Career.HighestTier(visit),
                Items = prize.Part is { } rarity ? [ChestDesk.DrawPart(visit, chance, rarity)] : [],
            }),
        ];
    }

    static Profile Start(Visit visit)
    {
        if (!Career.HasComeTo(visit, NeededStoryRaces) || !visit.Profile.HighStakes.Available)
            throw Refusal.OutOfStep("the daily race is closed");
        // The race stays available until Pay closes it, so a start alone does not use up the day.
        RaceDesk.Start(visit, RaceKind.DailyRace, "", visit.Rows.Globals.HighStakesFuel);
        return visit.Profile;
    }

    static RaceEnd Finish(Visit visit, RaceReport report) =>
        RaceDesk.Finish(visit, RaceKind.DailyRace, "", report, _ => CanBe(visit, report), race => Pay(visit, race, report));

    /// <summary>The client chooses among the trucks that are lent; the fastest of them is the limit.</summary>
    static bool CanBe(Visit visit, RaceReport report) => visit.Rows.DailyRaceElement is not { } race || visit.Rows.TrucksData
        .Where(truck => truck.isHighStakesFree || truck.isHighStakesBoss)
        .Select(truck => new TruckServerData { ConfigKey = truck.ConfigKey, Upgrades = race.PlayerUpgradesData })
        .Any(truck => visit.Parts.Judge.CanReach(truck, (int)race.Distance, report.TimeMs));

    static RaceEnd Pay(Visit visit, OpenRace race, RaceReport report)
    {
        var daily = visit.Profile.HighStakes;
        var days = visit.Settings.DailyRace.Count;
        // After midnight yesterday's race still pays yesterday's prize, and today's is still to come.
        var day = race.Day + visit.Player.DailyRaceShift;
        // With six prizes, a race begun on day 11 and finished on day 12 belongs to cycle 1, while
        // the profile is in cycle 2. The list of cycle 1 is drawn again and prize 5 is paid.
        var prizes = day / days == daily.Day / days ? daily.List : PrizesOf(visit, day / days);
        // A lost race closes the day too; a race from an earlier day leaves today's open.
        if (day == daily.Day)
            daily.Available = false;
        // Purse has already given the prize here, so RaceDesk gets it along with no cash.
        var prize = report.Win ? Purse.Give(visit, prizes[day % days]) : new ChestContains();
        return RaceDesk.Pay(visit, Career.HighestTier(visit), report, cash: 0, prize: prize);
    }

    static RaceEnd FinishRematch(Visit visit, RaceReport report)
    {
        if (visit.Player.Rematches == 0 && !visit.Parts.Options.DeveloperMode)
            throw Refusal.OutOfStep("no rematch was bought");
        // In developer mode the count may already be 0 and must not fall below it.
        visit.Player.Rematches = Math.Max(0, visit.Player.Rematches - 1);
        var tier = Career.HighestTier(visit);
        // Taken from the first series race of the tier; without such a race or a silver reward it
        // is 0.
        var cash = visit.Rows.Series.Find(race => race.Tier == tier)?.Reward.GetValueOrDefault(ResourceTypeEnum.Silver) ?? 0;
        return RaceDesk.Pay(visit, tier, report, cash);
    }
}
