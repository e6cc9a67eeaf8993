using System.Globalization;
using Velmora.UI.Helpers;

namespace Drayline.UI;

/// <summary>What the player has done so far, kept up to date while it is shown.</summary>
public sealed class LocalProfileStatsScrollView : AbstractScrollView<StatisticScrollViewCell, IStatisticEntry>
{
    const string Terms = "Windows/Profile/Statistics/";

    /// <summary>Best times follow the lines that everybody has.</summary>
    const int BestTimesFrom = 6;

    CompositeDisposable _disableDisposables = [];

    protected override void OnEnable()
    {
        _disableDisposables = [];
        ResetData(CreateStats());
    }

    protected override void OnDisable() => _disableDisposables.Dispose();

    ReactiveList<IStatisticEntry> CreateStats()
    {
        var stats = Managers.Player.PlayerStatsModel;
        var rows = new ReactiveList<IStatisticEntry>(
        [
            Count("SilverEarned", stats.SilverEarned),
            Count("TrucksOwned", stats.TrucksOwned),
            Time("TotalPlayingTime", stats.TotalPlayingTime, TextFormatHelper.GetTimeHhMmSs),
            Time("TuningTime", stats.TuningTime, TextFormatHelper.GetTimeHhMmSs),
            Count("RacesWon", stats.RacesWon),
            Count("RacesLost", stats.RacesLost),
        ]);
        AddOnceDriven(rows, "BestTimeQuarterMile", stats.BestTimeQuarterMile);
        AddOnceDriven(rows, "BestTimeEighthMile", stats.BestTimeEighthMile);
        rows.Add(Fixed("PlayerIdentificator", Managers.Profiles.Current?.ID ?? ""));
        rows.Add(Fixed("ApplicationVersion", BuildInfoManifest.FullVersion));
        return rows;
    }

    void AddOnceDriven(ReactiveList<IStatisticEntry> rows, string name, ReadOnlyReactiveProperty<float> seconds)
    {
        var time = seconds.Select(static value => TimeSpan.FromMilliseconds(Math.Round(value * 1000.0)));
        seconds.Where(static value => value > 0).Take(1)
            .Subscribe(_ => rows.Insert(BestTimesFrom, Time(name, time, TextFormatHelper.GetTimeMmSsMs))).AddTo(_disableDisposables);
    }

    IStatisticEntry Count(string name, Observable<long> count) =>
        Row(name, count.Select(static value => value.ToString("N0", CultureInfo.InvariantCulture)));

    /// <summary>The words for hours and minutes change with the language.</summary>
    IStatisticEntry Time(string name, Observable<TimeSpan> time, Func<TimeSpan, string> format) => Row(name, time.CombineLatest(
        Observable.FromEvent(static h => TextFormatHelper.TimeTemplatesChanged += h, static h => TextFormatHelper.TimeTemplatesChanged -= h)
            .Prepend(Unit.Default),
        (value, _) => format(value) is { Length: > 0 } text ? text : "–"));

    IStatisticEntry Fixed(string name, string text) => Row(name, Observable.Return(text));

    StatisticEntryStub Row(string name, Observable<string> text)
    {
        var value = text.ToReadOnlyReactiveProperty("");
        _disableDisposables.Add(value);
        return new(Terms + name, value);
    }
}
