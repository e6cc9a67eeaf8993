using System.Numerics;
using System.Text.Json;
using Velmora.Engine.Maths;

namespace Velmora.Engine.Rendering;

/// <summary>
/// Meshes of many cards that turn to the camera by themselves: all four corners lie in the middle, and the shader moves them
/// apart by what the normal says.
/// </summary>
static class CardMeshes
{
    static readonly (float X, float Y)[] Corners = [(0, 0), (1, 0), (1, 1), (0, 1)];

    /// <summary>From the middle of a card, -1 or 1 each.</summary>
    public static (float X, float Y) Corner(int index) => (Corners[index].X * 2 - 1, Corners[index].Y * 2 - 1);

    public static Mesh Cards(int count, bool isDynamic = false, int corners = 4)
    {
        var indices = new ushort[count * (corners - 2) * 3];
        for (int first = 0, at = 0; at < indices.Length; first += corners)
            for (var next = first + 1; next < first + corners - 1; next++, at += 3)
                (indices[at], indices[at + 1], indices[at + 2]) = ((ushort)first, (ushort)next, (ushort)(next + 1));
        return new()
        {
            Positions = new Vector3[count * corners],
            TexCoords = new Vector2[count * corners],
            Normals = new Vector3[count * corners],
            Colours = new uint[count * corners],
            Tangents = new Vector4[count * corners],
            Indices = indices,
            IsDynamic = isDynamic,
        };
    }

    // Light is stored as its root, for finer steps in the dark.
    static uint Root(float r, float g, float b, float alpha = 1) =>
        new Colour(MathF.Sqrt(MathF.Max(0, r)), MathF.Sqrt(MathF.Max(0, g)), MathF.Sqrt(MathF.Max(0, b)), alpha).ToRgba();

    static float[] Numbers(JsonElement row) => [.. row.EnumerateArray().Select(number => number.GetSingle())];

    /// <summary>
    /// Rows of x y z size r g b kind [dx dy dz w]. Kind 0: round glow; 1: shaft of light below a lamp; 2: beam along d that swings
    /// by w; 3: spark of a firework that is thrown along d at time w.
    /// </summary>
    public static Mesh Glows(JsonElement rows, Vector3 axes)
    {
        var mesh = Cards(rows.GetArrayLength());
        var card = 0;
        foreach (var row in rows.EnumerateArray())
        {
            var g = Numbers(row);
            var (kind, half) = ((int)g[7], g[3] / 2);
            for (var corner = 0; corner < 4; corner++)
            {
                var (x, y) = Corners[corner];
                var at = card * 4 + corner;
                mesh.Positions[at] = new Vector3(g[0], g[1], g[2]) * axes;
                mesh.TexCoords![at] = new(kind is 1 or 2 ? 0.5f + x / 2 : x / 2, y == 1 ? 0 : 1);
                mesh.Colours![at] = Root(g[4], g[5], g[6]);
                mesh.Normals![at] = kind switch
                {
                    0 => new((x * 2 - 1) * half, (y * 2 - 1) * half, 0),
                    1 => new((x * 2 - 1) * g[3] * 0.55f, y == 1 ? 0 : -g[3], 1),
                    _ => new((x * 2 - 1) * half, 1 - y, kind),
                };
                mesh.Tangents![at] = kind > 1 ? new(new Vector3(g[8], g[9], g[10]) * axes, g[11]) : default;
            }
            card++;
        }
        return mesh;
    }

    /// <summary>Rows of x y z width height r g b alpha drift kind: soft cards of mist, smoke or dust (0), falling paper (1).</summary>
    public static Mesh Puffs(JsonElement rows, Vector3 axes)
    {
        var mesh = Cards(rows.GetArrayLength());
        var card = 0;
        foreach (var row in rows.EnumerateArray())
        {
            var p = Numbers(row);
            var picture = card * 7 % 4;
            for (var corner = 0; corner < 4; corner++)
            {
                var (x, y) = Corners[corner];
                var at = card * 4 + corner;
                mesh.Positions[at] = new Vector3(p[0], p[1], p[2]) * axes;
                mesh.TexCoords![at] = new((picture % 2 + x * 0.98f + 0.01f) / 2, (picture / 2 + (1 - y) * 0.98f + 0.01f) / 2);
                mesh.Colours![at] = Root(p[5] / 4, p[6] / 4, p[7] / 4, Math.Clamp(p[8], 0, 1));
                mesh.Normals![at] = new((x * 2 - 1) * p[3] / 2, y * p[4], p[10]);
                mesh.Tangents![at] = new(p[9], card * 1.7f % 6.28f, card * 0.61f % 1, 0);
            }
            card++;
        }
        return mesh;
    }

    /// <summary>Triangles of the sky that only an eye high above the ground can see. They come first.</summary>
    public const int DeepSky = 2 * DomeSides;

    const int DomeSides = 48;

    /// <summary>The sky with the coordinates of its panorama: u is the compass, v the height.</summary>
    public static Mesh Dome(Vector3 axes)
    {
        const int sides = DomeSides, rings = 15;
        const float radius = 50;
        var positions = new Vector3[(sides + 1) * (rings + 1)];
        var texCoords = new Vector2[positions.Length];
        for (var ring = 0; ring <= rings; ring++)
            for (var side = 0; side <= sides; side++)
            {
                var rise = Math.Max(0, ring - 2) / (float)(rings - 2);
                // The lowest two rings close the gap below the horizon.
                var height = ring == 0 ? -0.6f : ring == 1 ? -0.15f : (-2 + 92 * MathF.Pow(rise, 1.3f)) * MathF.PI / 180;
                var u = side / (float)sides;
                var turn = (0.5f - u) * 2 * MathF.PI;
                var at = ring * (sides + 1) + side;
                positions[at] = radius * axes
                    * new Vector3(MathF.Cos(height) * MathF.Cos(turn), MathF.Sin(height), -MathF.Cos(height) * MathF.Sin(turn));
                texCoords[at] = new(u, MathF.Min(1 - rise, 0.9995f));
            }
        var indices = new List<ushort>();
        for (var ring = 0; ring < rings; ring++)
            for (var side = 0; side < sides; side++)
            {
                var a = ring * (sides + 1) + side;
                var b = a + sides + 1;
                foreach (var corner in new[] { a, b, a + 1, a + 1, b, b + 1 })
                    indices.Add((ushort)corner);
            }
        return new() { Positions = positions, TexCoords = texCoords, Indices = [.. indices] };
    }
}
