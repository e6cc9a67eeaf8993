using System.Numerics;

namespace Drayline.Physics;

/// <summary>A straight lane; the vehicle model keeps only a position along it.</summary>
public interface ICarPath
{
    Vector3 Origin { get; }

    Vector3 Direction { get; }

    Vector3 GetPoint(float position);

    /// <summary>Where along the lane a point of the world lies, metres.</summary>
    float GetPosition(Vector3 worldPosition);
}

public abstract class AbstractCarPath : ICarPath
{
    public abstract Vector3 Origin { get; }

    public abstract Vector3 Direction { get; }

    public virtual Vector3 GetPoint(float position) => Origin + Direction * position;

    public virtual float GetPosition(Vector3 worldPosition) => Vector3.Dot(worldPosition - Origin, Direction);
}

public sealed class DefaultCarPath : AbstractCarPath
{
    public override Vector3 Origin => Vector3.Zero;

    public override Vector3 Direction => Vector3.UnitX;
}
