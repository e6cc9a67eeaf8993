/*
 * Starts and finishes the career races, and holds the steps that other kinds of race share. A
 * start checks that the race is open to the player, burns fuel and stores one OpenRace on the
 * player. A finish looks up the same row, and Finish compares the report with that OpenRace,
 * checks time and trucks, and only then calls the pay function it was given. Pay hands out money
 * and experience and counts quests and statistics. The answer is kept on the OpenRace, so a
 * repeated report is not paid again.
 */
using Drayline.Config;
using Drayline.LocalBackend.Documents;
using Drayline.LocalBackend.Graph;
using Drayline.LocalBackend.Players;
using Drayline.Profiles;
using Velmora.Helpers;

namespace Drayline.LocalBackend.Desks;

/// <summary>A race as the client reports it.</summary>
readonly record struct RaceReport(bool Win, bool PerfectStart, int PerfectShifts, int GoodShifts, int TimeMs)
{
    public static RaceReport Read(Arguments ask) => ask.Record("RaceStatistics") is var race
        ? new RaceReport(race.Flag("Win"), race.Flag("PerfectStart"), race.Number("PerfectShifts"), race.Number("GoodShifts"), race.Number("Time"))
        : default;
}

/// <summary>The races of the career, and what all races have in common.</summary>
static class RaceDesk
{
    public static void Open(OperationTable table)
    {
        table["profile_story_race_start"] = (visit, ask) => StartStory(visit, ask.Text("StoryUID"));
        table["profile_ladder_race_start"] = (visit, ask) => StartLadder(visit, ask.Text("LadderUID"));
        table["profile_series_race_start"] = (visit, ask) => StartSeries(visit, ask.Text("SeriesUID"));
        table["profile_story_race_finish"] = (visit, ask) => FinishStory(visit, ask.Text("StoryUID"), RaceReport.Read(ask));
        table["profile_ladder_race_finish"] = (visit, ask) => FinishLadder(visit, ask.Text("LadderUID"), RaceReport.Read(ask));
        table["profile_series_race_finish"] = (visit, ask) => FinishSeries(visit, ask.Text("SeriesUID"), RaceReport.Read(ask));
    }

    /// <param name="truck">Null where the race gives one.</param>
    public static OpenRace Start(Visit visit, RaceKind kind, string id, int fuel, TruckServerData? truck = null)
    {
        FuelDesk.Burn(visit, fuel);
        visit.Parts.PrepareJudge();
        // A player has one open race: a new start replaces the last, finished or not. Wall clock
        // and counter are both stored because MillisecondsSince compares them.
        return visit.Player.Race = new OpenRace
        {
            Kind = kind,
            Id = id,
            Truck = truck?.TUID ?? "",
            StartedMs = visit.Time.ToUnixTimeMilliseconds(),
            StartedTicks = visit.Parts.Clock.GetTimestamp(),
            Day = visit.Today,
        };
    }

    /// <summary>
    /// Pays for the open race, once: a client that missed the answer gets it again. Developers may report races that
    /// they never started or drove.
    /// </summary>
    /// <param name="canBe">Whether the trucks of the race allow what was reported.</param>
    public static RaceEnd Finish(
        Visit visit, RaceKind kind, string id, RaceReport report, Predicate<OpenRace> canBe, Func<OpenRace, RaceEnd> pay)
    {
        // Kind and ID must both match, so a report for any race but the last one started counts as
        // not started.
        var race = visit.Player.Race is { } open && open.Kind == kind && open.Id == id ? open : null;
        // Here the pay function runs without the checks below, and its answer is not stored on the
        // race.
        if (visit.Parts.Options.DeveloperMode)
            return pay(race ?? new OpenRace { Day = visit.Today });
        if (race is null)
            throw Refusal.OutOfStep("the race was not started");
        // Comes before the checks of time and truck, so a repeat gets the first reward even if its
        // figures differ. The profile in the answer is the present one.
        if (race.Reward is not null)
            return new RaceEnd(visit.Profile, race.Reward, race.Contains ?? new ChestContains());
        // A race cannot have taken longer than the time since its start: 12000 ms reported 9000 ms
        // after the start is refused.
        if (report.TimeMs <= 0 || MillisecondsSince(visit, race) < report.TimeMs)
            throw Refusal.OutOfStep($"{kind} {id} has not lasted {report.TimeMs} ms");
        if (!canBe(race))
            throw Refusal.OutOfStep($"{kind} {id} cannot have been {(report.Win ? "won" : "driven")} in {report.TimeMs} ms");

        // The reward is stored only after pay returns. If pay throws, as it may for a tournament,
        // the race stays unpaid and can be reported again.
        var end = pay(race);
        (race.Reward, race.Contains) = (end.Reward, end.Contains);
        return end;
    }

    // The clock may be put back during a race, and the counter begins anew with the computer.
    static double MillisecondsSince(Visit visit, OpenRace race) => Math.Max(
        visit.Time.ToUnixTimeMilliseconds() - race.StartedMs, visit.Parts.Clock.GetElapsedTime(race.StartedTicks).TotalMilliseconds);

