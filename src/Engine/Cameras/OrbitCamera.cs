using System.Numerics;
using Velmora.Engine.Scenes;

namespace Velmora.Engine.Cameras;

/// <summary>A ring around the target on which a camera moves, in metres.</summary>
public sealed class Orbit
{
    public float Height { get; set; }
    public float Radius { get; set; }

    /// <summary>What it looks at, in the target's space.</summary>
    public Vector3 AimOffset { get; set; }
}

/// <summary>
/// Turns around its target on three rings, between which it climbs and falls. Its axes are called "Garage X" and "Garage Y"
/// unless they are given other names.
/// </summary>
public sealed class OrbitCamera : VirtualCamera
{
    public Orbit Top { get; } = new() { Height = 4.5f, Radius = 9 };
    public Orbit Middle { get; } = new() { Height = 2, Radius = 9 };
    public Orbit Bottom { get; } = new() { Height = 0.6f, Radius = 9 };

    public IReadOnlyList<Orbit> Orbits => [Top, Middle, Bottom];

    /// <summary>Degrees around the target; at 0 the camera stands behind it.</summary>
    public CameraAxis Horizontal { get; } = new("Garage X", -180, 180, wraps: true);

    /// <summary>0 on the lower ring, 1 on the upper one.</summary>
    public CameraAxis Vertical { get; } = new("Garage Y", 0, 1, wraps: false) { Value = 0.5f };

    protected override CameraState Find(float deltaTime)
    {
        Horizontal.Update(deltaTime);
        Vertical.Update(deltaTime);
        var target = Follow ?? LookAt;
        if (target == null)
            return base.Find(deltaTime);
        var position = Damped(PlaceAt(target, Horizontal.Value, Vertical.Value), deltaTime);
        var aim = AimPoint(LookAt ?? target, Between(Vertical.Value, static orbit => orbit.AimOffset));
        return new CameraState(position, CameraState.Look(aim - position), FieldOfView);
    }

    Vector3 PlaceAt(Transform target, float degrees, float height)
    {
        var turn = target.Rotation * Quaternion.CreateFromAxisAngle(Vector3.UnitY, degrees * MathF.PI / 180);
        var ring = Between(height, static orbit => new Vector3(0, orbit.Height, -orbit.Radius));
        return target.Position + Vector3.Transform(ring, turn);
    }

    /// <summary>A bow through the values of the three rings.</summary>
    Vector3 Between(float t, Func<Orbit, Vector3> value)
    {
        var (a, b, c) = (value(Bottom), value(Middle), value(Top));
        return a * ((1 - t) * (1 - 2 * t)) + b * (4 * t * (1 - t)) + c * (t * (2 * t - 1));
    }

    /// <summary>Turns both axes to where the camera comes closest to a place.</summary>
    public override void ForceCameraPosition(Vector3 position, Quaternion rotation)
    {
        if ((Follow ?? LookAt) is { } target)
        {
            var local = Vector3.Transform(position - target.Position, Quaternion.Inverse(target.Rotation));
            Horizontal.Value = MathF.Atan2(-local.X, -local.Z) * 180 / MathF.PI;
            var (best, bestDistance) = (Vertical.Value, float.PositiveInfinity);
            const int steps = 50;
            for (var i = 0; i <= steps; i++)
                if (Vector3.DistanceSquared(PlaceAt(target, Horizontal.Value, i / (float)steps), position) is var distance && distance < bestDistance)
                    (best, bestDistance) = (i / (float)steps, distance);
            Vertical.Value = best;
        }
        base.ForceCameraPosition(position, rotation);
    }
}
