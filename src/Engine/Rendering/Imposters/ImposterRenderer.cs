using System.Numerics;

namespace Velmora.Engine.Rendering;

/// <summary>One far thing as a flat picture: from where that was taken, where it stands, and when it is too old.</summary>
public sealed class ImposterRenderer(Box bounds)
{
    // Metres before the eye that all of the thing must lie, and the empty rim of its picture.
    const float Nearest = 1, Rim = 1.03f;

    Vector3 renderedFromDirection;

    public Box Bounds => bounds;

    /// <summary>Growth of the squared distance after which it is taken anew. Coming closer does not count.</summary>
    public float DistancePercent { get; init; } = 0.0225f;

    /// <summary>Degrees by which the view may turn.</summary>
    public float ErrorAngle { get; init; } = 3;

    /// <summary>It has a picture.</summary>
    public bool IsActive { get; private set; }

    public Matrix4x4 View { get; private set; }
    public Matrix4x4 Projection { get; private set; }

    /// <summary>The quad in the world that shows the picture: its middle, and the ways from there to its right and upper edge.</summary>
    public (Vector3 Middle, Vector3 Right, Vector3 Up) Quad { get; private set; }

    /// <summary>How many times as far as the quad the thing's far end is. Its lamps must not lie behind its picture.</summary>
    public float FarEnd { get; private set; }

    /// <summary>Metres of its longer side.</summary>
    public float QuadSize { get; private set; }

    public bool NeedsUpdate(Vector3 eye)
    {
        var direction = bounds.Centre - eye;
        var (then, now) = (renderedFromDirection.LengthSquared(), direction.LengthSquared());
        return !IsActive || now - then > DistancePercent * then
            || Vector3.Dot(renderedFromDirection, direction) < MathF.Cos(float.DegreesToRadians(ErrorAngle)) * MathF.Sqrt(then * now);
    }

    /// <summary>Fits a lens closely around the thing. False for an eye so near that no flat picture holds it.</summary>
    public bool Aim(Vector3 eye)
    {
        var direction = bounds.Centre - eye;
        var distance = direction.Length();
        var pose = Matrix4x4.CreateFromQuaternion(PlacePoint.Towards(direction)) * Matrix4x4.CreateTranslation(eye);
        Matrix4x4.Invert(pose, out var view);

        // Sideways and upwards as seen at one metre, and the depth.
        var (min, max) = (new Vector3(float.MaxValue), new Vector3(float.MinValue));
        for (var corner = 0; corner < 8; corner++)
        {
            var point = Vector3.Transform(bounds.Corner(corner), view);
            if (point.Z < Nearest)
                return IsActive = false;
            point = new(point.X / point.Z, point.Y / point.Z, point.Z);
            (min, max) = (Vector3.Min(min, point), Vector3.Max(max, point));
        }
        var (middle, half) = ((min + max) / 2, Vector3.Max((max - min) / 2 * Rim, new(1e-4f)));
        var (near, far) = (min.Z / 2, max.Z * 2);
        View = view;
        Projection = new(1 / half.X, 0, 0, 0, 0, 1 / half.Y, 0, 0,
            -middle.X / half.X, -middle.Y / half.Y, (far + near) / (far - near), 1, 0, 0, -2 * far * near / (far - near), 0);
        Quad = (Vector3.Transform((middle with { Z = 1 }) * distance, pose),
            Vector3.TransformNormal(Vector3.UnitX * half.X * distance, pose), Vector3.TransformNormal(Vector3.UnitY * half.Y * distance, pose));
        FarEnd = max.Z / distance;
        QuadSize = 2 * MathF.Max(half.X, half.Y) * distance;
        renderedFromDirection = direction;
        return IsActive = true;
    }
}
