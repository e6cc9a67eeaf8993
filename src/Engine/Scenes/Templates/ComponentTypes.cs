/*
 * Maps the plain class names used in templates to component types. Find looks through the loaded
 * assemblies only when a name is missing, so assemblies loaded later are still found. The lock on
 * Types guards all three collections.
 */
using System.Reflection;

namespace Velmora.Engine.Scenes.Templates;

/// <summary>Finds component classes by the names that templates call them.</summary>
static class ComponentTypes
{
    static readonly Dictionary<string, Type> Types = [];
    static readonly Dictionary<string, string> Namesakes = [];
    static readonly HashSet<Assembly> Known = [];

    public static Type? Find(string name)
    {
        lock (Types)
        {
            if (!Types.ContainsKey(name))
                LookIntoNewAssemblies();
            return Types.GetValueOrDefault(name);
        }
    }

    /// <summary>The classes that share a name, between which a template cannot choose; none when the name is clear.</summary>
    public static string? NamesakesOf(string name)
    {
        lock (Types)
            return Namesakes.GetValueOrDefault(name);
    }

    /// <summary>" Is it Text?" for the name that was probably meant; empty when none is near.</summary>
    public static string Guess(string name)
    {
        lock (Types)
            return Guess(name, Types.Keys);
    }

    /// <summary>
    /// Longer names may differ more: four letters allow 1 + 4 / 4 = 2 edits, so "Txet" still
    /// suggests Text.
    /// </summary>
    public static string Guess(string name, IEnumerable<string> known) => known
        .Select(candidate => (Name: candidate, Distance: Distance(candidate, name)))
        .Where(candidate => candidate.Distance <= 1 + name.Length / 4)
        .OrderBy(static candidate => candidate.Distance).Select(static candidate => $" Is it {candidate.Name}?").FirstOrDefault("");

    static void LookIntoNewAssemblies()
    {
        var engine = typeof(Component).Assembly;
        foreach (var assembly in AppDomain.CurrentDomain.GetAssemblies())
        {
            // Noted as known before the other tests, so a skipped assembly is not examined again
            // either. Those without a reference to the engine are passed over before their types
            // are loaded.
            if (!Known.Add(assembly) || assembly.IsDynamic
                || assembly != engine && !assembly.GetReferencedAssemblies().Any(r => r.Name == engine.GetName().Name))
                continue;
            foreach (var type in assembly.GetTypes())
                if (!type.IsAbstract && !type.IsGenericTypeDefinition && type.IsSubclassOf(typeof(Component)))
                    Add(type);
        }
    }

    static void Add(Type type)
    {
        // The first class keeps the name, and the clash is noted for NamesakesOf.
        if (!Types.TryAdd(type.Name, type))
            Namesakes[type.Name] = $"{Types[type.Name].FullName} and {type.FullName}";
    }

    /// <summary>
    /// Counts the insertions, deletions and replacements that turn one name into the other,
    /// ignoring case. One row of the table is enough, as diagonal saves the value that the previous
    /// step overwrote. "ab" and "b" give 1.
    /// </summary>
    static int Distance(string a, string b)
    {
        var row = Enumerable.Range(0, b.Length + 1).ToArray();
        for (var i = 1; i <= a.Length; i++)
        {
            var diagonal = row[0];
            row[0] = i;
            for (var j = 1; j <= b.Length; j++)
            {
                var change = diagonal + (char.ToLowerInvariant(a[i - 1]) == char.ToLowerInvariant(b[j - 1]) ? 0 : 1);
                diagonal = row[j];
                row[j] = Math.Min(change, Math.Min(row[j], row[j - 1]) + 1);
            }
        }
        return row[^1];
    }
}
