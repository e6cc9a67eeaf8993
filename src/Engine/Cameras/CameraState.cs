using System.Numerics;
using Velmora.Engine.Scenes;

namespace Velmora.Engine.Cameras;

/// <summary>Where a camera stands, how it is turned and how wide it sees.</summary>
/// <param name="FieldOfView">Degrees from the lower to the upper edge.</param>
public readonly record struct CameraState(Vector3 Position, Quaternion Rotation, float FieldOfView)
{
    public static CameraState Blend(in CameraState from, in CameraState to, float t) => new(
        Vector3.Lerp(from.Position, to.Position, t),
        Quaternion.Slerp(from.Rotation, to.Rotation, t),
        float.Lerp(from.FieldOfView, to.FieldOfView, t));

    /// <summary>Turned so that z points along a direction and no side hangs.</summary>
    public static Quaternion Look(Vector3 direction)
    {
        if (direction.LengthSquared() < 1e-12f)
            return Quaternion.Identity;
        var pitch = -MathF.Atan2(direction.Y, new Vector2(direction.X, direction.Z).Length());
        return Quaternion.CreateFromYawPitchRoll(MathF.Atan2(direction.X, direction.Z), pitch, 0);
    }
}

/// <summary>Changes what a virtual camera has found, as the last step.</summary>
public abstract class CameraExtension : Component
{
    protected internal abstract CameraState Change(CameraState state, float deltaTime);
}

/// <summary>Moves a camera in its own space: x to the right, y up, z forward.</summary>
public sealed class CameraOffset : CameraExtension
{
    public Vector3 Offset { get; set; }

    protected internal override CameraState Change(CameraState state, float deltaTime) =>
        state with { Position = state.Position + Vector3.Transform(Offset, state.Rotation) };
}
