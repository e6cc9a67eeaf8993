using System.Numerics;

namespace Velmora.Engine.Rendering;

/// <summary>
/// All directions seen from one place, on a disc: the zenith in the middle, the horizon at 0.7 of the radius. Smaller copies are
/// blurred for rough surfaces, and nine colours tell how much light falls on a surface from its side of the sky.
/// </summary>
public sealed class Surroundings : Texture
{
    // Half the width that the disc fills of its square.
    const float Fill = 0.49f;

    /// <summary>Light from the whole sky for a normal: constant, y, z, x, xy, yz, 3zz-1, xz, xx-yy.</summary>
    public Vector4[] Irradiance { get; }

    Surroundings(Pixels[] levels, Vector4[] irradiance) : base(levels) => Irradiance = irradiance;

    /// <param name="disc">A square picture; colours are stored as the root of v / (1 + v).</param>
    /// <param name="axes">-1 where the world's axis runs against that of the picture.</param>
    /// <param name="relight">Makes of a direction and its light what shall be mirrored there.</param>
    public static Surroundings From(Pixels disc, Vector3 axes, Func<Vector3, Vector3, Vector3>? relight = null)
    {
        var size = disc.Width;
        var light = new Vector3[size * size];
        for (var y = 0; y < size; y++)
            for (var x = 0; x < size; x++)
            {
                var from = ((axes.Z < 0 ? size - 1 - y : y) * size + (axes.X < 0 ? size - 1 - x : x)) * disc.Channels;
                var stored = new Vector3(Decode(disc.Data[from]), Decode(disc.Data[from + 1]), Decode(disc.Data[from + 2]));
                light[y * size + x] = relight?.Invoke(DirectionAt(x, y, size) ?? -Vector3.UnitY, stored) ?? stored;
            }
        var irradiance = Gather(light, size);
        var levels = new List<Pixels>();
        for (var side = size; ; side /= 2)
        {
            levels.Add(new(side, side, 4, Encode(light)));
            if (side == 1)
                return new([.. levels], irradiance) { Wrap = TextureWrap.Clamp };
            light = Halve(light, side);
        }
    }

    /// <summary>None in the corners of the square.</summary>
    static Vector3? DirectionAt(int column, int row, int size)
    {
        var place = (new Vector2(column + 0.5f, row + 0.5f) / size - new Vector2(0.5f)) / Fill;
        var y = 1 - 2 * place.LengthSquared();
        if (y <= -1)
            return null;
        place *= MathF.Sqrt(2 * (1 + y));
        return new(place.X, y, place.Y);
    }

    static float Decode(byte stored)
    {
        var root = stored / 255f;
        return root * root / (1.004f - root * root);
    }

    static byte[] Encode(Vector3[] light)
    {
        static byte Part(float value) => (byte)Math.Clamp(MathF.Sqrt(value * 1.004f / (1 + value)) * 255 + 0.5f, 0, 255);
        var data = new byte[light.Length * 4];
        for (var i = 0; i < light.Length; i++)
            (data[i * 4], data[i * 4 + 1], data[i * 4 + 2], data[i * 4 + 3]) = (Part(light[i].X), Part(light[i].Y), Part(light[i].Z), 255);
        return data;
    }

    /// <summary>Spherical harmonics of the second order.</summary>
    static Vector4[] Gather(Vector3[] light, int size)
    {
        var sums = new Vector3[9];
        var count = 0;
        for (var row = 0; row < size; row++)
            for (var column = 0; column < size; column++)
            {
                if (DirectionAt(column, row, size) is not { X: var x, Y: var y, Z: var z })
                    continue;
                var c = light[row * size + column];
                count++;
                sums[0] += c;
                sums[1] += c * y;
                sums[2] += c * z;
                sums[3] += c * x;
                sums[4] += c * (x * y);
                sums[5] += c * (y * z);
                sums[6] += c * (3 * z * z - 1);
                sums[7] += c * (x * z);
                sums[8] += c * (x * x - y * y);
            }
        ReadOnlySpan<float> factors =
            [0.0795775f, 0.1591549f, 0.1591549f, 0.1591549f, 0.2984155f, 0.2984155f, 0.0248680f, 0.2984155f, 0.0746039f];
        var result = new Vector4[9];
        for (var i = 0; i < 9; i++)
            result[i] = new(sums[i] * (4 * MathF.PI / count * factors[i]), 0);
        return result;
    }

    /// <summary>Each pixel of the smaller picture gathers 4 x 4 pixels, the inner ones more.</summary>
    static Vector3[] Halve(Vector3[] light, int size)
    {
        var half = size / 2;
        var rows = new Vector3[half * size];
        var result = new Vector3[half * half];
        int Inside(int at) => Math.Clamp(at, 0, size - 1);
        for (var y = 0; y < size; y++)
            for (var x = 0; x < half; x++)
                rows[y * half + x] = (light[y * size + Inside(2 * x - 1)] + 3 * light[y * size + 2 * x]
                    + 3 * light[y * size + 2 * x + 1] + light[y * size + Inside(2 * x + 2)]) / 8;
        for (var y = 0; y < half; y++)
            for (var x = 0; x < half; x++)
                result[y * half + x] = (rows[Inside(2 * y - 1) * half + x] + 3 * rows[2 * y * half + x]
                    + 3 * rows[(2 * y + 1) * half + x] + rows[Inside(2 * y + 2) * half + x]) / 8;
        return result;
    }
}
