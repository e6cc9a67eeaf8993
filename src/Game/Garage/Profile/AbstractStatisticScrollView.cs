using Velmora.UI.Helpers;

namespace Drayline.UI;

/// <summary>A list of statistics, kept up to date while it is shown. Its template holds one <c>&lt;StatisticRow/&gt;</c>.</summary>
public abstract class AbstractStatisticScrollView : AbstractScrollView<StatisticScrollViewCell, IStatisticEntry>
{
    protected const string Terms = "Windows/Profile/Statistics/";

    CompositeDisposable _disableDisposables = [];

    protected override void OnEnable()
    {
        _disableDisposables = [];
        ResetData(CreateStats(_disableDisposables));
    }

    protected override void OnDisable() => _disableDisposables.Dispose();

    /// <param name="disposables">Takes what the rows need; it ends when the list is hidden.</param>
    protected abstract ReactiveList<IStatisticEntry> CreateStats(CompositeDisposable disposables);

    /// <param name="name">The last word of the label's term.</param>
    protected IStatisticEntry Row(string name, Observable<string> text) =>
        new StatisticEntryStub(Terms + name, text.ToReadOnlyReactiveProperty("").AddTo(_disableDisposables));

    protected IStatisticEntry Row(string name, string text) => Row(name, Observable.Return(text));

    protected IStatisticEntry CountRow(string name, Observable<long> count) =>
        Row(name, count.Select(static value => value.Grouped()));

    /// <summary>The words for hours and minutes change with the language.</summary>
    protected IStatisticEntry TimeRow(string name, Observable<TimeSpan> time, Func<TimeSpan, string> format) => Row(name,
        time.CombineLatest(Translation.Changed.Prepend(Unit.Default), (value, _) => format(value) is { Length: > 0 } text ? text : "–"));
}
