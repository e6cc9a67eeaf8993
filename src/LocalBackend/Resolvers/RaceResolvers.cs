/*
 * Opens, checks and pays races. A start checks that the race is open to the player, then Start
 * burns fuel and stores one OpenRace in context.Player.Race. A finish goes through Finish, which
 * compares the report with that open race and only then runs the pay callback; for career races
 * this advances the progress and ends in PayRow and Pay. Tournaments use the same Start, Finish,
 * KeepBestTime and Pay with checks of their own. A finish must name the same kind and ID as the
 * start, or it is refused.
 */
using Drayline.Config;
using Drayline.LocalBackend.Documents;
using Drayline.LocalBackend.Graph;
using Drayline.LocalBackend.Players;
using Drayline.Profiles;
using Velmora.Helpers;

namespace Drayline.LocalBackend.Resolvers;

/// <summary>The races of the career, and what all races have in common.</summary>
static class RaceResolvers
{
    public static void Register(OperationTable table)
    {
        table["profile_story_race_start"] = (context, args) => StartStory(context, args.Text("StoryUID"));
        table["profile_ladder_race_start"] = (context, args) => StartLadder(context, args.Text("LadderUID"));
        table["profile_series_race_start"] = (context, args) => StartSeries(context, args.Text("SeriesUID"));
        table["profile_story_race_finish"] = (context, args) => FinishStory(context, args.Text("StoryUID"), RaceReport.Read(args));
        table["profile_ladder_race_finish"] = (context, args) => FinishLadder(context, args.Text("LadderUID"), RaceReport.Read(args));
        table["profile_series_race_finish"] = (context, args) => FinishSeries(context, args.Text("SeriesUID"), RaceReport.Read(args));
    }

    /// <param name="truck">Null where the race gives one.</param>
    public static OpenRace Start(RequestContext context, RaceKind kind, string id, int fuel, TruckServerData? truck = null)
    {
        // Burned before the race is stored: if this throws, the former open race stays as it was.
        FuelResolvers.Burn(context, fuel);
        context.Services.PrepareJudge();
        // Replaces whatever race was open, along with its kept reward, so the earlier one can no
        // longer be finished or answered again. The start is noted by two clocks, which
        // MillisecondsSince compares.
        return context.Player.Race = new OpenRace
        {
            Kind = kind,
            Id = id,
            Truck = truck?.TUID ?? "",
            StartedMs = context.Time.ToUnixTimeMilliseconds(),
            StartedTicks = context.Services.Clock.GetTimestamp(),
            Day = context.Today,
        };
    }

    /// <summary>
    /// Pays for the open race, once: a client that missed the answer gets it again. Developers may report races that
    /// they never started or drove.
    /// </summary>
    /// <param name="canBe">Whether the trucks of the race allow what was reported.</param>
    public static RaceEnd Finish(
        RequestContext context, RaceKind kind, string id, RaceReport report, Predicate<OpenRace> canBe, Func<OpenRace, RaceEnd> pay)
    {
        // Null when no race is open, and also when the open one is of another kind or ID.
        var race = context.Player.Race is { } open && open.Kind == kind && open.Id == id ? open : null;
        // Stands before all checks, the one for a paid race included, so in this mode each report
        // is paid anew. The empty race stands in where none was started, as pay needs one.
        if (context.Services.Options.DeveloperMode)
            return pay(race ?? new OpenRace { Day = context.Today });
        if (race is null)
            throw Refusal.OutOfStep("the race was not started");
        // A set reward means that the race was paid. This comes before the checks below, because
        // the player's trucks may have changed since then and a repeated request must not fail for
        // that.
        if (race.Reward is not null)
            return new RaceEnd(context.Profile, race.Reward, race.Contains ?? new ChestContains());
        // A reported time must be above 0 and no longer than the time since the start: after 9000
        // ms, a report of 12000 is refused, while after 60000 ms it passes.
        if (report.TimeMs <= 0 || MillisecondsSince(context, race) < report.TimeMs)
            throw Refusal.OutOfStep($"{kind} {id} has not lasted {report.TimeMs} ms");
        if (!canBe(race))
            throw Refusal.OutOfStep($"{kind} {id} cannot have been {(report.Win ? "won" : "driven")} in {report.TimeMs} ms");

        // The reward is kept only once pay has returned. If pay throws, the race stays unpaid and
        // can be reported again.
        var end = pay(race);
        (race.Reward, race.Contains) = (end.Reward, end.Contains);
        return end;
    }

    // The clock may be put back during a race, and the counter begins anew with the computer.
    static double MillisecondsSince(RequestContext context, OpenRace race) => Math.Max(
        context.Time.ToUnixTimeMilliseconds() - race.StartedMs, context.Services.Clock.GetElapsedTime(race.StartedTicks).TotalMilliseconds);

    /// <summary>
    /// Ties a career row to CanBe. Its pay needs nothing from the open race, so that argument is
    /// dropped.
    /// </summary>
    static RaceEnd FinishRow(RequestContext context, RaceKind kind, RaceConfigServerData row, RaceReport report, Func<RaceEnd> pay) =>
        Finish(context, kind, row.UID!, report, race => CanBe(context, race, row, report), _ => pay());

