/*
 * Lists a player's statistics as rows that are projections of one reactive value. Show replaces
 * that value and the rows follow, so the list need not be built again for another player.
 */
using Drayline.Server;

namespace Drayline.UI;

/// <summary>The statistics that the backend keeps of every player.</summary>
public sealed class TournamentProfileStatsScrollView : AbstractStatisticScrollView
{
    readonly Value<PlayerInfo> _playerInfo = new();

    public void Show(PlayerInfo info) => _playerInfo.Value = info;

    /// <summary>
    /// RegisteredSince counts Unix seconds, so 86400 gives 2 January 1970 in the current language's
    /// short form. Before a profile is given, the rows are made from a default PlayerInfo.
    /// </summary>
    protected override ReactiveList<IStatisticEntry> CreateStats(CompositeDisposable disposables) =>
    [
        Count("TrucksOwned", static info => info.TrucksNum),
        Count("UniqueTrucksNum", static info => info.UniqueTrucksNum),
        Row("RegisteredSince", _playerInfo.Select(static info => DateTime.UnixEpoch.AddSeconds(info.RegisteredSince).ToString("d", Languages.Culture))),
        Count("RacesWon", static info => info.RacesWon),
        Count("RacesLost", static info => info.RacesLost),
        Count("DailyTournamentCupsGolden", static info => info.DailyTournamentCupsGolden),
        Count("DailyTournamentCupsSilver", static info => info.DailyTournamentCupsSilver),
        Count("DailyTournamentCupsBronze", static info => info.DailyTournamentCupsBronze),
        Time("BestTimeQuarterMile", static info => info.TimeQuarterMileMs),
        Time("BestTimeEighthMile", static info => info.TimeEighthMileMs),
    ];

    IStatisticEntry Count(string name, Func<PlayerInfo, long> count) => CountRow(name, _playerInfo.Select(count));

    /// <summary>
    /// The backend's milliseconds become a TimeSpan first: 12345 turns into 12.345 seconds, which
    /// the helper then formats.
    /// </summary>
    IStatisticEntry Time(string name, Func<PlayerInfo, int> milliseconds) =>
        TimeRow(name, _playerInfo.Select(info => TimeSpan.FromMilliseconds(milliseconds(info))), TextFormatHelper.GetTimeMmSsMs);
}
