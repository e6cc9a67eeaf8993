/*
 * Keeps a dictionary and tells watchers of its changes, through one stream for each kind of change
 * and a count. A changing method first alters entries, then publishes on the matching stream, then
 * writes the count; storing under a present key leaves the count out. A subscriber to an addition
 * or removal therefore finds the map already altered, while ObserveCount still holds the earlier
 * number. Reads go straight to entries.
 */
using System.Collections;
using System.Diagnostics.CodeAnalysis;
using R3;

namespace Velmora.Engine.Reactive;

public readonly record struct MapAdd<TKey, TValue>(TKey Key, TValue Value);
public readonly record struct MapRemove<TKey, TValue>(TKey Key, TValue Value);
public readonly record struct MapReplace<TKey, TValue>(TKey Key, TValue OldValue, TValue NewValue);

/// <summary>The side of a <see cref="ReactiveMap{TKey,TValue}"/> that can be read and watched.</summary>
public interface IReadOnlyReactiveMap<TKey, TValue> : IReadOnlyDictionary<TKey, TValue> where TKey : notnull
{
    Observable<MapAdd<TKey, TValue>> ObserveAdd { get; }
    Observable<MapRemove<TKey, TValue>> ObserveRemove { get; }
    /// <summary>Storing under a present key speaks even when the new value equals the old one.</summary>
    Observable<MapReplace<TKey, TValue>> ObserveReplace { get; }
    /// <summary>The map was cleared; its entries are not reported as removed.</summary>
    Observable<Unit> ObserveReset { get; }
    /// <summary>The number of entries: the present one at once, then each change.</summary>
    ReadOnlyReactiveProperty<int> ObserveCount { get; }
}

/// <summary>A dictionary that can be watched. Subscribers run inside the call that changes it.</summary>
public sealed class ReactiveMap<TKey, TValue> : IDictionary<TKey, TValue>, IReadOnlyReactiveMap<TKey, TValue>, IDisposable
    where TKey : notnull
{
    readonly Dictionary<TKey, TValue> entries;
    readonly Value<int> count;
    readonly ChangeStream<MapAdd<TKey, TValue>> added = new();
    readonly ChangeStream<MapRemove<TKey, TValue>> removed = new();
    readonly ChangeStream<MapReplace<TKey, TValue>> replaced = new();
    readonly ChangeStream<Unit> reset = new();

    public ReactiveMap() : this([]) { }

    public ReactiveMap(IEqualityComparer<TKey> comparer) : this([], comparer) { }

    /// <summary>
    /// Copies the pairs into a dictionary of its own, so later changes to the given collection do
    /// not reach the map. A key that occurs twice under the comparer throws ArgumentException;
    /// without a comparer the default equality of the key decides.
    /// </summary>
    public ReactiveMap(IEnumerable<KeyValuePair<TKey, TValue>> entries, IEqualityComparer<TKey>? comparer = null)
    {
        this.entries = new(entries, comparer);
        count = new(this.entries.Count);
    }

    public Observable<MapAdd<TKey, TValue>> ObserveAdd => added.Observable;
    public Observable<MapRemove<TKey, TValue>> ObserveRemove => removed.Observable;
    public Observable<MapReplace<TKey, TValue>> ObserveReplace => replaced.Observable;
    public Observable<Unit> ObserveReset => reset.Observable;
    public ReadOnlyReactiveProperty<int> ObserveCount => count;

    public int Count => entries.Count;
    public bool IsReadOnly => false;
    public Dictionary<TKey, TValue>.KeyCollection Keys => entries.Keys;
    public Dictionary<TKey, TValue>.ValueCollection Values => entries.Values;
    ICollection<TKey> IDictionary<TKey, TValue>.Keys => entries.Keys;
    ICollection<TValue> IDictionary<TKey, TValue>.Values => entries.Values;
    IEnumerable<TKey> IReadOnlyDictionary<TKey, TValue>.Keys => entries.Keys;
    IEnumerable<TValue> IReadOnlyDictionary<TKey, TValue>.Values => entries.Values;

    public TValue this[TKey key]
    {
        get => entries[key];
        set
        {
            // The old value is fetched before it is overwritten, since the message carries both.
            // With a at 1, storing 2 publishes (a, 1, 2); an absent key goes through Add and is
            // told as an addition.
            if (entries.TryGetValue(key, out var old))
            {
                entries[key] = value;
                replaced.Publish(new(key, old, value));
            }
            else
                Add(key, value);
        }
    }

    public void Add(TKey key, TValue value)
    {
        // A present key throws here, before anyone is told.
        entries.Add(key, value);
        added.Publish(new(key, value));
        // Read anew from entries instead of counted up, because a subscriber above may have
        // changed the map. If adding a to an empty map makes it add b, the inner call sets 2 and
        // this one writes 2 again, which is silent.
        count.Value = entries.Count;
    }

    public bool Remove(TKey key)
    {
        // An absent key ends here, before anything is published.
        if (!entries.Remove(key, out var value))
            return false;
        removed.Publish(new(key, value));
        count.Value = entries.Count;
        return true;
    }

    public void Clear()
    {
        entries.Clear();
        // Published even when the map was already empty; the count then stays 0 and is silent.
        reset.Publish(Unit.Default);
        count.Value = entries.Count;
    }

    public bool ContainsKey(TKey key) => entries.ContainsKey(key);
    public bool TryGetValue(TKey key, [MaybeNullWhen(false)] out TValue value) => entries.TryGetValue(key, out value);

    void ICollection<KeyValuePair<TKey, TValue>>.Add(KeyValuePair<TKey, TValue> item) => Add(item.Key, item.Value);
    bool ICollection<KeyValuePair<TKey, TValue>>.Contains(KeyValuePair<TKey, TValue> item) => entries.Contains(item);
    /// <summary>
    /// Takes the entry out only if its value matches too: with a at 1, removing (a, 2) returns
    /// false and publishes nothing.
    /// </summary>
    bool ICollection<KeyValuePair<TKey, TValue>>.Remove(KeyValuePair<TKey, TValue> item) =>
        entries.Contains(item) && Remove(item.Key);
    void ICollection<KeyValuePair<TKey, TValue>>.CopyTo(KeyValuePair<TKey, TValue>[] array, int arrayIndex) =>
        ((ICollection<KeyValuePair<TKey, TValue>>)entries).CopyTo(array, arrayIndex);

    public Dictionary<TKey, TValue>.Enumerator GetEnumerator() => entries.GetEnumerator();
    IEnumerator<KeyValuePair<TKey, TValue>> IEnumerable<KeyValuePair<TKey, TValue>>.GetEnumerator() => entries.GetEnumerator();
    IEnumerator IEnumerable.GetEnumerator() => entries.GetEnumerator();

    /// <summary>Ends all streams; the entries stay and can still be changed, unheard.</summary>
    public void Dispose()
    {
        added.Dispose();
        removed.Dispose();
        replaced.Dispose();
        reset.Dispose();
        count.Dispose();
    }
}
