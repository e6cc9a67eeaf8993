/*
 * Clips quads to an outer rectangle and fades them between it and an inner one. Within narrows the
 * area for each nested clip, and HidesAll and ShowsAll tell whether bounds lie wholly outside or
 * need no cutting. Cut slices a quad into up to three stripes across and each of those into three
 * upwards, then writes the pieces as quads with faded colours.
 */
using System.Numerics;
using Velmora.Engine.Maths;

namespace Velmora.Engine.UI;

/// <summary>What is visible of a sub-tree: nothing outside <see cref="Outer"/>, and all of it inside <see cref="Inner"/>.</summary>
struct ClipArea
{
    public Rect Outer, Inner;

    public static readonly ClipArea Everything = new() { Outer = Endless, Inner = Endless };
    /// <summary>
    /// Finite but huge, so that widths and intersections stay ordinary numbers.
    /// </summary>
    static Rect Endless => new(-1e9f, -1e9f, 2e9f, 2e9f);

    public readonly ClipArea Within(Rect rect, Edges softness, float scale)
    {
        var outer = Outer.Intersect(rect);
        var inner = Rect.FromCorners(
            new(rect.MinX + softness.Left * scale, rect.MinY + softness.Bottom * scale),
            new(rect.MaxX - softness.Right * scale, rect.MaxY - softness.Top * scale));
        // The inner area is kept within the parent's inner area and the new outer one, so nested
        // fades add up. A rectangle from 0 to 100 with left softness 10 at scale 2 has its inner
        // edge at 20.
        return new() { Outer = outer, Inner = inner.Intersect(Inner).Intersect(outer) };
    }

    public readonly bool HidesAll(in Rect bounds) => !Outer.Overlaps(bounds);

    /// <summary>
    /// Touching the inner edge still counts, as the fade has reached full strength there.
    /// </summary>
    public readonly bool ShowsAll(in Rect bounds) =>
        bounds.MinX >= Inner.MinX && bounds.MaxX <= Inner.MaxX && bounds.MinY >= Inner.MinY && bounds.MaxY <= Inner.MaxY;

    /// <summary>Cuts a quad into what is visible and writes that as quads into a list. Returns the number of new corners.</summary>
    public readonly int Cut(ReadOnlySpan<UiVertex> quad, UiBatcher into)
    {
        // A convex quad gains at most one corner for each line that cuts it, and four lines cut a
        // piece, so 8 of the 16 places are enough.
        Span<UiVertex> polygon = stackalloc UiVertex[16];
        quad.CopyTo(polygon);
        var written = 0;
        CutAxis(polygon, quad.Length, 0, into, ref written);
        return written;
    }

    // Steps 0 to 2 are the stripes left of, inside and right of the inner area; for each the same from below to above.
    readonly void CutAxis(ReadOnlySpan<UiVertex> polygon, int count, int axis, UiBatcher into, ref int written)
    {
        Span<float> lines = stackalloc float[4];
        if (axis == 0)
            (lines[0], lines[1], lines[2], lines[3]) = (Outer.MinX, Inner.MinX, Inner.MaxX, Outer.MaxX);
        else
            (lines[0], lines[1], lines[2], lines[3]) = (Outer.MinY, Inner.MinY, Inner.MaxY, Outer.MaxY);
        Span<UiVertex> first = stackalloc UiVertex[16];
        Span<UiVertex> second = stackalloc UiVertex[16];
        for (var stripe = 0; stripe < 3; stripe++)
        {
            // A hard edge has its inner and outer line at the same place, so its stripe has no
            // width.
            if (lines[stripe + 1] <= lines[stripe])
                continue;
            // Starts from the whole polygon for each stripe, which is why the source is only read
            // and the two buffers take turns.
            var left = Keep(polygon[..count], first, axis, lines[stripe], 1);
            left = Keep(first[..left], second, axis, lines[stripe + 1], -1);
            if (left < 3)
                continue;
            if (axis == 0)
            {
                CutAxis(second, left, 1, into, ref written);
                continue;
            }
            // Colours fade only after both cuts. The pieces end where a ramp begins or ends, so
            // blending between their corners follows the ramp along each side.
            for (var i = 0; i < left; i++)
                second[i].Colour = Fade(second[i].Colour, Visibility(second[i].Position));
            // Fans out from corner 0, two triangles a step. Five corners give 0,1,2,3 and 0,3,4,4,
            // where the repeated corner makes an empty triangle.
            for (var i = 1; i + 1 < left; i += 2)
            {
                into.AddCorner(second[0]);
                into.AddCorner(second[i]);
                into.AddCorner(second[i + 1]);
                into.AddCorner(second[Math.Min(i + 2, left - 1)]);
                written += 4;
            }
        }
    }

