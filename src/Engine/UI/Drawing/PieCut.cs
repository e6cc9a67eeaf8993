using System.Numerics;
using Velmora.Engine.Maths;

namespace Velmora.Engine.UI;

/// <summary>Leaves only a sector of a mesh, as a round gauge needs it.</summary>
static class PieCut
{
    /// <param name="start">Degrees from the top, with the clock.</param>
    /// <param name="amount">Part of the full circle; below 0 it runs against the clock.</param>
    public static void Apply(UiMesh mesh, Rect body, float start, float amount)
    {
        // Gauges are cut anew in every frame; even a ring in all its parts has fewer corners than this.
        var source = mesh.Count <= 256 ? stackalloc UiVertex[mesh.Count] : new UiVertex[mesh.Count];
        mesh.Vertices.CopyTo(source);
        mesh.Clear();
        var from = start / 360;
        if (amount < 0)
            (from, amount) = (from + amount, -amount);

        // Sectors of at most a quarter are convex, so each cuts a quad with two lines.
        var pieces = (int)MathF.Ceiling(amount * 4 - 0.0001f);
        for (var piece = 0; piece < pieces; piece++)
        {
            var begin = from + piece * 0.25f;
            var end = MathF.Min(from + amount, begin + 0.25f);
            for (var i = 0; i < source.Length; i += 4)
                Cut(source.Slice(i, 4), mesh, body.Centre, Direction(begin), Direction(end));
        }
    }

    static Vector2 Direction(float turn) => new(MathF.Sin(turn * MathF.Tau), MathF.Cos(turn * MathF.Tau));

    static void Cut(ReadOnlySpan<UiVertex> quad, UiMesh mesh, Vector2 centre, Vector2 begin, Vector2 end)
    {
        Span<UiVertex> first = stackalloc UiVertex[8], second = stackalloc UiVertex[8];
        var count = Keep(quad, first, centre, new(begin.Y, -begin.X));
        count = Keep(first[..count], second, centre, new(-end.Y, end.X));
        for (var i = 1; i + 1 < count; i += 2)
        {
            var to = mesh.AddQuad();
            (to[0], to[1], to[2], to[3]) = (second[0], second[i], second[i + 1], second[Math.Min(i + 2, count - 1)]);
        }
    }

    static int Keep(ReadOnlySpan<UiVertex> from, Span<UiVertex> to, Vector2 centre, Vector2 inside)
    {
        var count = 0;
        for (var i = 0; i < from.Length; i++)
        {
            var (a, b) = (from[i], from[(i + 1) % from.Length]);
            var (sideA, sideB) = (Vector2.Dot(a.Position - centre, inside), Vector2.Dot(b.Position - centre, inside));
            if (sideA >= 0)
                to[count++] = a;
            if (sideA > 0 && sideB < 0 || sideA < 0 && sideB > 0)
            {
                var t = sideA / (sideA - sideB);
                to[count++] = a with { Position = Vector2.Lerp(a.Position, b.Position, t), Uv = Vector2.Lerp(a.Uv, b.Uv, t) };
            }
        }
        return count;
    }
}
