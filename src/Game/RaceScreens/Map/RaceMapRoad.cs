/*
 * Builds a road as a mesh without a texture. Line turns the few given places into a dense row of
 * points, and Draw lays a band of quads along it, once for each layer. Layers drawn later cover
 * earlier ones, so the order in BuildMesh runs from the widest to the narrowest. Side gives the
 * direction in which each point is widened.
 */
using System.Numerics;
using Velmora.Engine.Maths;
using Velmora.Engine.UI;

namespace Drayline.UI;

/// <summary>A road on the map: the lit highway that joins the tiers, or a plain side road.</summary>
public sealed class RaceMapRoad : Graphic
{
    // Units of the map.
    const float StepLength = 7, Smooth = 1.2f;
    const float DashLength = 16, DashStep = 28;

    static readonly Colour _asphalt = Colour.Parse("#12161B"), _marker = Colour.Parse("marker"), _paint = Colour.Parse("headlight");

    Vector2[] _places = [];

    /// <summary>Where it leads through: pairs of x and y from the middle of the map.</summary>
    public float[] Places
    {
        get => [.. _places.SelectMany(static place => new[] { place.X, place.Y })];
        // Needs an even count of numbers, as each pair must have its y.
        set => _places = [.. value.Chunk(2).Select(static pair => new Vector2(pair[0], pair[1]))];
    }

    public bool IsHighway { get; set; }

    public override ITexture? Texture => null;
    public override UiShading Shading => UiShading.Plain;

    protected override void BuildMesh(UiMesh mesh)
    {
        var line = Line();
        if (!IsHighway)
        {
            Draw(mesh, line, 3.2f, Colour.Black.WithAlpha(0.7f));
            Draw(mesh, line, 2, Colour.Parse("chrome300").WithAlpha(0.75f));
            return;
        }
        // The numbers are half widths: asphalt of 5 on a marker band of 8.5 leaves a lit border of
        // 3.5 on each side.
        Draw(mesh, line, 13, Colour.Black.WithAlpha(0.7f));
        Draw(mesh, line, 8.5f, _marker);
        Draw(mesh, line, 5, _asphalt);
        Draw(mesh, line, 0.9f, _paint, isDashed: true);
    }

    /// <summary>A smooth curve through all places, in short steps.</summary>
    List<Vector2> Line()
    {
        List<Vector2> line = [];
        for (var i = 0; i + 1 < _places.Length; i++)
        {
            // A section needs a neighbour on either side to bend towards. At the ends of the road
            // the end place itself stands in for the missing one.
            var (before, from, to, after) = (_places[Math.Max(i - 1, 0)], _places[i], _places[i + 1], _places[Math.Min(i + 2, _places.Length - 1)]);
            // A distance of 20 gives 3 steps, at t = 0, 1/3 and 2/3. The end of the section is
            // left out because the next one begins with it. Two equal places give no steps, and so
            // no doubled point from this section.
            var steps = (int)MathF.Ceiling(Vector2.Distance(from, to) / StepLength);
            for (var step = 0; step < steps; step++)
            {
                var t = (float)step / steps;
                line.Add(0.5f * (2 * from + (to - before) * t + (2 * before - 5 * from + 4 * to - after) * t * t
                    + (3 * from - before - 3 * to + after) * t * t * t));
            }
        }
        // No section adds the last place, so it is added here. A single place gives one point, and
        // nothing is drawn.
        if (_places.Length > 0)
            line.Add(_places[^1]);
        return line;
    }

    static void Draw(UiMesh mesh, List<Vector2> line, float half, Colour colour, bool isDashed = false)
    {
        var (solid, clear) = (colour.ToRgba(), colour.WithAlpha(0).ToRgba());
        var way = 0f;
        for (var i = 0; i + 1 < line.Count; i++)
        {
            // The way is measured at the far end of a step, so dashes consist of whole steps: an
            // end at 14 is painted, one at 21 falls into the gap, and one at 35 is 7 into the next
            // dash.
            way += Vector2.Distance(line[i], line[i + 1]);
            if (isDashed && way % DashStep > DashLength)
                continue;
            // Neighbouring steps work out the same side for the point they share, so their quads
            // meet without a gap in bends.
            var (start, end) = (Side(line, i), Side(line, i + 1));
            Strip(-half, half, solid, solid);
            // The outer strips fade to clear within 1.2 units, which smooths the edges.
            Strip(-half - Smooth, -half, clear, solid);
            Strip(half, half + Smooth, solid, clear);

            void Strip(float from, float to, uint colourFrom, uint colourTo)
            {
                var quad = mesh.AddQuad();
                quad[0] = new() { Position = line[i] + start * from, Colour = colourFrom };
                quad[1] = new() { Position = line[i] + start * to, Colour = colourTo };
                quad[2] = new() { Position = line[i + 1] + end * to, Colour = colourTo };
                quad[3] = new() { Position = line[i + 1] + end * from, Colour = colourFrom };
            }
        }
    }

    /// <summary>Across the road, to its left.</summary>
    static Vector2 Side(List<Vector2> line, int at)
    {
        // Taken from the point before to the point after, so a bend is split evenly; at the ends
        // the point itself replaces the missing one. A road to the right, (1, 0), gives (0, 1).
        var along = Vector2.Normalize(line[Math.Min(at + 1, line.Count - 1)] - line[Math.Max(at - 1, 0)]);
        return new(-along.Y, along.X);
    }
}
