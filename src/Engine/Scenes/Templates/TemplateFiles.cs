using Velmora.Engine.Resources;

namespace Velmora.Engine.Scenes.Templates;

/// <summary>The templates among the content. Each is read once; while the game is developed, again after each change.</summary>
public sealed class TemplateFiles(ContentFiles content, bool followsChanges) : ITemplates
{
    internal const string Windows = "windows/";

    /// <summary>Where an element is looked for that has no class.</summary>
    const string Parts = "parts/";

    readonly Dictionary<string, TemplateFile> read = [];
    readonly Dictionary<string, DateTime> written = [];

    public bool Exists(string path) => content.Find(path, ".xml") != null;

    public SceneObject Create(string path, Transform? parent = null) => new TemplateBuilder(this).Build(RootOf(path), parent);

    /// <summary>Makes what stands in the first element of a scene; all of it is switched off.</summary>
    public List<SceneObject> CreateAll(string path) =>
        [.. RootOf(path).Children.Select(child => new TemplateBuilder(this).Build(child, null))];

    TemplateNode RootOf(string path) => (Read(path) ?? throw new FileNotFoundException($"There is no template {path}.")).Root;

    public SceneObject Copy(SceneObject original, Transform? parent = null) => original.Source is TemplateNode node
        ? new TemplateBuilder(this).Build(node, parent ?? original.Transform.Parent)
        : throw new InvalidOperationException($"{original.Name} was made by code and not by a template, so it cannot be copied.");

    /// <summary>Whether the file of any template that was asked for has been written since the last call.</summary>
    public bool TakeChanges()
    {
        var changed = written.Keys.Where(HasChanged).ToList();
        foreach (var path in changed)
        {
            read.Remove(path);
            written.Remove(path);
        }
        return changed.Count > 0;
    }

    internal TemplateFile? Part(string name) => Read(Parts + name);

    bool HasChanged(string path) => content.Find(path, ".xml") is { } file && File.GetLastWriteTimeUtc(file) != written[path];

    TemplateFile? Read(string path)
    {
        if (read.TryGetValue(path, out var known) && !(followsChanges && HasChanged(path)))
            return known;
        if (content.Find(path, ".xml") is not { } file)
            return null;
        // Noted first, so that a file is followed even when it cannot be read.
        read.Remove(path);
        written[path] = File.GetLastWriteTimeUtc(file);
        return read[path] = TemplateFile.Read(path, file);
    }
}
