/*
 * Builds the rows that local statistics lists share. Six rows are there from the start; each best
 * time joins them once it is above zero, and a derived list may add more rows at the end.
 */
namespace Drayline.UI;

/// <summary>What the player has done so far.</summary>
public abstract class BaseLocalProfileStatsScrollView : AbstractStatisticScrollView
{
    /// <summary>Best times follow the lines that everybody has.</summary>
    const int BestTimesFrom = 6;

    protected override ReactiveList<IStatisticEntry> CreateStats(CompositeDisposable disposables)
    {
        var stats = Managers.Player.PlayerStatsModel;
        var rows = new ReactiveList<IStatisticEntry>(
        [
            CountRow("SilverEarned", stats.SilverEarned),
            CountRow("TrucksOwned", stats.TrucksOwned),
            TimeRow("TotalPlayingTime", stats.TotalPlayingTime, TextFormatHelper.GetTimeHhMmSs),
            TimeRow("TuningTime", stats.TuningTime, TextFormatHelper.GetTimeHhMmSs),
            CountRow("RacesWon", stats.RacesWon),
            CountRow("RacesLost", stats.RacesLost),
        ]);
        // Both times go in at index 6, so the later arrival stands first: if the quarter mile came
        // before the eighth, it moves to 7.
        AddOnceDriven("BestTimeQuarterMile", stats.BestTimeQuarterMile);
        AddOnceDriven("BestTimeEighthMile", stats.BestTimeEighthMile);
        return rows;

        void AddOnceDriven(string name, Observable<float> seconds)
        {
            // Seconds are rounded to whole milliseconds: 12.3456 gives 12346.
            var time = seconds.Select(static value => TimeSpan.FromMilliseconds(Math.Round(value * 1000.0)));
            seconds.Where(static value => value > 0).Take(1)
                .Subscribe(_ => rows.Insert(BestTimesFrom, TimeRow(name, time, TextFormatHelper.GetTimeMmSsMs))).AddTo(disposables);
        }
    }
}
