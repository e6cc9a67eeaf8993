using System.Numerics;
using System.Runtime.CompilerServices;

namespace Velmora.Engine.Rendering;

/// <summary>The light that arrives at one place from all sides.</summary>
public struct LightProbe
{
    public const int Count = 9;

    [InlineArray(Count)]
    public struct Harmonics
    {
        Vector3 first;
    }

    /// <summary>Light for a normal: constant, y, z, x, xy, yz, 3zz-1, xz, xx-yy.</summary>
    public Harmonics Coefficients;

    /// <summary>What paint and chrome mirror here, by what they mirror in the open.</summary>
    public Vector3 Tint;

    /// <summary>The probe under the open sky; without surroundings no light arrives.</summary>
    public static LightProbe Of(Surroundings? surroundings)
    {
        var probe = new LightProbe { Tint = Vector3.One };
        for (var i = 0; surroundings != null && i < Count; i++)
            probe.Coefficients[i] = surroundings.Irradiance[i].AsVector3();
        return probe;
    }

    public static LightProbe Lerp(in LightProbe from, in LightProbe to, float share)
    {
        var probe = new LightProbe { Tint = Vector3.Lerp(from.Tint, to.Tint, share) };
        for (var i = 0; i < Count; i++)
            probe.Coefficients[i] = Vector3.Lerp(from.Coefficients[i], to.Coefficients[i], share);
        return probe;
    }
}
