namespace Drayline.LocalBackend.Documents;

/// <summary>The ids of all decals: the names of their pictures.</summary>
sealed class DecalNames(string contentFolder)
{
    readonly Lazy<HashSet<string>> names = new(() => [.. Directory
        .EnumerateFiles(contentFolder, "*.png", SearchOption.AllDirectories)
        .Where(file => file.Replace('\\', '/').Contains("/Decals/", StringComparison.OrdinalIgnoreCase))
        .Select(file => Path.GetFileNameWithoutExtension(file))]);

    public bool Contains(string id) => names.Value.Contains(id);
}
