/*
 * Holds one view of the game's documents, either as shipped or with a single document changed by
 * With. The indexer gives the changed tree for that name and otherwise a tree from a static cache
 * that the sets share. The constructor turns the two configuration documents into typed objects:
 * the shipped set reads both, a changed one reads at most the document it changes and borrows the
 * rest from Shipped. Trees from the cache must not be altered, as other sets see the same ones.
 */
using System.Buffers.Binary;
using System.Collections.Concurrent;
using Drayline.Config;
using Newtonsoft.Json.Linq;

namespace Drayline.Rules.Tests.Content;

/// <summary>What the game ships, or the same with one document spoilt: every list and table as a tree, by a short name.</summary>
sealed class ContentSet
{
    /// <summary>
    /// Must stand before AsShipped, whose constructor already reads through this cache.
    /// </summary>
    static readonly ConcurrentDictionary<string, JToken> shipped = new();

    readonly (string Name, JToken Tree)? spoilt;

    ContentSet((string Name, JToken Tree)? spoilt)
    {
        this.spoilt = spoilt;
        // Parsing the tree's text again sends a change through the reader. With sprites spoilt,
        // neither document is read here and LeftOut stays empty.
        Config = spoilt is null or (Checks.Database, _) ? Reader(Checks.Database).ReadConfig(this[Checks.Database].ToString()) : Shipped.Config;
        Economy = spoilt is null or (Checks.Economy, _) ? Reader(Checks.Economy).ReadEconomy(this[Checks.Economy].ToString()) : Shipped.Economy;

        DocumentReader Reader(string document) => new(what => LeftOut.Add($"{document}  {what}"));
    }

    public static ContentSet AsShipped { get; } = new(null);

    public Config.Config Config { get; }

    public AdditionalConfig Economy { get; }

    /// <summary>What the game would leave out of these two.</summary>
    public List<string> LeftOut { get; } = [];

    /// <summary>A document of the configuration, or "sprites", "sounds", "localization" (texts by term, English first), "badwords".</summary>
    public JToken this[string name] => spoilt is var (other, tree) && other == name ? tree : shipped.GetOrAdd(name, Read);

    /// <param name="json">What stands at the path instead; none takes it away.</param>
    public static ContentSet With(string document, string path, string? json)
    {
        var tree = AsShipped[document].DeepClone();
        // Takes the first match and throws if the path finds nothing, so an outdated path cannot
        // pass unnoticed.
        var value = tree.SelectTokens(path).First();
        // A property's value cannot be removed alone, so its property goes; an array element goes
        // itself and the later ones move up.
        if (json is null)
            (value.Parent as JProperty ?? value).Remove();
        else
            value.Replace(JToken.Parse(json));
        return new((document, tree));
    }

    public static bool HasTruck(string template) =>
        Exists("trucks", "models", template + ".glb") && Exists("trucks", "models", template + "_race.glb");

    public static bool HasScene(string scene) => Exists("scenes", scene + ".xml")
        && Exists("tracks", "scenes", scene + ".glb") && Exists("tracks", "scenes", scene + ".json");

    public static string Text(params ReadOnlySpan<string> path) => File.ReadAllText(Path.Combine([Shipped.Folder, .. path]));

    static bool Exists(params ReadOnlySpan<string> path) => File.Exists(Path.Combine([Shipped.Folder, .. path]));

    static JToken Read(string name) => name switch
    {
        "sprites" => ReadSprites(),
        "sounds" => JToken.Parse(Text("sounds", "clips.json"))["clips"]!,
        "localization" => new JObject(Parse(Text("texts", "localization.csv")).Select(row => new JProperty(row[0], row[1..]))),
        "badwords" => new JArray(Shipped.Text("badwords.txt").Split('\n')),
        _ => JToken.Parse(Shipped.Text(name + ".json")),
    };

    static JObject ReadSprites()
    {
        var sprites = JObject.Parse(Text("sprites", "index.json"));
        var singles = Path.Combine(Shipped.Folder, "sprites", "single");
        foreach (var file in Directory.Exists(singles) ? Directory.GetFiles(singles, "*.png", SearchOption.AllDirectories) : [])
        {
            // A PNG has its width at byte 16 and its height at byte 20, both big-endian; the rect
            // becomes 0, 0, width, height.
            var size = File.ReadAllBytes(file).AsSpan(16);
            // The key is the path below the folder without its ending, so a/b.png becomes a/b, and
            // it replaces an index entry of that name.
            sprites[Path.ChangeExtension(Path.GetRelativePath(singles, file), null).Replace('\\', '/')] = new JObject
            {
                ["rect"] = new JArray(0, 0, BinaryPrimitives.ReadInt32BigEndian(size), BinaryPrimitives.ReadInt32BigEndian(size[4..])),
            };
        }
        return sprites;
    }

    /// <summary>
    /// A comma or line feed inside quotes belongs to the cell; outside, a comma ends the cell and a
    /// line feed ends the row too.
    /// </summary>
    static IEnumerable<string[]> Parse(string table)
    {
        var (row, cell, isQuoted) = (new List<string>(), new System.Text.StringBuilder(), false);
        for (var i = 0; i < table.Length; i++)
        {
            var sign = table[i];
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