    readonly float Visibility(Vector2 point)
    {
        // Works for both sides as the signs cancel: outer 100, inner 80 and a point at 95 give -5
        // / -20 = 0.25. A ramp without width counts as fully visible, since the cut itself makes
        // that edge.
        static float Ramp(float at, float outer, float inner) =>
            MathF.Abs(inner - outer) < 0.001f ? 1 : Math.Clamp((at - outer) / (inner - outer), 0, 1);

        return Ramp(point.X, Outer.MinX, Inner.MinX) * Ramp(point.X, Outer.MaxX, Inner.MaxX) *
            Ramp(point.Y, Outer.MinY, Inner.MinY) * Ramp(point.Y, Outer.MaxY, Inner.MaxY);
    }

    static int Keep(ReadOnlySpan<UiVertex> from, Span<UiVertex> to, int axis, float line, int side)
    {
        var count = 0;
        for (var i = 0; i < from.Length; i++)
        {
            ref readonly var a = ref from[i];
            ref readonly var b = ref from[(i + 1) % from.Length];
            // Distances are positive on the kept side: side 1 keeps what is above the line, -1
            // what is below. From 2 to 10 with the line at 4 they are -2 and 6, so the new corner
            // is at -2 / -8 = 0.25 of the way. A corner exactly on the line is kept once and adds
            // no other.
            var (outA, outB) = ((a.Position[axis] - line) * side, (b.Position[axis] - line) * side);
            if (outA >= 0)
                to[count++] = a;
            if (outA > 0 && outB < 0 || outA < 0 && outB > 0)
                to[count++] = Between(a, b, outA / (outA - outB));
        }
        return count;
    }

    /// <summary>
    /// Range is carried over from the first corner unblended. Equal colours skip Mix, whose cut to
    /// whole numbers could lower a channel by one.
    /// </summary>
    static UiVertex Between(in UiVertex a, in UiVertex b, float t) => new()
    {
        Position = Vector2.Lerp(a.Position, b.Position, t),
        Uv = Vector2.Lerp(a.Uv, b.Uv, t),
        Edge = float.Lerp(a.Edge, b.Edge, t),
        Softness = float.Lerp(a.Softness, b.Softness, t),
        Range = a.Range,
        Depth = float.Lerp(a.Depth, b.Depth, t),
        Colour = a.Colour == b.Colour ? a.Colour : Mix(a.Colour, b.Colour, t),
    };

    /// <summary>
    /// Blends the four bytes one by one, so that none spills into its neighbour.
    /// </summary>
    static uint Mix(uint a, uint b, float t)
    {
        var mixed = 0u;
        for (var shift = 0; shift < 32; shift += 8)
            mixed |= (uint)float.Lerp(a >> shift & 255, b >> shift & 255, t) << shift;
        return mixed;
    }

    /// <summary>
    /// Scales alpha together with the colour channels, as premultiplied colours need: 0x80808080 at
    /// 0.5 becomes 0x40404040.
    /// </summary>
    static uint Fade(uint colour, float factor) => factor >= 1 ? colour : Mix(0, colour, factor);
}
