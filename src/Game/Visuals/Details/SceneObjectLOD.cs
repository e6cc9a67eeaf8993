namespace Drayline.Visuals;

/// <summary>What is there at one level of detail.</summary>
public sealed class SceneObjectLOD(params IEnumerable<SceneObject> sceneObjects)
{
    readonly HashSet<SceneObject> _sceneObjectHashSet = [.. sceneObjects];

    public IReadOnlyCollection<SceneObject> SceneObjects => _sceneObjectHashSet;

    public bool Contains(SceneObject sceneObject) => _sceneObjectHashSet.Contains(sceneObject);
}
