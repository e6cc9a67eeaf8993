using System.Numerics;
using System.Runtime.InteropServices;
using Drayline.Economy;
using Velmora.Engine.Maths;

namespace Drayline.Customization;

/// <summary>
/// The box through which a decal is projected, taken apart into its edges. Nothing is rounded on the way, so every pose, a flipped
/// one too, is put together again number for number.
/// </summary>
/// <param name="Position">Of the projector, in the truck's space.</param>
/// <param name="Right">As long as the decal is wide; in a flipped pose it points to the left.</param>
/// <param name="Up">As long as the decal is high.</param>
/// <param name="Forward">As long as the projector reaches.</param>
public readonly record struct DecalPose(Vector3 Position, Vector3 Right, Vector3 Up, Vector3 Forward)
{
    public const float PixelsPerMetre = 200;

    /// <summary>Metres from the projector to what it aims at.</summary>
    public const float Distance = 100;

    const float Depth = 500;

    public static DecalPose Of(in Matrix4x4 m) =>
        new(m.Translation, new(m.M11, m.M12, m.M13), new(m.M21, m.M22, m.M23), new(m.M31, m.M32, m.M33));

    /// <summary>Upright on the truck's right side.</summary>
    /// <param name="size">Metres.</param>
    public static DecalPose OnRightSide(Vector3 centre, Vector2 size) =>
        new(centre + Vector3.UnitX * Distance, new(0, 0, size.X), new(0, size.Y, 0), new(-Depth, 0, 0));

    public static bool IsSound(Matrix4x4 matrix) => DecalRules.IsPose(MemoryMarshal.CreateReadOnlySpan(ref matrix.M11, 16));

    public Matrix4x4 Matrix => new(
        Right.X, Right.Y, Right.Z, 0, Up.X, Up.Y, Up.Z, 0, Forward.X, Forward.Y, Forward.Z, 0, Position.X, Position.Y, Position.Z, 1);

    /// <summary>Metres.</summary>
    public Vector2 Size => new(Right.Length(), Up.Length());

    /// <summary>Through the middle of the decal.</summary>
    public Ray Axis => new(Position, Vector3.Normalize(Forward));

    public bool IsFlipped => Vector3.Dot(Vector3.Cross(Right, Up), Forward) < 0;

    /// <summary>Degrees by which the projector looks down.</summary>
    public float Elevation => float.RadiansToDegrees(MathF.Atan2(-Forward.Y, new Vector2(Forward.X, Forward.Z).Length()));

    public DecalPose Flipped() => this with { Right = -Right };

    public DecalPose Scaled(Vector2 factors) => this with { Right = Right * factors.X, Up = Up * factors.Y };

    /// <param name="degrees">Against the clock, as the projector sees it.</param>
    public DecalPose Twisted(float degrees) =>
        Turned(Quaternion.CreateFromAxisAngle(Axis.Direction, float.DegreesToRadians(degrees))) with { Forward = Forward };

    /// <summary>Looks along a line of sight at a point, and keeps its upper edge as nearly as it can.</summary>
    public DecalPose AimedAt(Vector3 point, Vector3 direction)
    {
        var right = Vector3.Cross(Up, direction);
        if (right.LengthSquared() < 1e-8f)
            return this;
        right = Vector3.Normalize(right);
        var size = Size;
        return new(point - direction * Distance, right * (IsFlipped ? -size.X : size.X), Vector3.Cross(direction, right) * size.Y, direction * Forward.Length());
    }

    /// <summary>Goes round a point of its axis, and keeps its twist.</summary>
    /// <param name="turn">Degrees about the vertical.</param>
    /// <param name="elevation">The new one.</param>
    public DecalPose Orbited(Vector3 centre, float turn, float elevation)
    {
        var heading = MathF.Atan2(Forward.X, Forward.Z);
        var before = Quaternion.CreateFromYawPitchRoll(heading, float.DegreesToRadians(Elevation), 0);
        var after = Quaternion.CreateFromYawPitchRoll(heading + float.DegreesToRadians(turn), float.DegreesToRadians(elevation), 0);
        var turned = Turned(Quaternion.Normalize(after * Quaternion.Inverse(before)));
        return turned with { Position = centre - turned.Axis.Direction * Vector3.Distance(centre, Position) };
    }

    DecalPose Turned(Quaternion turn) =>
        new(Position, Vector3.Transform(Right, turn), Vector3.Transform(Up, turn), Vector3.Transform(Forward, turn));
}
