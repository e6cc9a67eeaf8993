using System.Numerics;

namespace Velmora.Engine.Rendering;

/// <summary>Hands a light probe to the lit shader.</summary>
public static class LightProbeUtility
{
    const int Vectors = 7;

    static readonly Uniform Packed = Uniform.Named("sh"), Tint = Uniform.Named("envTint", 3);

    /// <returns>The block's own vectors: A for red, green and blue, B for the same, and C, which has blue before green.</returns>
    public static ReadOnlySpan<Vector4> SetSHCoefficients(PropertyBlock block, in LightProbe probe)
    {
        Span<Vector4> packed = stackalloc Vector4[Vectors];
        var sh = probe.Coefficients;
        for (var c = 0; c < 3; c++)
        {
            packed[c] = new(sh[3][c], sh[1][c], sh[2][c], sh[0][c] - sh[6][c]);
            packed[3 + c] = new(sh[4][c], sh[6][c], sh[5][c] * 3, sh[7][c]);
        }
        packed[6] = new(sh[8].X, sh[8].Z, sh[8].Y, 1);
        block.Set(Tint, probe.Tint);
        return block.Copy(Packed, packed);
    }
}
