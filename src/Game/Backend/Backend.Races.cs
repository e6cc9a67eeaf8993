/*
 * Tells the backend of the start and the end of each kind of race. Most starts go through Change
 * and bring back the fuel that is left; a tournament start also returns a replay. The finishes
 * send how the race went, mostly as text built by RaceReport, and ask for the reward together with
 * the parts of the profile that it may change. Those selections differ from race to race, and what
 * is not listed does not come back.
 */
using AWS;
using Drayline.Profiles;
using Drayline.Rewards;

namespace Drayline.Server;

// Every race is told before it starts, which costs fuel, and after it ends, which pays.
public static partial class Backend
{
    /// <summary>
    /// Asks only for the fuel, the one thing that a start changes for the player. The ladder and
    /// series starts do the same with their own ids.
    /// </summary>
    public static Task StoryRaceStart(string StoryUID) =>
        Change($$"""profile_story_race_start(ID: "#id", StoryUID: {{Quote(StoryUID)}}) { {{FuelState}} }""");

    public static Task LadderRaceStart(string ladderId) =>
        Change($$"""profile_ladder_race_start(ID: "#id", LadderUID: {{Quote(ladderId)}}) { {{FuelState}} }""");

    public static Task SeriesRaceStart(string seriesId) =>
        Change($$"""profile_series_race_start(ID: "#id", SeriesUID: {{Quote(seriesId)}}) { {{FuelState}} }""");

    /// <summary>
    /// The daily race is called high stakes by the backend and in the profile. It needs no id of a
    /// race.
    /// </summary>
    public static Task DailyRaceStart() => Change($$"""profile_high_stakes_race_start(ID: "#id") { {{FuelState}} }""");

    /// <summary>The rematch in a bought truck. Nobody waits for the answer, and it changes nothing here.</summary>
    public static void DailyRaceWithPaidBossStart(string id, CancellationToken cancellationToken) =>
        GraphQL.Request<Profile>("", $$"""mutation { profile_high_stakes_boss_race_start(ID: {{Quote(id)}}) { ID } }""", _cb, null, cancellationToken)
            .RunLogged();

    /// <summary>
    /// Names the fields of the fuel itself instead of using FuelState, so a change there does not
    /// reach this request.
    /// </summary>
    public static Task ZorereRadu2021Start(string truckPrefabName) =>
        Change(
            $$"""profile_zorere_radu_2021_race_start(ID: "#id", TruckPrefabName: {{Quote(truckPrefabName)}}) { Fuel { Count Next } }""");

    /// <param name="opponentId">Empty for a race against the clock.</param>
    public static async Task<ProfileAndReplayResponse> TournamentRaceStart(string tournamentID, string? opponentId,
        string truckConfigKey)
    {
        // Without an opponent the whole argument is left out. Otherwise it begins with its own
        // comma, as it is put right behind the truck's key: an id of abc gives , OpponentID:
        // "abc".
        var opponent = string.IsNullOrEmpty(opponentId) ? "" : $", OpponentID: {Quote(opponentId)}";
        // Needed makes a missing answer a failure, so the caller never gets null.
        return Needed(await Mutate<ProfileAndReplayResponse>($$"""
            profile_daily_tournament_race_start(
                ID: "#id", TournamentID: {{Quote(tournamentID)}}, TruckConfigKey: {{Quote(truckConfigKey)}}{{opponent}})
            { Profile { {{FuelState}} } Replay }
            """));
    }

    /// <summary>
    /// Builds two GraphQL arguments without parentheses, to be placed inside the argument list of a
    /// finish. The three numbers in the middle are all int, so a caller that swaps them still
    /// compiles and sends a wrong report.
    /// </summary>
    static string RaceReport(string truckPrefabName, bool win, bool perfectStart, int perfectShifts, int goodShifts, int time,
        float avgFPS, float stDevFPS, string hardwareInfo)
    {
        var statistics = new RaceStatisticsInput
        {
            Win = win,
            PerfectStart = perfectStart,
            PerfectShifts = perfectShifts,
            GoodShifts = goodShifts,
            Time = time,
        };
        var performance = new RacePerformanceStatistics
        {
            AvgFPS = avgFPS,
            StDevFPS = stDevFPS,
            Hardware = hardwareInfo,
            TruckPrefabName = truckPrefabName,
        };
        // Both objects are inserted through their ToString, which has to give GraphQL input and
        // not JSON: there the names of fields have no quotes.
        return $"RaceStatistics: {statistics}, RacePerformanceStatistics: {performance}";
    }

