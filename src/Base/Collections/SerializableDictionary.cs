namespace Velmora.Utils;

/// <summary>
/// A map as the configuration documents write it: an object whose member "dictionary" holds the pairs.
/// It reads like an ordinary map, yet implements no map interface, so that JSON treats it as the object it is.
/// </summary>
[Serializable]
public class SerializableDictionary<TKey, TValue>
    where TKey : notnull
{
    // A document may lack the member, which leaves none here.
    public Dictionary<TKey, TValue>? dictionary = [];

    public int Count => dictionary?.Count ?? 0;

    public Dictionary<TKey, TValue>.KeyCollection Keys => Map.Keys;

    public Dictionary<TKey, TValue>.ValueCollection Values => Map.Values;

    Dictionary<TKey, TValue> Map => dictionary ??= [];

    public TValue this[TKey key]
    {
        get => Map[key];
        set => Map[key] = value;
    }

    public void Add(TKey key, TValue value) => Map.Add(key, value);

    public bool Remove(TKey key) => Map.Remove(key);

    public bool ContainsKey(TKey key) => Map.ContainsKey(key);

    public bool TryGetValue(TKey key, [System.Diagnostics.CodeAnalysis.MaybeNullWhen(false)] out TValue value) =>
        Map.TryGetValue(key, out value);

    public Dictionary<TKey, TValue>.Enumerator GetEnumerator() => Map.GetEnumerator();
}
