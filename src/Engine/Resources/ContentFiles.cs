namespace Velmora.Engine.Resources;

/// <summary>
/// The index of the content folder: a name is the path below it, with "/" between the parts and without extension. Names that
/// come from outside are only ever looked up here, so they can reach nothing else on the disk.
/// </summary>
public sealed class ContentFiles
{
    readonly Dictionary<string, string> files = [];

    public ContentFiles(string folder)
    {
        Folder = Path.GetFullPath(folder);
        if (!Directory.Exists(Folder))
        {
            Log.Error($"The game's content is missing: there is no folder {Folder}.");
            return;
        }
        foreach (var file in Directory.EnumerateFiles(Folder, "*", SearchOption.AllDirectories))
            files[Path.GetRelativePath(Folder, file).Replace(Path.DirectorySeparatorChar, '/')] = file;
    }

    public string Folder { get; }

    /// <summary>Names with their extension.</summary>
    public IReadOnlyCollection<string> Names => files.Keys;

    /// <param name="extensions">Those that will do, such as ".png"; the first that exists is taken.</param>
    /// <returns>The file's path, or null.</returns>
    public string? Find(string name, params ReadOnlySpan<string> extensions)
    {
        foreach (var extension in extensions)
            if (files.TryGetValue(name + extension, out var file))
                return file;
        return null;
    }
}
