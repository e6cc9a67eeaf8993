using System.Numerics;

namespace Drayline.Core;

/// <summary>Where a camera stands and what it looks at.</summary>
/// <param name="FieldOfView">Degrees from the lower to the upper edge of a wide picture.</param>
public readonly record struct CameraPose(Vector3 Position, Vector3 Target, float FieldOfView = 54)
{
    public const float UsualNear = 0.25f;

    /// <summary>Metres. What is nearer to the eye is left out of the picture.</summary>
    public float Near { get; init; } = UsualNear;

    /// <summary>A narrow window shows more height: evenly at 0, and only above the picture at 1.</summary>
    public float KeepsLowerEdge { get; init; }

    public static CameraPose Lerp(in CameraPose from, in CameraPose to, float t) => new(
        Vector3.Lerp(from.Position, to.Position, t),
        Vector3.Lerp(from.Target, to.Target, t),
        float.Lerp(from.FieldOfView, to.FieldOfView, t))
    { Near = float.Lerp(from.Near, to.Near, t), KeepsLowerEdge = float.Lerp(from.KeepsLowerEdge, to.KeepsLowerEdge, t) };

    /// <summary>A pose on a smooth way through all of them, from 0 at the first to 1 at the last.</summary>
    public static CameraPose Along(ReadOnlySpan<CameraPose> way, float place)
    {
        var last = way.Length - 1;
        place = Math.Clamp(place, 0, 1) * last;
        var part = Math.Min((int)place, last - 1);
        var t = place - part;
        var (before, from, to, after) = (way[Math.Max(part - 1, 0)], way[part], way[part + 1], way[Math.Min(part + 2, last)]);
        // The spline through four points, written as blends of blends.
        var middle = Lerp(from, to, t);
        return Lerp(Lerp(Lerp(before, from, t + 1), middle, (t + 1) / 2), Lerp(middle, Lerp(to, after, t - 1), t / 2), t);
    }

    /// <summary>The same pose seen from another place.</summary>
    public CameraPose At(Vector3 origin) => this with { Position = Position + origin, Target = Target + origin };
}
