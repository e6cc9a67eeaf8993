/*
 * Turns metres along a straight lane into world points and back by projection; both agree only
 * while Direction has length 1.
 */
using System.Numerics;

namespace Drayline.Physics;

public abstract class AbstractCarPath : ICarPath
{
    public abstract Vector3 Origin { get; }

    public abstract Vector3 Direction { get; }

    public virtual Vector3 GetPoint(float position) => Origin + Direction * position;

    public virtual float GetPosition(Vector3 worldPosition) => Vector3.Dot(worldPosition - Origin, Direction);
}