    /// <param name="time">Milliseconds.</param>
    /// <param name="hardwareInfo">A quoted text already.</param>
    public static Task<RaceFinishResponse?> StoryRaceFinish(string truckPrefabName, string storyUID, bool win, bool perfectStart,
        int perfectShifts, int goodShifts, int time, float avgFPS, float stDevFPS, string hardwareInfo) =>
        Mutate<RaceFinishResponse>($$"""
            profile_story_race_finish(ID: "#id", StoryUID: {{Quote(storyUID)}},
                {{RaceReport(truckPrefabName, win, perfectStart, perfectShifts, goodShifts, time, avgFPS, stDevFPS, hardwareInfo)}})
            {
                Profile {
                    Gold Silver RankRewarded Exp AvatarInfo {{AvatarInfo}} DailyQuests {{DailyQuest}} Offers {{Offers}} Safe {{SafeChanges}}
                }
                Reward {{Reward}}
            }
            """);

    /// <summary>
    /// Avatar infos and offers are not asked for here; among the finishes only that of a story race
    /// brings them.
    /// </summary>
    public static Task<RaceFinishResponse?> LadderRaceFinish(string truckPrefabName, string ladderUID, bool win,
        bool perfectStart, int perfectShifts, int goodShifts, int time, float avgFPS, float stDevFPS, string hardwareInfo) =>
        Mutate<RaceFinishResponse>($$"""
            profile_ladder_race_finish(ID: "#id", LadderUID: {{Quote(ladderUID)}},
                {{RaceReport(truckPrefabName, win, perfectStart, perfectShifts, goodShifts, time, avgFPS, stDevFPS, hardwareInfo)}})
            { Profile { Gold Silver RankRewarded Exp DailyQuests {{DailyQuest}} Safe {{SafeChanges}} } Reward {{Reward}} }
            """);

    /// <summary>
    /// Asks for the same fields as the ladder finish, so a field added to one is likely to be
    /// wanted in the other.
    /// </summary>
    public static Task<RaceFinishResponse?> SeriesRaceFinish(string truckPrefabName, string seriesUID, bool win,
        bool perfectStart, int perfectShifts, int goodShifts, int time, float avgFPS, float stDevFPS, string hardwareInfo) =>
        Mutate<RaceFinishResponse>($$"""
            profile_series_race_finish(ID: "#id", SeriesUID: {{Quote(seriesUID)}},
                {{RaceReport(truckPrefabName, win, perfectStart, perfectShifts, goodShifts, time, avgFPS, stDevFPS, hardwareInfo)}})
            { Profile { Gold Silver RankRewarded Exp DailyQuests {{DailyQuest}} Safe {{SafeChanges}} } Reward {{Reward}} }
            """);

    /// <param name="needUpdateRewards">On the last day of a round, when new rewards begin.</param>
    public static Task<RaceFinishWithChestContainsResponse?> DailyRaceFinish(string truckPrefabName, bool win, bool perfectStart,
        int perfectShifts, int goodShifts, int time, float avgFPS, float stDevFPS, string hardwareInfo, bool needUpdateRewards) =>
        Mutate<RaceFinishWithChestContainsResponse>($$"""
            profile_high_stakes_race_finish(ID: "#id",
                {{RaceReport(truckPrefabName, win, perfectStart, perfectShifts, goodShifts, time, avgFPS, stDevFPS, hardwareInfo)}})
            {
                Profile { Gold Silver RankRewarded Exp HighStakes {{HighStakesData(needUpdateRewards)}} Safe {{SafeChanges}} }
                Reward {{Reward}} Contains { Items Gold Silver }
            }
            """);

