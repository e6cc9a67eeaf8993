using System.Numerics;

namespace Velmora.ObjectPool;

/// <summary>
/// Keeps scene objects, such as the cells of a list, and puts a taken one in its place.
/// Nothing in the game uses it today.
/// </summary>
public class SceneObjectPool(
    Func<Vector3, Quaternion, SceneObject> create, Action<SceneObject>? onGet = null, Action<SceneObject>? onRelease = null)
    : ObjectPool<SceneObject>(() => create(Vector3.Zero, Quaternion.Identity), onGet, onRelease)
{
    readonly Func<Vector3, Quaternion, SceneObject> _funcSceneObjectCreate = create;
    readonly Action<SceneObject>? _actionOnGet = onGet;

    public SceneObject Get(Vector3 position, Quaternion rotation)
    {
        if (_stack.TryPop(out var sceneObject))
        {
            sceneObject.Transform.Position = position;
            sceneObject.Transform.Rotation = rotation;
        }
        else
        {
            sceneObject = _funcSceneObjectCreate(position, rotation);
            CountAll++;
        }
        _actionOnGet?.Invoke(sceneObject);
        return sceneObject;
    }

    /// <summary>Destroys the kept objects.</summary>
    public override void Clear()
    {
        foreach (var sceneObject in _stack)
            sceneObject.Destroy();
        base.Clear();
    }
}
