/*
 * Wraps a List and announces each change on a stream of its own kind. A method changes the items
 * first, then publishes the change, then updates the count, so a subscriber to a change sees the
 * new items while ObserveCount still has the old number. Add, AddRange, Remove and Match go
 * through Insert, RemoveAt and the indexer, which do the announcing. Moves and replacements leave
 * the count alone.
 */
using System.Collections;
using R3;

namespace Velmora.Engine.Reactive;

public readonly record struct ListAdd<T>(int Index, T Value);
public readonly record struct ListRemove<T>(int Index, T Value);
public readonly record struct ListMove<T>(int OldIndex, int NewIndex, T Value);
public readonly record struct ListReplace<T>(int Index, T OldValue, T NewValue);

/// <summary>A list that can be watched. Subscribers run inside the call that changes it.</summary>
public sealed class ReactiveList<T> : IList<T>, IReadOnlyReactiveList<T>, IDisposable
{
    readonly List<T> items;
    readonly Value<int> count;
    readonly ChangeStream<ListAdd<T>> added = new();
    readonly ChangeStream<ListRemove<T>> removed = new();
    readonly ChangeStream<ListMove<T>> moved = new();
    readonly ChangeStream<ListReplace<T>> replaced = new();
    readonly ChangeStream<Unit> reset = new();

    public ReactiveList() : this([]) { }

    public ReactiveList(IEnumerable<T> items)
    {
        // Copies the elements, so later changes to the source do not show here. They are not
        // announced as added; the count merely starts at their number.
        this.items = [.. items];
        count = new(this.items.Count);
    }

    public Observable<ListAdd<T>> ObserveAdd => added.Observable;
    public Observable<ListRemove<T>> ObserveRemove => removed.Observable;
    public Observable<ListMove<T>> ObserveMove => moved.Observable;
    public Observable<ListReplace<T>> ObserveReplace => replaced.Observable;
    public Observable<Unit> ObserveReset => reset.Observable;
    public ReadOnlyReactiveProperty<int> ObserveCount => count;

    public int Count => items.Count;
    public bool IsReadOnly => false;

    public T this[int index]
    {
        get => items[index];
        set
        {
            // Read before the store because the event carries it; a bad index throws here, with
            // nothing changed or announced.
            var old = items[index];
            items[index] = value;
            replaced.Publish(new(index, old, value));
        }
    }

    public void Add(T item) => Insert(items.Count, item);

    public void AddRange(IEnumerable<T> newItems)
    {
        // Each element is announced by itself. The source must not be this list, since a List that
        // grows while it is enumerated throws.
        foreach (var item in newItems)
            Add(item);
    }

    public void Insert(int index, T item)
    {
        items.Insert(index, item);
        added.Publish(new(index, item));
        // Read afresh instead of adding 1, because a subscriber to the line above may have changed
        // the list again.
        count.Value = items.Count;
    }

    public bool Remove(T item)
    {
        var index = items.IndexOf(item);
        if (index < 0)
            return false;
        RemoveAt(index);
        return true;
    }

    public void RemoveAt(int index)
    {
        var item = items[index];
        items.RemoveAt(index);
        removed.Publish(new(index, item));
        count.Value = items.Count;
    }

    public void Move(int oldIndex, int newIndex)
    {
        // Both indices are tested before anything is removed, so a bad one leaves the list whole.
        // The new index is the place in the finished list: Move(0, 2) turns A B C into B C A.
        ArgumentOutOfRangeException.ThrowIfNegative(newIndex);
        ArgumentOutOfRangeException.ThrowIfGreaterThanOrEqual(newIndex, items.Count);
        var item = items[oldIndex];
        items.RemoveAt(oldIndex);
        items.Insert(newIndex, item);
        moved.Publish(new(oldIndex, newIndex, item));
    }

    /// <summary>Makes the list equal to another one, and tells only of what differs.</summary>
    public void Match(IReadOnlyList<T> other)
    {
        // Trimming from the end shifts no other element. Places are compared, not contents
        // searched: matching A B C to B C removes C, then replaces A by B and B by C.
        while (items.Count > other.Count)
            RemoveAt(items.Count - 1);
        for (var i = 0; i < other.Count; i++)
        {
            if (i == items.Count)
                Add(other[i]);
            else if (!EqualityComparer<T>.Default.Equals(items[i], other[i]))
                this[i] = other[i];
        }
    }

    public void Clear()
    {
        items.Clear();
        // Published even when the list was empty already.
        reset.Publish(Unit.Default);
        count.Value = items.Count;
    }

    public bool Contains(T item) => items.Contains(item);
    public int IndexOf(T item) => items.IndexOf(item);
    public void CopyTo(T[] array, int arrayIndex) => items.CopyTo(array, arrayIndex);

    /// <summary>
    /// A foreach over the class itself uses this struct and allocates nothing; the interface
    /// versions box it. Changing the list inside such a loop makes its next step throw.
    /// </summary>
    public List<T>.Enumerator GetEnumerator() => items.GetEnumerator();
    IEnumerator<T> IEnumerable<T>.GetEnumerator() => items.GetEnumerator();
    IEnumerator IEnumerable.GetEnumerator() => items.GetEnumerator();

    /// <summary>Ends all streams; the elements stay and can still be changed, unheard.</summary>
    public void Dispose()
    {
        added.Dispose();
        removed.Dispose();
        moved.Dispose();
        replaced.Dispose();
        reset.Dispose();
        count.Dispose();
    }
}
