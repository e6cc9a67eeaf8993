namespace Drayline.Physics;

/// <summary>Marks a lane of a scene.</summary>
public sealed class CarPathBehaviour : Component
{
    TransformCarPath? _transformCarPath;

    /// <summary>Always the same object: trucks and triggers tell lanes apart by it.</summary>
    public ICarPath CarPath => _transformCarPath ??= new TransformCarPath(Transform);
}
