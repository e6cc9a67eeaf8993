using System.Numerics;

namespace Velmora.Engine.Cameras;

/// <summary>Moves on a path through points of its object's space.</summary>
public sealed class DollyCamera : VirtualCamera
{
    public List<Vector3> Path { get; set; } = [];

    /// <summary>0 at the first point, 1 at the last.</summary>
    public float PathPosition { get; set; }

    /// <summary>From the path, in the world.</summary>
    public Vector3 PathOffset { get; set; }

    protected override CameraState Find(float deltaTime)
    {
        if (Path.Count == 0)
            return base.Find(deltaTime);
        var position = Damped(Transform.ToWorld(At(PathPosition)) + PathOffset, deltaTime);
        var rotation = LookAt == null ? Transform.Rotation : CameraState.Look(AimPoint(LookAt, AimOffset) - position);
        return new CameraState(position, rotation, FieldOfView);
    }

    /// <summary>A smooth line through all points.</summary>
    Vector3 At(float position)
    {
        var place = Math.Clamp(position, 0, 1) * (Path.Count - 1);
        var stretch = Math.Min((int)place, Math.Max(0, Path.Count - 2));
        var t = place - stretch;
        Vector3 Point(int index) => Path[Math.Clamp(index, 0, Path.Count - 1)];
        var (a, b, c, d) = (Point(stretch - 1), Point(stretch), Point(stretch + 1), Point(stretch + 2));
        return b + 0.5f * t * (c - a + t * (2 * a - 5 * b + 4 * c - d + t * (3 * (b - c) + d - a)));
    }
}
