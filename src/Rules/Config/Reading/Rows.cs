namespace Drayline.Config;

/// <summary>Sorts out the rows of one document's lists, and tells of each that goes.</summary>
sealed class Rows(string document, Action<string> warn)
{
    public void Tell(string what) => warn($"In the {document}: {what}");

    /// <summary>The rows that have all that the game needs of them; none for a list that is missing.</summary>
    public List<T> Whole<T>(List<T>? rows, string list, Func<T, bool>? isWhole = null)
    {
        var kept = new List<T>(rows?.Count ?? 0);
        for (var i = 0; i < rows?.Count; i++)
        {
            if (rows[i] is { } row && (isWhole?.Invoke(row) ?? true))
                kept.Add(row);
            else
                Tell($"{list}[{i}] lacks something and is left out");
        }
        return kept;
    }

    /// <summary>The same for rows that are found by a name. Of two with one name the first counts.</summary>
    public List<T> Named<T>(List<T>? rows, string list, Func<T, string?> name, Func<T, bool>? isWhole = null)
    {
        var names = new HashSet<string>();
        return Whole(rows, list, row => !string.IsNullOrEmpty(name(row)) && (isWhole?.Invoke(row) ?? true)).FindAll(row =>
        {
            var isFirst = names.Add(name(row)!);
            if (!isFirst)
                Tell($"a second row \"{name(row)}\" of {list} is left out");
            return isFirst;
        });
    }
}
