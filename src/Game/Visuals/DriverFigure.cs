/*
 * Builds one mesh out of five stretched spheres, with no model file. Build owns the vertex lists,
 * and its local AddEgg appends to them, so the shapes share one index range. That comes to 134
 * vertices, far below what the ushort indices can address.
 */
using System.Numerics;
using Velmora.Engine.Maths;
using Velmora.Engine.Rendering;

namespace Drayline.Visuals;

/// <summary>The one driver of all trucks on a track: helmet, shoulders and arms, which is all that the windows show.</summary>
static class DriverFigure
{
    /// <summary>Its chin is at the origin, and it looks along z.</summary>
    public static Mesh Build()
    {
        var (positions, normals, colours, indices) = (new List<Vector3>(), new List<Vector3>(), new List<uint>(), new List<ushort>());
        AddEgg("Plate", new(0, 0.02f, -0.02f), new(0.135f, 0.15f, 0.15f), sides: 8, rings: 5);
        AddEgg("Trim", new(0, 0.01f, 0.06f), new(0.12f, 0.06f, 0.1f), sides: 6, rings: 3);
        AddEgg("Cloth", new(0, -0.4f, -0.04f), new(0.27f, 0.31f, 0.16f), sides: 6, rings: 4);
        foreach (var side in new[] { -0.21f, 0.21f })
            AddEgg("Cloth", new(side, -0.25f, 0.2f), new(0.065f, 0.065f, 0.32f), sides: 4, rings: 3);
        return new()
        {
            Positions = [.. positions],
            Normals = [.. normals],
            Colours = [.. colours],
            Indices = [.. indices],
            TexCoords = new Vector2[positions.Count],
            TexCoords2 = new Vector2[positions.Count],
        };

        void AddEgg(string material, Vector3 centre, Vector3 radii, int sides, int rings)
        {
            // The plate's centre at 0.02 plus 0.13, less its radius of 0.15, puts the chin at 0.
            const float openToTheSky = 1, eyeHeight = 0.13f;
            var colour = new Colour(openToTheSky, TruckPaint.SlotOf(material) / 255f, 0).ToRgba();
            for (var ring = 0; ring <= rings; ring++)
                for (var side = 0; side < sides; side++)
                {
                    // Ring 0 is the top pole and the last ring the bottom one, each with all its
                    // vertices on one point.
                    var (width, height) = MathF.SinCos(ring * MathF.PI / rings);
                    var (sin, cos) = MathF.SinCos(side * MathF.Tau / sides);
                    var direction = new Vector3(sin * width, height, cos * width);
                    // Taken before the vertex is added, so here is its own index. The last side
                    // wraps to the ring's first: with 6 sides, 17 is followed by 12.
                    var (here, next) = (positions.Count, positions.Count - side + (side + 1) % sides);
                    positions.Add(centre + Vector3.UnitY * eyeHeight + direction * radii);
                    // Dividing by the radii keeps normals upright on a stretched sphere.
                    normals.Add(Vector3.Normalize(direction / radii));
                    colours.Add(colour);
                    // Both conditions leave out triangles that would collapse at a pole.
                    if (ring > 1)
                        indices.AddRange([(ushort)here, (ushort)(here - sides), (ushort)(next - sides)]);
                    if (ring > 0 && ring < rings)
                        indices.AddRange([(ushort)here, (ushort)(next - sides), (ushort)next]);
                }
        }
    }
}
