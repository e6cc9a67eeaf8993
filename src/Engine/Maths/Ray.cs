using System.Numerics;

namespace Velmora.Engine.Maths;

/// <summary>Half a line. Its direction has the length 1.</summary>
public readonly record struct Ray(Vector3 Origin, Vector3 Direction)
{
    public static Ray Between(Vector3 from, Vector3 to) => new(from, Vector3.Normalize(to - from));

    public Vector3 At(float distance) => Origin + Direction * distance;

    /// <summary>The distance to an upright box: 0 from inside it, null when the ray passes it.</summary>
    public float? Hit(Vector3 min, Vector3 max)
    {
        var (near, far) = (0f, float.PositiveInfinity);
        for (var axis = 0; axis < 3; axis++)
        {
            if (MathF.Abs(Direction[axis]) < 1e-9f)
            {
                if (Origin[axis] < min[axis] || Origin[axis] > max[axis])
                    return null;
                continue;
            }
            var (a, b) = ((min[axis] - Origin[axis]) / Direction[axis], (max[axis] - Origin[axis]) / Direction[axis]);
            near = MathF.Max(near, MathF.Min(a, b));
            far = MathF.Min(far, MathF.Max(a, b));
        }
        return near <= far ? near : null;
    }

    /// <summary>The distance to a plane; null when the ray leads away from it.</summary>
    public float? Hit(Plane plane)
    {
        var towards = Vector3.Dot(plane.Normal, Direction);
        if (MathF.Abs(towards) < 1e-9f)
            return null;
        var distance = -(Vector3.Dot(plane.Normal, Origin) + plane.D) / towards;
        return distance >= 0 ? distance : null;
    }

    /// <summary>Whether it passes through a triangle, from either side.</summary>
    public bool Meets(Vector3 a, Vector3 b, Vector3 c)
    {
        var (first, second, fromA) = (b - a, c - a, Origin - a);
        var (p, q) = (Vector3.Cross(Direction, second), Vector3.Cross(fromA, first));
        var scale = 1 / Vector3.Dot(first, p);
        var (u, v) = (Vector3.Dot(fromA, p) * scale, Vector3.Dot(Direction, q) * scale);
        return u >= 0 && v >= 0 && u + v <= 1 && Vector3.Dot(second, q) * scale > 0;
    }
}
