namespace Velmora.Engine.Scenes;

/// <summary>A set of scene objects that comes and goes as one.</summary>
public sealed class Scene(string name)
{
    readonly List<SceneObject> roots = [];

    public string Name { get; } = name;
    public IReadOnlyList<SceneObject> Roots => roots;

    internal void Add(SceneObject root) => roots.Add(root);
    internal void Remove(SceneObject root) => roots.Remove(root);

    /// <summary>The first component of a kind on an active object, searched from the top.</summary>
    public T? Find<T>(bool alsoInactive = false) where T : class
    {
        foreach (var root in roots)
            if (root.GetBelow<T>(alsoInactive) is { } found)
                return found;
        return null;
    }

    /// <summary>The first object of that name, searched in depth.</summary>
    public SceneObject? Find(string objectName)
    {
        foreach (var root in roots)
            if (root.Name == objectName)
                return root;
            else if (root.Find(objectName) is { } found)
                return found;
        return null;
    }

    public void Destroy()
    {
        while (roots.Count > 0)
            roots[^1].DestroyNow();
    }
}
