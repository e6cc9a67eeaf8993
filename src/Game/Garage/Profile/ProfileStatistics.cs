/*
 * Shows the local player's statistics as rows of a label and a text that changes with its source.
 * On enable the list creates a fresh container and builds its entries from PlayerStatsModel; each
 * entry holds a reactive text, to which its cell subscribes. On disable the container is disposed,
 * which ends the texts and the waits for best times. The rows must therefore be created after the
 * container.
 */
using System.Globalization;
using Drayline.MVVM.Models;
using Velmora.Engine.UI;
using Velmora.UI.Helpers;

namespace Drayline.UI;

/// <summary>A line of the statistics.</summary>
public interface IStatisticEntry
{
    /// <summary>Term of the label.</summary>
    string Name { get; }
    ReadOnlyReactiveProperty<string> Value { get; }
}

/// <summary>
/// Does not end its Value itself; whoever creates the property has to dispose of it, as _Row
/// arranges.
/// </summary>
public sealed record StatisticEntryStub(string Name, ReadOnlyReactiveProperty<string> Value) : IStatisticEntry;

public sealed class StatisticScrollViewCell : AbstractScrollViewCell<IStatisticEntry>
{
    readonly SerialDisposable _resetDataDisposables = new();
    Localized _name = null!;
    Text _valueStub = null!;

    public override void ResetData(IStatisticEntry entry)
    {
        base.ResetData(entry);
        _name.Term = entry.Name;
        // Assigning here disposes the subscription to the previous entry, so a reused cell never
        // shows two sources in turn.
        _resetDataDisposables.Disposable = entry.Value.Subscribe(text => _valueStub.Text = text);
    }

    protected override void OnDestroy() => _resetDataDisposables.Dispose();
}

/// <summary>What the player has done so far, kept up to date while it is shown.</summary>
public sealed class LocalProfileStatsScrollView : AbstractScrollView<StatisticScrollViewCell, IStatisticEntry>
{
    const string terms = "Windows/Profile/Statistics/";

    /// <summary>Best times follow the lines that everybody has.</summary>
    const int bestTimesFrom = 6;

    CompositeDisposable _disableDisposables = [];

    protected override void OnEnable()
    {
        // A disposed container would dispose whatever is added to it at once, so each showing
        // needs a new one.
        _disableDisposables = [];
        ResetData(_CreateStats());
    }

    protected override void OnDisable() => _disableDisposables.Dispose();

    ReactiveList<IStatisticEntry> _CreateStats()
    {
        var stats = Managers.Player.PlayerStatsModel;
        var rows = new ReactiveList<IStatisticEntry>(
        [
            _Count("SilverEarned", stats.SilverEarned),
            _Count("TrucksOwned", stats.TrucksOwned),
            _Time("TotalPlayingTime", stats.TotalPlayingTime, TextFormatHelper.GetTimeHhMmSs),
            _Time("TuningTime", stats.TuningTime, TextFormatHelper.GetTimeHhMmSs),
            _Count("RacesWon", stats.RacesWon),
            _Count("RacesLost", stats.RacesLost),
        ]);
        // A property gives its current value on subscribing, so a time already driven is inserted
        // during this call. With both times present the eighth mile ends at index 6 and the
        // quarter mile at 7.
        _AddOnceDriven(rows, "BestTimeQuarterMile", stats.BestTimeQuarterMile);
        _AddOnceDriven(rows, "BestTimeEighthMile", stats.BestTimeEighthMile);
        // These two come last: best times inserted later go in before them.
        rows.Add(_Fixed("PlayerIdentificator", Managers.Profiles.Current?.ID ?? ""));
        rows.Add(_Fixed("ApplicationVersion", BuildInfoManifest.FullVersion));
        return rows;
    }

    void _AddOnceDriven(ReactiveList<IStatisticEntry> rows, string name, ReadOnlyReactiveProperty<float> seconds)
    {
        // Rounded to whole milliseconds: 65.4321 seconds become 65432.
        var time = seconds.Select(static value => TimeSpan.FromMilliseconds(Math.Round(value * 1000.0)));
        // Take(1) keeps the row from being inserted again with each better time; the row follows
        // those through time.
        seconds.Where(static value => value > 0).Take(1)
            .Subscribe(_ => rows.Insert(bestTimesFrom, _Time(name, time, TextFormatHelper.GetTimeMmSsMs))).AddTo(_disableDisposables);
    }

    /// <summary>
    /// Grouped the same way in every language: 1234567 gives 1,234,567.
    /// </summary>
    IStatisticEntry _Count(string name, Observable<long> count) =>
        _Row(name, count.Select(static value => value.ToString("N0", CultureInfo.InvariantCulture)));

    /// <summary>The words for hours and minutes change with the language.</summary>
    IStatisticEntry _Time(string name, Observable<TimeSpan> time, Func<TimeSpan, string> format) => _Row(name, time.CombineLatest(
        Observable.FromEvent(static h => TextFormatHelper.TimeTemplatesChanged += h, static h => TextFormatHelper.TimeTemplatesChanged -= h)
            .Prepend(Unit.Default),
        (value, _) => format(value) is { Length: > 0 } text ? text : "–"));

    IStatisticEntry _Fixed(string name, string text) => _Row(name, Observable.Return(text));

    /// <summary>
    /// The property subscribes to its source, so it goes into the container and ends when the list
    /// is hidden. Until the source gives a text it is empty.
    /// </summary>
    StatisticEntryStub _Row(string name, Observable<string> text)
    {
        var value = text.ToReadOnlyReactiveProperty("");
        _disableDisposables.Add(value);
        return new(terms + name, value);
    }
}
