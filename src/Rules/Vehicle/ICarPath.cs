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