    /// <summary>
    /// Asks whether the report is possible at all: some truck must manage the distance in the time,
    /// and a win must also be fast enough to beat the row's opponent, lessons aside. Without a
    /// fitting truck the answer is no, even for a lost race.
    /// </summary>
    static bool CanBe(RequestContext context, OpenRace race, RaceConfigServerData row, RaceReport report)
    {
        var judge = context.Services.Judge;
        // Nobody waits until a choice of a truck has arrived here, so any that may enter can have been the one.
        var trucks = context.Trucks.Where(truck => truck.IsHere() && MayEnter(context, race.Kind, row, truck))
            .OrderByDescending(truck => truck.TUID == race.Truck);
        // The truck noted at the start is sorted first, and Any stops at the first that fits, so
        // the others are judged only when that one is too slow.
        return trucks.Any(truck => judge.CanReach(truck, row.Distance, report.TimeMs))
            && (!report.Win || IsLesson(context, row) || judge.CanBeat(row, report.TimeMs));
    }

    /// <summary>
    /// In the first lessons the opponent drives badly on purpose. The client says which lesson it is at, so its word
    /// holds for the very first races only.
    /// </summary>
    static bool IsLesson(RequestContext context, RaceConfigServerData row) =>
        row == context.Rows.Story[0] || row == context.Rows.Ladder[0] || row == context.Rows.Series[0]
        || (!Career.IsTaught(context) && !Career.HasWonStory(context, context.Rows.Story[1].UID!));

    /// <summary>
    /// Story and ladder races want a truck of exactly their tier; for series, CareerRules decides
    /// by both tiers.
    /// </summary>
    static bool MayEnter(RequestContext context, RaceKind kind, RaceConfigServerData race, TruckServerData truck) => kind == RaceKind.Series
        ? CareerRules.MayDriveSeries(context.Economy.TierOf(truck), race.Tier)
        : context.Economy.TierOf(truck) == race.Tier;

    /// <summary>Money, experience, quests, statistics and the safe: the same after every race.</summary>
    /// <param name="fillsSafe">False for a race whose answer does not tell of the safe: the player would not see the gold.</param>
    public static RaceEnd Pay(
        RequestContext context, CarTierEnum tier, RaceReport report, int cash, int gold = 0, ChestContains? prize = null, bool fillsSafe = true)
    {
        var rules = context.Settings.Race;
        // Perfect shifts are paid first and good ones fill what is left. With a maximum of 10, a
        // report of 7 perfect and 6 good pays 7 and 3; negative numbers count as 0.
        var perfect = Math.Clamp(report.PerfectShifts, 0, rules.MaxPaidShifts);
        var good = Math.Clamp(report.GoodShifts, 0, rules.MaxPaidShifts - perfect);
        // All but the prize money grows with the tier. A loss still pays a part of the cash and
        // LossExp, and shifts and start are paid either way.
        var reward = new RaceReward(
            RacePrize: report.Win ? cash : cash / rules.LossDivider,
            PerfectStart: report.PerfectStart ? rules.PerfectStart * (int)tier : 0,
            PerfectShifts: perfect * rules.PerfectShift * (int)tier,
            GoodShifts: good * rules.GoodShift * (int)tier,
            Exp: (report.Win ? rules.WinExp : rules.LossExp) * (int)tier);
        // Only money and experience are given here. The prize parameter is merely passed on in the
        // answer, so handing it out is up to the caller.
        Wallet.Give(context, new ChestContains
        {
            Silver = reward.RacePrize + reward.PerfectStart + reward.PerfectShifts + reward.GoodShifts,
            Gold = report.Win ? gold : 0,
            Exp = reward.Exp,
        });

        if (report.Win)
        {
            context.Profile.GameStatistics.RacesWon++;
            QuestResolvers.Count(context, DailyQuestType.WinCount);
            if (fillsSafe)
                OfferResolvers.FillSafe(context);
        }
        else
        {
            context.Profile.GameStatistics.RacesLost++;
        }
        if (report.PerfectStart)
            QuestResolvers.Count(context, DailyQuestType.PerfectStartCount);
        // Counts the limited number, not the reported one, so a made-up count of shifts cannot
        // complete the challenge at once.
        QuestResolvers.Count(context, DailyQuestType.PerfectShiftCount, perfect);
        return new RaceEnd(context.Profile, reward, prize ?? new ChestContains());
    }

    /// <summary>Lost races count as well.</summary>
    public static void KeepBestTime(RequestContext context, int distance, int timeMs)
    {
        // 0 stands for no time yet; a plain Min would keep it forever. From 0, a time of 12500 is
        // stored, and a later 13000 leaves it.
        static int Best(int known, int time) => known == 0 ? time : Math.Min(known, time);

        ref var statistics = ref context.Profile.GameStatistics;
        // Races over other distances keep no best time.
        switch (RaceDistanceHelper.Calculate(distance))
        {
            case RaceDistanceTypeEnum.EighthMile: statistics.TimeEighthMileMs = Best(statistics.TimeEighthMileMs, timeMs); break;
            case RaceDistanceTypeEnum.QuarterMile: statistics.TimeQuarterMileMs = Best(statistics.TimeQuarterMileMs, timeMs); break;
        }
    }