    /// <summary>
    /// The only finish that asks for the fuel, since the start of this rematch requests nothing but
    /// the id. Unlike the normal daily race it brings no chest contents.
    /// </summary>
    public static Task<RaceFinishResponse?> DailyRaceWithPaidBossFinish(string truckPrefabName, bool win, bool perfectStart,
        int perfectShifts, int goodShifts, int time, float avgFPS, float stDevFPS, string hardwareInfo, bool needUpdateRewards) =>
        Mutate<RaceFinishResponse>($$"""
            profile_high_stakes_boss_race_finish(ID: "#id",
                {{RaceReport(truckPrefabName, win, perfectStart, perfectShifts, goodShifts, time, avgFPS, stDevFPS, hardwareInfo)}})
            {
                Profile { Gold Silver RankRewarded Exp HighStakes {{HighStakesData(needUpdateRewards)}} Safe {{SafeChanges}} {{FuelState}} }
                Reward {{Reward}}
            }
            """);

    /// <summary>
    /// Takes its figures from the earnings and not from RaceReport, and sends no time. The
    /// dictionary must hold PerfectStart, PerfectShifts and GoodShifts even when they are zero, as
    /// reading a missing key throws. The start becomes a yes or no: 1 gives true, 0 gives false.
    /// Number is used for the frame rates because plain C# formatting follows the system's language
    /// and may write 59.5 as 59,5, which GraphQL cannot read as one number.
    /// </summary>
    public static async Task<RaceFinishWithChestContainsResponse?> ZorereRadu2021Finish(string truckPrefabName, bool win,
        IReadOnlyDictionary<EarningType, int> earnings, float avgFPS, float stDevFPS, string hardwareInfo) =>
        await Mutate<RaceFinishWithChestContainsResponse>($$"""
            profile_zorere_radu_2021_race_finish(ID: "#id", TruckPrefabName: {{Quote(truckPrefabName)}}, Win: {{Truth(win)}},
                PerfectStart: {{Truth(earnings[EarningType.PerfectStart] > 0)}}, PerfectShifts: {{earnings[EarningType.PerfectShifts]}},
                GoodShifts: {{earnings[EarningType.GoodShifts]}}, AvgFPS: {{Number(avgFPS)}}, StDevFPS: {{Number(stDevFPS)}},
                Hardware: {{hardwareInfo}})
            {
                Profile { Gold Silver RankRewarded Exp DailyQuests {{DailyQuest}} }
                Reward {{Reward}} Contains {{ChestReward}}
            }
            """);

    /// <param name="replay">The player's own recorded race, packed.</param>
    public static async Task<RaceFinishResponse?> TournamentRaceFinish(string truckPrefabName, string? tournamentID, int time,
        string replay,
        bool win, bool perfectStart, int perfectShifts, int goodShifts, TournamentTruckVisuals truckVisuals, string truckConfigKey,
        float avgFPS, float stDevFPS, string hardwareInfo)
    {
        // Without an id there is nothing to finish: no request is sent, the handler is told, and
        // the caller gets null unless the handler throws.
        if (string.IsNullOrEmpty(tournamentID))
        {
            await _cb.HandleException(new DailyTournamentCouldNotBeFinishedException(), Managers.Profiles.CancellationToken);
            return null;
        }
        // The visuals are packed here, while the replay has to arrive packed. DailyTournaments is
        // asked for as well, so that the new result of the player comes back with the reward.
        return await Mutate<RaceFinishResponse>($$"""
            profile_daily_tournament_race_finish(ID: "#id", TournamentID: {{Quote(tournamentID)}},
                TruckVisuals: {{Quote(truckVisuals.ToCompessedBase64())}}, Replay: {{Quote(replay)}}, TruckConfigKey: {{Quote(truckConfigKey)}},
                {{RaceReport(truckPrefabName, win, perfectStart, perfectShifts, goodShifts, time, avgFPS, stDevFPS, hardwareInfo)}})
            {
                Profile {
                    Gold Silver RankRewarded Exp DailyQuests {{DailyQuest}} DailyTournaments {{DailyTournament}} Safe {{SafeChanges}}
                }
                Reward {{Reward}}
            }
            """);
    }

    public static async Task QueryDailyRace()
    {
        _Log("QueryDailyRace start");
        // The answer is not used here, so a caller finds the new state in the profile and not in a
        // result. If the query throws, the second log line is missing.
        await Query<Profile>($$"""profile_my(ID: "#id") { HighStakes {{HighStakesData(updateRewards: true)}} }""");
        _Log("QueryDailyRace finish");
    }
}
