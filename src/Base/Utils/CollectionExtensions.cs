using System.Diagnostics.CodeAnalysis;
using System.Text;

namespace Velmora.Utils;

public static class CollectionExtensions
{
    public static bool IsNullOrEmpty<T>([NotNullWhen(false)] this IReadOnlyCollection<T>? collection) =>
        collection == null || collection.Count == 0;

    public static bool IsEmpty<T>(this IReadOnlyCollection<T> collection)
    {
        ArgumentNullException.ThrowIfNull(collection);
        return collection.Count == 0;
    }

    public static void AddRange<T>(this ICollection<T> target, IEnumerable<T> source)
    {
        ArgumentNullException.ThrowIfNull(target);
        ArgumentNullException.ThrowIfNull(source);
        foreach (var item in source)
            target.Add(item);
    }

    /// <summary>Removes the item as often as it is there.</summary>
    public static void RemoveAll<T>(this ICollection<T> collection, T item)
    {
        ArgumentNullException.ThrowIfNull(collection);
        ArgumentNullException.ThrowIfNull(item);
        while (collection.Remove(item)) { }
    }

    /// <summary>One line for each entry, for the log.</summary>
    public static string ToTableString<TKey, TValue>(this IEnumerable<KeyValuePair<TKey, TValue>> target)
    {
        ArgumentNullException.ThrowIfNull(target);
        var table = new StringBuilder();
        foreach (var (key, value) in target)
            table.AppendLine($"Key: '{key}'. Value: '{value}'");
        return table.ToString();
    }

    /// <summary>An element that luck chooses.</summary>
    public static T Random<T>(this IReadOnlyList<T> list)
    {
        ArgumentNullException.ThrowIfNull(list);
        return list[Rand.Next(list.Count)];
    }

    /// <summary>Position of the first item that passes, or -1.</summary>
    public static int IndexOf<T>(this IEnumerable<T> source, Func<T, bool> predicate)
    {
        var index = 0;
        foreach (var item in source)
        {
            if (predicate(item))
                return index;
            index++;
        }
        return -1;
    }

    /// <summary>Position of the first item equal to the value, or -1.</summary>
    public static int IndexOf<T>(this IEnumerable<T> source, T value) =>
        source.IndexOf(item => EqualityComparer<T>.Default.Equals(item, value));

    /// <summary>Nothing in the game uses it today.</summary>
    public static bool TryGetFirst<T>(this IEnumerable<T> source, Func<T, bool> predicate, [MaybeNullWhen(false)] out T value)
    {
        ArgumentNullException.ThrowIfNull(source);
        ArgumentNullException.ThrowIfNull(predicate);
        foreach (var item in source)
            if (predicate(item))
            {
                value = item;
                return true;
            }
        value = default;
        return false;
    }
}

public static class EnumeratorExtensions
{
    /// <summary>What is left of it: a second pass goes on where the first one stopped. Nothing in the game uses it today.</summary>
    public static System.Collections.IEnumerable ToEnumerable(this System.Collections.IEnumerator enumerator)
    {
        while (enumerator.MoveNext())
            yield return enumerator.Current;
    }
}