    static Profile StartStory(RequestContext context, string uid)
    {
        var race = Find(context.Rows.Story, uid);
        return StartNext(context, RaceKind.Story, race, Career.NextStory(context, race.Tier));
    }

    static Profile StartLadder(RequestContext context, string uid)
    {
        var race = Find(context.Rows.Ladder, uid);
        return StartNext(context, RaceKind.Ladder, race, Career.NextLadder(context, race.Tier));
    }

    static Profile StartNext(RequestContext context, RaceKind kind, RaceConfigServerData race, string? next)
    {
        // The next race is given by its UID, and a null there matches no race, so nothing can be
        // started.
        if (race.UID != next || !Career.IsOpen(context, race.Tier))
            throw Refusal.OutOfStep("this race is not the next one");
        return StartRow(context, kind, race);
    }

    static Profile StartSeries(RequestContext context, string uid)
    {
        var race = Find(context.Rows.Series, uid);
        var isOffered = context.Rows.SeriesOf(race.Tier).Contains(race);
        // Three conditions: the row is among those offered for its tier, the tier is open, and its
        // story race is won if it names one.
        if (!isOffered || !Career.IsOpen(context, race.Tier) || (!string.IsNullOrEmpty(race.StoryLock) && !Career.HasWonStory(context, race.StoryLock)))
            throw Refusal.OutOfStep("this race is still closed");
        return StartRow(context, RaceKind.Series, race);
    }

    static Profile StartRow(RequestContext context, RaceKind kind, RaceConfigServerData race)
    {
        // A refusal here comes before Start, so it costs no fuel.
        var truck = GarageResolvers.ForRace(context, truck => MayEnter(context, kind, race, truck))
            ?? throw Refusal.OutOfStep("no truck of this tier is here");
        Start(context, kind, race.UID!, race.Fuel, truck);
        return context.Profile;
    }

    static RaceEnd FinishStory(RequestContext context, string uid, RaceReport report)
    {
        var race = Find(context.Rows.Story, uid);
        return FinishRow(context, RaceKind.Story, race, report, () =>
        {
            var end = PayRow(context, race, report);
            var progress = Career.ProgressOf(context, race.Tier);
            // Checked again at the finish, so that only a win of the race that is next moves the
            // story on. Otherwise a report of an earlier race, possible in developer mode, would
            // set the progress back.
            if (report.Win && Career.NextStory(context, race.Tier) == uid)
            {
                // The progress is written first, so that avatars and offers are worked out with
                // this win already counted.
                progress.StoryUID = After(Career.Story(context, race.Tier), race);
                ProfileResolvers.RenewAvatars(context);
                OfferResolvers.Renew(context);
            }
            return end;
        });
    }

    static RaceEnd FinishLadder(RequestContext context, string uid, RaceReport report)
    {
        var race = Find(context.Rows.Ladder, uid);
        return FinishRow(context, RaceKind.Ladder, race, report, () =>
        {
            var progress = Career.ProgressOf(context, race.Tier);
            if (report.Win && Career.NextLadder(context, race.Tier) == uid)
                progress.LadderUID = After(Career.Ladder(context, race.Tier), race);
            // A later loss does not take away a bonus that was won before; only taking it in
            // RewardResolvers clears it. Series wins set it as well, story wins do not.
            context.Player.HasVideoBonus |= report.Win;
            return PayRow(context, race, report);
        });
    }

    static RaceEnd FinishSeries(RequestContext context, string uid, RaceReport report)
    {
        var race = Find(context.Rows.Series, uid);
        return FinishRow(context, RaceKind.Series, race, report, () =>
        {
            context.Player.HasVideoBonus |= report.Win;
            return PayRow(context, race, report);
        });
    }

    static RaceEnd PayRow(RequestContext context, RaceConfigServerData race, RaceReport report)
    {
        KeepBestTime(context, race.Distance, report.TimeMs);
        // A resource that the row does not list counts as 0.
        return Pay(context, race.Tier, report,
            race.Reward.GetValueOrDefault(ResourceTypeEnum.Silver), race.Reward.GetValueOrDefault(ResourceTypeEnum.Gold));
    }

    static RaceConfigServerData Find(List<RaceConfigServerData> races, string uid) =>
        races.Find(race => race.UID == uid) ?? throw EconomyCatalog.Missing("races", uid);

    /// <summary>
    /// Null after the last race of the list. The race must be in the list: IndexOf would otherwise
    /// give -1, and the first race would come back as the next.
    /// </summary>
    static string? After(List<RaceConfigServerData> races, RaceConfigServerData race) => races.ElementAtOrDefault(races.IndexOf(race) + 1)?.UID;
}
