/*
 * Looks up names in the shipped folder: pictures and sounds through their index documents, trucks
 * and scenes by the files on disk. The index documents and the text table are read once and kept.
 * Reading Texts also fills Languages, from the table's first row.
 */
using Newtonsoft.Json.Linq;

namespace Drayline.Rules.Tests.Content;

/// <summary>Names of the pictures, sounds, models and texts that the game ships.</summary>
static class Assets
{
    public static JObject Sprites { get; } = JObject.Parse(File.ReadAllText(Path.Combine(Shipped.Folder, "sprites", "index.json")));

    public static HashSet<string> Sounds { get; } =
        [.. JObject.Parse(File.ReadAllText(Path.Combine(Shipped.Folder, "sounds", "clips.json")))["clips"]!.Select(clip => (string)clip["id"]!)];

    /// <summary>
    /// Must stand before Texts: static initializers run in textual order, so placed after it this
    /// empty array would overwrite the languages that ReadTexts has set.
    /// </summary>
    public static string[] Languages { get; private set; } = [];

    /// <summary>Rows by term: English first, then the other languages.</summary>
    public static Dictionary<string, string[]> Texts { get; } = ReadTexts();

    public static bool HasSprite(string name) => Sprites.ContainsKey(name);

    public static bool HasTruck(string template) =>
        Exists("trucks", "models", template + ".glb") && Exists("trucks", "models", template + "_race.glb");

    public static bool HasScene(string scene) => Exists("scenes", scene + ".xml")
        && Exists("tracks", "scenes", scene + ".glb") && Exists("tracks", "scenes", scene + ".json");

    static bool Exists(params ReadOnlySpan<string> path) => File.Exists(Path.Combine([Shipped.Folder, .. path]));

    static Dictionary<string, string[]> ReadTexts()
    {
        var rows = Parse(File.ReadAllText(Path.Combine(Shipped.Folder, "texts", "localization.csv"))).ToList();
        Languages = rows[0][1..];
        // Throws when a term occurs twice. Dropping the term keeps the index within a row in step
        // with Languages.
        return rows.Skip(1).ToDictionary(row => row[0], row => row[1..]);
    }

    static IEnumerable<string[]> Parse(string table)
    {
        var (row, cell, isQuoted) = (new List<string>(), new System.Text.StringBuilder(), false);
        for (var i = 0; i < table.Length; i++)
        {
            var sign = table[i];
            // Inside quotes a doubled quote stands for one, so "a ""b"", c" becomes the single
            // cell a "b", c.
            if (isQuoted && sign == '"' && i + 1 < table.Length && table[i + 1] == '"')
                cell.Append(table[++i]);
            else if (sign == '"')
                isQuoted = !isQuoted;
            else if (isQuoted || sign is not (',' or '\n'))
                cell.Append(sign);
            else
            {
                row.Add(cell.ToString());
                cell.Clear();
                if (sign == ',')
                    continue;
                yield return [.. row];
                row.Clear();
            }
        }
    }
}
