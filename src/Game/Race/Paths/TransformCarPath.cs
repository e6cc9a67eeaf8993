using System.Numerics;

namespace Drayline.Physics;

/// <summary>A lane that goes where a scene object looks: moving or turning the object moves the lane.</summary>
public sealed class TransformCarPath(Transform transform) : AbstractCarPath
{
    public override Vector3 Origin => transform.Position;

    public override Vector3 Direction => transform.Forward;
}
