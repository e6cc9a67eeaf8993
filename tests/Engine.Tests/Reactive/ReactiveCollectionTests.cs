/*
 * Checks which events the reactive list and map send for each change, in what order, and what a
 * subscriber sees at that moment. Each test subscribes handlers that write the events as text into
 * a shared list, changes the collection and compares the whole text, so an event too many fails as
 * surely as a missing one. The count follows the event of the change that altered it.
 */
using R3;
using Velmora.Engine.Reactive;

namespace Drayline.Engine.Tests.Reactive;

public class ReactiveCollectionTests
{
    readonly List<string> heard = [];

    ReactiveList<string> WatchedList(params string[] items)
    {
        var list = new ReactiveList<string>(items);
        list.ObserveAdd.Subscribe(e => heard.Add($"add {e.Index} {e.Value}"));
        list.ObserveRemove.Subscribe(e => heard.Add($"remove {e.Index} {e.Value}"));
        list.ObserveMove.Subscribe(e => heard.Add($"move {e.OldIndex}>{e.NewIndex} {e.Value}"));
        list.ObserveReplace.Subscribe(e => heard.Add($"replace {e.Index} {e.OldValue}>{e.NewValue}"));
        list.ObserveReset.Subscribe(_ => heard.Add("reset"));
        // This stream tells the present count on subscribing, so the expected texts begin with a
        // count before any change.
        list.ObserveCount.Subscribe(n => heard.Add($"count {n}"));
        return list;
    }

    [Fact]
    public void AListTellsEachChangeOnce()
    {
        var list = WatchedList("a", "b", "c");

        list.Insert(1, "x");
        // Turns a x b c into x b c a: the index 3 applies once a has been taken out. The count
        // stays the same and is not told.
        list.Move(0, 3);
        // Storing an equal value still counts as a replacement.
        list[0] = "x";
        list.Remove("b");
        // An item that is not there changes nothing and is not told.
        list.Remove("none");

        Assert.Equal(["count 3", "add 1 x", "count 4", "move 0>3 a", "replace 0 x>x", "remove 1 b", "count 3"], heard);
        Assert.Equal(["x", "c", "a"], list);
    }

    [Fact]
    public void ClearingAListIsOneResetWithoutRemoves()
    {
        var list = WatchedList("a", "b");

        list.Clear();

        Assert.Equal(["count 2", "reset", "count 0"], heard);
    }

    [Fact]
    public void ASubscriberSeesTheListAsItIsAfterTheChange()
    {
        var list = new ReactiveList<int>();
        var sizes = new List<int>();
        list.ObserveAdd.Subscribe(_ => sizes.Add(list.Count));

        // The items go in one by one, each told as soon as it is in, so the sizes are 1 and 2
        // rather than 2 and 2.
        list.AddRange([7, 8]);

        Assert.Equal([1, 2], sizes);
    }

    [Fact]
    public void AMapTellsEachChangeOnceAndEqualStoresToo()
    {
        var map = new ReactiveMap<string, int>(StringComparer.OrdinalIgnoreCase);
        map.ObserveAdd.Subscribe(e => heard.Add($"add {e.Key} {e.Value}"));
        map.ObserveRemove.Subscribe(e => heard.Add($"remove {e.Key} {e.Value}"));
        map.ObserveReplace.Subscribe(e => heard.Add($"replace {e.Key} {e.OldValue}>{e.NewValue}"));
        map.ObserveReset.Subscribe(_ => heard.Add("reset"));
        map.ObserveCount.Subscribe(n => heard.Add($"count {n}"));

        map["hood"] = 1;
        // The comparer ignores case, so this replaces the entry; the event carries the key as
        // written here.
        map["HOOD"] = 1;
        map.Remove("hood");
        map.Remove("hood");
        // The map is already empty: a reset is told, but the count of 0 is not repeated.
        map.Clear();

        Assert.Equal(
            ["count 0", "add hood 1", "count 1", "replace HOOD 1>1", "remove hood 1", "count 0", "reset"], heard);
    }

    [Fact]
    public void ADisposedCollectionChangesUnheard()
    {
        var list = WatchedList("a");
        list.Dispose();

        list.Add("b");
        // Subscribing after disposal throws nothing and hears nothing, while the list itself goes
        // on growing.
        list.ObserveAdd.Subscribe(_ => heard.Add("late"));
        list.Add("c");

        Assert.Equal(3, list.Count);
        Assert.Equal(["count 1"], heard);
    }
}