    /// <summary>
    /// Adapts a career row to Finish: the row's UID is the race ID, and the row decides which
    /// trucks and times are possible.
    /// </summary>
    static RaceEnd FinishRow(Visit visit, RaceKind kind, RaceConfigServerData row, RaceReport report, Func<RaceEnd> pay) =>
        Finish(visit, kind, row.UID!, report, race => CanBe(visit, race, row, report), _ => pay());

    static bool CanBe(Visit visit, OpenRace race, RaceConfigServerData row, RaceReport report)
    {
        // One eligible truck must be able to reach the time over this distance. A win must also be
        // a time that can beat the row's opponent, except in a lesson. The truck chosen at the
        // start is sorted first, so Any often need not judge the others.
        var judge = visit.Parts.Judge;
        // Nobody waits until a choice of a truck has arrived here, so any that may enter can have been the one.
        var trucks = visit.Trucks.Where(truck => GarageDesk.IsHere(truck) && MayEnter(visit, race.Kind, row, truck))
            .OrderByDescending(truck => truck.TUID == race.Truck);
        return trucks.Any(truck => judge.CanReach(truck, row.Distance, report.TimeMs))
            && (!report.Win || IsLesson(visit, row) || judge.CanBeat(row, report.TimeMs));
    }

    /// <summary>
    /// In the first lessons the opponent drives badly on purpose. The client says which lesson it is at, so its word
    /// holds for the very first races only.
    /// </summary>
    static bool IsLesson(Visit visit, RaceConfigServerData row) =>
        row == visit.Rows.Story[0] || row == visit.Rows.Ladder[0] || row == visit.Rows.Series[0]
        || (!Career.IsTaught(visit) && !Career.HasWonStory(visit, visit.Rows.Story[1].UID!));

    /// <summary>
    /// Story and ladder want a truck of exactly the race's tier; for the series CareerRules
    /// decides.
    /// </summary>
    static bool MayEnter(Visit visit, RaceKind kind, RaceConfigServerData race, TruckServerData truck) => kind == RaceKind.Series
        ? CareerRules.MayDriveSeries(visit.Economy.TierOf(truck), race.Tier)
        : visit.Economy.TierOf(truck) == race.Tier;

    /// <summary>Money, experience, quests, statistics and the safe: the same after every race.</summary>
    public static RaceEnd Pay(Visit visit, CarTierEnum tier, RaceReport report, int cash, int gold = 0, ChestContains? prize = null)
    {
        var rules = visit.Settings.Race;
        // Perfect and good shifts share one limit, and perfect ones are served first. With a limit
        // of 5, a report of 4 perfect and 3 good pays 4 and 1. Negative counts become 0.
        var perfect = Math.Clamp(report.PerfectShifts, 0, rules.MaxPaidShifts);
        var good = Math.Clamp(report.GoodShifts, 0, rules.MaxPaidShifts - perfect);
        // A lost race pays the cash divided by LossDivider, rounded down. Bonuses for start and
        // shifts do not depend on winning, and they grow with the tier.
        var reward = new RaceReward(
            RacePrize: report.Win ? cash : cash / rules.LossDivider,
            PerfectStart: report.PerfectStart ? rules.PerfectStart * (int)tier : 0,
            PerfectShifts: perfect * rules.PerfectShift * (int)tier,
            GoodShifts: good * rules.GoodShift * (int)tier,
            Exp: (report.Win ? rules.WinExp : rules.LossExp) * (int)tier);
        // Gold goes to the purse for a win only and does not appear in the RaceReward.
        Purse.Give(visit, new ChestContains
        {
            Silver = reward.RacePrize + reward.PerfectStart + reward.PerfectShifts + reward.GoodShifts,
            Gold = report.Win ? gold : 0,
            Exp = reward.Exp,
        });

        if (report.Win)
        {
            visit.Profile.GameStatistics.RacesWon++;
            QuestDesk.Count(visit, DailyQuestType.WinCount);
            OfferDesk.FillSafe(visit);
        }
        else
        {
            visit.Profile.GameStatistics.RacesLost++;
        }
        if (report.PerfectStart)
            QuestDesk.Count(visit, DailyQuestType.PerfectStartCount);
        // Counts the limited number, not the reported one, and does so for lost races too.
        QuestDesk.Count(visit, DailyQuestType.PerfectShiftCount, perfect);
        // The prize is only passed on in the answer. Nothing here gives it to the player, so a
        // caller that sets it has to do that itself.
        return new RaceEnd(visit.Profile, reward, prize ?? new ChestContains());
    }

    /// <summary>Lost races count as well.</summary>
    public static void KeepBestTime(Visit visit, int distance, int timeMs)
    {
        // Zero means that no time is known yet; without this case Math.Min would keep the zero for
        // ever.
        static int Best(int known, int time) => known == 0 ? time : Math.Min(known, time);

        // Taken by reference, so that the times are written to the profile itself and not to a
        // copy.
        ref var statistics = ref visit.Profile.GameStatistics;
        // Other distance types leave the statistics as they are.
        switch (RaceDistanceHelper.Calculate(distance))
        {
            case RaceDistanceTypeEnum.EighthMile: statistics.TimeEighthMileMs = Best(statistics.TimeEighthMileMs, timeMs); break;
            case RaceDistanceTypeEnum.QuarterMile: statistics.TimeQuarterMileMs = Best(statistics.TimeQuarterMileMs, timeMs); break;
        }
    }

