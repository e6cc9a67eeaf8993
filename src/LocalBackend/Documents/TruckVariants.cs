using System.Collections.Concurrent;
using System.Text.Json;
using Drayline.Config;

namespace Drayline.LocalBackend.Documents;

/// <summary>Which variants of its parts a truck has: the names of the nodes in its model.</summary>
sealed class TruckVariants(string contentFolder)
{
    readonly Lazy<Dictionary<string, string>> files = new(() => Path.Combine(contentFolder, "trucks", "models") is var folder && Directory.Exists(folder)
        ? Directory.EnumerateFiles(folder, "*.glb").Where(file => !file.EndsWith("_race.glb", StringComparison.Ordinal))
            .ToDictionary(file => Path.GetFileNameWithoutExtension(file)) : []);
    readonly ConcurrentDictionary<string, HashSet<string>> nodes = [];

    /// <summary>Variant 0 is what the truck was built with.</summary>
    public bool Has(string prefabName, CustomizablePart part, int variant) => variant == 0
        || files.Value.TryGetValue(prefabName, out var file) && nodes.GetOrAdd(file, ReadNodeNames).Contains(NodeName(part, variant));

    /// <summary>So that no request has to wait for a file.</summary>
    /// <returns>The number of models.</returns>
    public int ReadAll() => files.Value.Values.Select(file => nodes.GetOrAdd(file, ReadNodeNames)).ToList().Count;

    static string NodeName(CustomizablePart part, int variant) => part switch
    {
        CustomizablePart.Wheels => $"Variant_Wheels_{variant}_FL",
        CustomizablePart.Tubes => $"Variant_Pipes_{variant}",
        CustomizablePart.Cabine => $"Variant_Cabin_{variant}",
        _ => $"Variant_{part}_{variant}",
    };

    /// <summary>A binary glTF file has a head of 12 bytes, then the length and the type of its JSON.</summary>
    static HashSet<string> ReadNodeNames(string file)
    {
        using var reader = new BinaryReader(File.OpenRead(file));
        reader.BaseStream.Position = 12;
        var length = reader.ReadInt32();
        reader.ReadInt32();
        using var model = JsonDocument.Parse(reader.ReadBytes(length));
        return [.. model.RootElement.GetProperty("nodes").EnumerateArray().Select(node => node.GetProperty("name").GetString()!)];
    }
}
