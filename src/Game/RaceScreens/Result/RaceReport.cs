/*
 * Gathers the figures of a finished race and sends them through the backend call that fits the
 * kind of level. The constructor takes the earnings and the frame rate figures once, while finish
 * time, truck name and recorded race are read from their sources at each Send. RaceReporter may
 * call Send again on the same report after a failure. Whatever call was made, the answer comes
 * back in one shape, with null for no answer.
 */
using Drayline.Config;
using Drayline.MVVM.Models;
using Drayline.Rewards;
using Drayline.Server;

namespace Drayline.UI;

/// <summary>
/// What the player did in a race, as the backend wants to hear it. What it pays it decides by itself.
/// </summary>
public sealed class RaceReport
{
    readonly LevelModel _level;
    readonly RaceSceneController _race;
    readonly bool _isWinner;
    /// <summary>
    /// Must hold an entry for the perfect start and for both kinds of shifts, because the
    /// properties below index it directly and a missing key would throw.
    /// </summary>
    readonly IReadOnlyDictionary<EarningType, int> _done;
    readonly float _averageFps, _fpsDeviation;
    readonly string _hardware = SystemInfoUtils.GetShortHardwareInfoStringJson();

    public RaceReport(LevelModel level, RaceSceneController race, bool isWinner)
    {
        _level = level;
        _race = race;
        _isWinner = isWinner;
        _done = race.Earnings.GetEarnings();
        // Without a meter both figures stay 0 and are sent as such.
        if (RaceFpsMetrEcho.Instance is { } meter)
        {
            meter.TryGetAverageFpsInRace(out _averageFps);
            meter.TryGetStdDevInRace(out _fpsDeviation);
        }
    }

    /// <summary>Milliseconds, rounded: cutting off would make one time in a hundred too short.</summary>
    public int TimeMs => (int)Math.Round(_race.LocalCarController!.FinishTime * 1000.0);

    /// <summary>
    /// The selected truck goes first; the level's own player truck stands in when none is selected.
    /// </summary>
    string TruckName => Managers.Player.SelectedCarModel.CurrentValue?.PrefabName ?? _level.Player.PrefabName;
    bool PerfectStart => _done[EarningType.PerfectStart] > 0;
    int PerfectShifts => _done[EarningType.PerfectShifts];
    int GoodShifts => _done[EarningType.GoodShifts];

    /// <returns>None when the race is not reported or the backend refused it.</returns>
    public async Task<RaceFinishWithChestContainsResponse?> Send()
    {
        // Stands before the switch, so it holds for every kind of level, even those whose call
        // takes no UID. RaceReporter sees this null just like a failed call and asks the player
        // whether to send again.
        if (_level.RaceConfigServerData is not { } config)
            return null;
        // A daily battle is split by whether the boss offer was accepted; the plain one already
        // answers with the chest shape, so it alone of the direct backend calls needs no Wrap.
        // Kinds not named here send nothing and give null.
        return _level.LevelType switch
        {
            LevelTypeEnum.Career => Wrap(await Backend.StoryRaceFinish(
                TruckName, config.UID!, _isWinner, PerfectStart, PerfectShifts, GoodShifts, TimeMs, _averageFps, _fpsDeviation, _hardware)),
            LevelTypeEnum.Ladder => Wrap(await Backend.LadderRaceFinish(
                TruckName, config.UID!, _isWinner, PerfectStart, PerfectShifts, GoodShifts, TimeMs, _averageFps, _fpsDeviation, _hardware)),
            LevelTypeEnum.Series => Wrap(await Backend.SeriesRaceFinish(
                TruckName, config.UID!, _isWinner, PerfectStart, PerfectShifts, GoodShifts, TimeMs, _averageFps, _fpsDeviation, _hardware)),
            LevelTypeEnum.DailyBattle when !_level.AcceptedBossOffer => await Backend.DailyRaceFinish(
                TruckName, _isWinner, PerfectStart, PerfectShifts, GoodShifts, TimeMs, _averageFps, _fpsDeviation, _hardware,
                Managers.Player.DailyRaceModel.IsLastPeriodDay),
            LevelTypeEnum.DailyBattle => Wrap(await Backend.DailyRaceWithPaidBossFinish(
                TruckName, _isWinner, PerfectStart, PerfectShifts, GoodShifts, TimeMs, _averageFps, _fpsDeviation, _hardware, true)),
            LevelTypeEnum.Tournament => Wrap(await Backend.TournamentRaceFinish(
                TruckName, _level.TournamentId, TimeMs, RecordedRace, _isWinner, PerfectStart, PerfectShifts, GoodShifts,
                new TournamentTruckVisuals(_race.LocalCarController!.CarView.CarModel!), Managers.Player.SelectedCarModel.CurrentValue?.ConfigKey ?? "",
                _averageFps, _fpsDeviation, _hardware)),
            LevelTypeEnum.ZorereRadu => (await Managers.Player.ZorereRadu.FinishRace(_level.Player.PrefabName, _isWinner, _done)).Response,
            _ => null,
        };
    }

    /// <summary>
    /// Empty when the local car is not driven by a LocalPlayerCarController or no replay was
    /// captured, so the tournament report still goes out.
    /// </summary>
    string RecordedRace => (_race.LocalCarController as LocalPlayerCarController)?.CapturedReplay?.ToCompessedBase64() ?? "";

    /// <summary>
    /// Null has to stay null: wrapped, a missing answer would pass for success in RaceReporter and
    /// the race would be counted.
    /// </summary>
    static RaceFinishWithChestContainsResponse? Wrap(RaceFinishResponse? response) =>
        response is null ? null : new RaceFinishWithChestContainsResponse(response);
}
