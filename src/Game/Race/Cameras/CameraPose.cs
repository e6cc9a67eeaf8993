using System.Numerics;

namespace Drayline.Core;

/// <summary>Where a camera stands and what it looks at.</summary>
/// <param name="FieldOfView">Degrees from the lower to the upper edge of a wide picture.</param>
public readonly record struct CameraPose(Vector3 Position, Vector3 Target, float FieldOfView = 54)
{
    public static CameraPose Lerp(in CameraPose from, in CameraPose to, float t) => new(
        Vector3.Lerp(from.Position, to.Position, t),
        Vector3.Lerp(from.Target, to.Target, t),
        float.Lerp(from.FieldOfView, to.FieldOfView, t));

    /// <summary>The same pose seen from another place.</summary>
    public CameraPose At(Vector3 origin) => this with { Position = Position + origin, Target = Target + origin };
}