    static Profile StartStory(Visit visit, string uid)
    {
        var race = Find(visit.Rows.Story, uid);
        return StartNext(visit, RaceKind.Story, race, Career.NextStory(visit, race.Tier));
    }

    static Profile StartLadder(Visit visit, string uid)
    {
        var race = Find(visit.Rows.Ladder, uid);
        return StartNext(visit, RaceKind.Ladder, race, Career.NextLadder(visit, race.Tier));
    }

    static Profile StartNext(Visit visit, RaceKind kind, RaceConfigServerData race, string? next)
    {
        // Only the next race of an open tier may start. If next is null, no race matches it.
        if (race.UID != next || !Career.IsOpen(visit, race.Tier))
            throw Refusal.OutOfStep("this race is not the next one");
        return StartRow(visit, kind, race);
    }

    static Profile StartSeries(Visit visit, string uid)
    {
        var race = Find(visit.Rows.Series, uid);
        // Being in the table is not enough: the race must be among those offered for its tier, the
        // tier must be open, and the story race named in StoryLock must be won. An empty StoryLock
        // asks for nothing.
        var isOffered = visit.Rows.SeriesOf(race.Tier).Contains(race);
        if (!isOffered || !Career.IsOpen(visit, race.Tier) || (!string.IsNullOrEmpty(race.StoryLock) && !Career.HasWonStory(visit, race.StoryLock)))
            throw Refusal.OutOfStep("this race is still closed");
        return StartRow(visit, RaceKind.Series, race);
    }

    static Profile StartRow(Visit visit, RaceKind kind, RaceConfigServerData race)
    {
        // The truck is looked for before Start burns fuel, so a player without a fitting one is
        // refused at no cost.
        var truck = GarageDesk.ForRace(visit, truck => MayEnter(visit, kind, race, truck))
            ?? throw Refusal.OutOfStep("no truck of this tier is here");
        Start(visit, kind, race.UID!, race.Fuel, truck);
        return visit.Profile;
    }

    static RaceEnd FinishStory(Visit visit, string uid, RaceReport report)
    {
        var race = Find(visit.Rows.Story, uid);
        return FinishRow(visit, RaceKind.Story, race, report, () =>
        {
            var end = PayRow(visit, race, report);
            var progress = Career.ProgressOf(visit, race.Tier);
            // Progress moves only on a win of the race that is still next. Any other report is
            // paid but cannot set the career back or let it skip a race.
            if (report.Win && Career.NextStory(visit, race.Tier) == uid)
            {
                progress.StoryUID = After(Career.Story(visit, race.Tier), race);
                // Avatars and offers are renewed after the step, so that they see the new
                // progress.
                PersonDesk.RenewAvatars(visit);
                OfferDesk.Renew(visit);
            }
            return end;
        });
    }

    static RaceEnd FinishLadder(Visit visit, string uid, RaceReport report)
    {
        var race = Find(visit.Rows.Ladder, uid);
        return FinishRow(visit, RaceKind.Ladder, race, report, () =>
        {
            var progress = Career.ProgressOf(visit, race.Tier);
            if (report.Win && Career.NextLadder(visit, race.Tier) == uid)
                progress.LadderUID = After(Career.Ladder(visit, race.Tier), race);
            // A later loss does not take away a bonus that was won. It is a flag and not a count:
            // three wins without a video still give one bonus.
            visit.Player.HasVideoBonus |= report.Win;
            return PayRow(visit, race, report);
        });
    }

    static RaceEnd FinishSeries(Visit visit, string uid, RaceReport report)
    {
        var race = Find(visit.Rows.Series, uid);
        return FinishRow(visit, RaceKind.Series, race, report, () =>
        {
            visit.Player.HasVideoBonus |= report.Win;
            return PayRow(visit, race, report);
        });
    }

    static RaceEnd PayRow(Visit visit, RaceConfigServerData race, RaceReport report)
    {
        // Runs for wins and losses alike. A resource missing from the row's reward counts as 0.
        KeepBestTime(visit, race.Distance, report.TimeMs);
        return Pay(visit, race.Tier, report,
            race.Reward.GetValueOrDefault(ResourceTypeEnum.Silver), race.Reward.GetValueOrDefault(ResourceTypeEnum.Gold));
    }

    static RaceConfigServerData Find(List<RaceConfigServerData> races, string uid) =>
        races.Find(race => race.UID == uid) ?? throw EconomyBook.Missing("races", uid);

    /// <summary>
    /// Null after the last race, which leaves the tier without a next one. IndexOf gives -1 for a
    /// race that is not in the list, and the result would then be the first race, so pass the list
    /// of the race's own tier.
    /// </summary>
    static string? After(List<RaceConfigServerData> races, RaceConfigServerData race) => races.ElementAtOrDefault(races.IndexOf(race) + 1)?.UID;
}
