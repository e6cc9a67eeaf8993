using System.Numerics;
using System.Runtime.InteropServices;
using Velmora.Engine.Rendering;

namespace Drayline.Visuals;

/// <summary>
/// A square picture in a truck's paint layout, drawn by the processor: so another thread can do it while frames go on, and no driver has
/// to build code for it first. All colours are multiplied with their alpha.
/// </summary>
public sealed class DecalCanvas
{
    const uint Even = 0x00FF00FF, Half = 0x00800080;

    /// <summary>Covers the whole picture.</summary>
    static readonly List<DecalVertex> _everywhere = [new(new(0, 0), new(0, 0)), new(new(2, 0), new(2, 0)), new(new(0, 2), new(0, 2))];

    readonly int _size;
    int _firstTouched, _endTouched;

    public DecalCanvas(int size) : this(new Pixels(size, size, 4, new byte[size * size * 4]))
    {
    }

    DecalCanvas(Pixels picture) => (_size, _firstTouched, Picture) = (picture.Width, picture.Width, picture);

    public Pixels Picture { get; }

    /// <summary>The rows that were drawn into since the last call.</summary>
    public Range TakeTouchedRows()
    {
        var rows = Math.Min(_firstTouched, _endTouched).._endTouched;
        (_firstTouched, _endTouched) = (_size, 0);
        return rows;
    }

    /// <summary>Begins anew with another picture of the layout, or with nothing.</summary>
    public void Begin(Pixels? ground)
    {
        (_firstTouched, _endTouched) = (0, _size);
        if (ground?.Width == _size)
        {
            ground.Data.CopyTo(Picture.Data, 0);
            return;
        }
        Picture.Data.AsSpan().Clear();
        if (ground is not null)
            Stamp(_everywhere, [ground]);
    }

    /// <summary>Lays a decal over what is there.</summary>
    /// <param name="decal">With its smaller copies.</param>
    public void Stamp(List<DecalVertex> triangles, Pixels[]? decal)
    {
        for (var i = 0; decal is not null && i < triangles.Count; i += 3)
            Fill(triangles[i], triangles[i + 1], triangles[i + 2], decal, null, replaces: false);
    }

    /// <summary>Takes over the same places of another canvas.</summary>
    public void Copy(List<DecalVertex> triangles, DecalCanvas from, bool replaces = true)
    {
        for (var i = 0; i < triangles.Count; i += 3)
            Fill(triangles[i], triangles[i + 1], triangles[i + 2], null, from, replaces);
    }

    /// <summary>Leaves nothing there but the picture with which it began.</summary>
    public void Clear(List<DecalVertex> triangles, Pixels? ground)
    {
        if (ground?.Width == _size)
        {
            Copy(triangles, new DecalCanvas(ground));
            return;
        }
        Pixels[]? pictures = ground is null ? null : [ground];
        for (var i = 0; i < triangles.Count; i += 3)
        {
            Fill(triangles[i], triangles[i + 1], triangles[i + 2], null, null, replaces: true);
            if (pictures is not null)
                Fill(triangles[i], triangles[i + 1], triangles[i + 2], pictures, null, replaces: false);
        }
    }

    /// <summary>The same for all of it.</summary>
    public void Cover(DecalCanvas above) => Copy(_everywhere, above, replaces: false);

    /// <summary>A pixel belongs to the triangle that covers its centre, so neighbours leave no gap and share none.</summary>
    void Fill(in DecalVertex a, in DecalVertex b, in DecalVertex c, Pixels[]? decal, DecalCanvas? other, bool replaces)
    {
        var (top, middle, bottom) = (a.Place * _size, b.Place * _size, c.Place * _size);
        var (toB, toC) = (middle - top, bottom - top);
        var area = toB.X * toC.Y - toB.Y * toC.X;
        if (area == 0)
            return;

        // What a step to the right and a step to the next row change.
        static Vector3 Seen(in DecalVertex corner) => new(corner.TexCoord, corner.Facing);
        var (atA, seenToB, seenToC) = (Seen(a), Seen(b) - Seen(a), Seen(c) - Seen(a));
        var (right, down) = ((seenToB * toC.Y - seenToC * toB.Y) / area, (seenToC * toB.X - seenToB * toC.X) / area);
        var start = atA - right * top.X - down * top.Y;
        var copy = decal is null ? null : CopyFor(decal, right, down);

        if (middle.Y < top.Y)
            (top, middle) = (middle, top);
        if (bottom.Y < middle.Y)
            (middle, bottom) = (bottom, middle);
        if (middle.Y < top.Y)
            (top, middle) = (middle, top);
        var (first, end) = (FirstFrom(top.Y), FirstFrom(bottom.Y));
        if (first >= end)
            return;
        (_firstTouched, _endTouched) = (Math.Min(_firstTouched, first), Math.Max(_endTouched, end));
        for (var row = first; row < end; row++)
        {
            var y = row + 0.5f;
            var (one, another) = (Crossing(top, bottom, y), y < middle.Y ? Crossing(top, middle, y) : Crossing(middle, bottom, y));
            var (from, to) = (FirstFrom(MathF.Min(one, another)), FirstFrom(MathF.Max(one, another)));
            if (from >= to)
                continue;
            var span = Span(row, from, to);
            if (copy is not null)
                Lay(copy, span, start + right * (from + 0.5f) + down * y, right);
            else if (other is null)
                span.Clear();
            else if (replaces)
                other.Span(row, from, to).CopyTo(span);
            else
                Lay(other.Span(row, from, to), span);
        }
    }

    Span<uint> Span(int row, int from, int to) => MemoryMarshal.Cast<byte, uint>(Picture.Data.AsSpan((row * _size + from) * 4, (to - from) * 4));

    /// <summary>The first pixel whose centre lies there or beyond.</summary>
    int FirstFrom(float place) => Math.Clamp((int)MathF.Ceiling(place - 0.5f), 0, _size);

    static float Crossing(Vector2 from, Vector2 to, float y) => from.X + (to.X - from.X) * ((y - from.Y) / (to.Y - from.Y));

    /// <summary>The one whose pixels are about as large as those of the canvas.</summary>
    static Pixels CopyFor(Pixels[] decal, Vector3 right, Vector3 down)
    {
        var pixels = new Vector3(decal[0].Width, decal[0].Height, 0);
        var step = MathF.Max((right * pixels).Length(), (down * pixels).Length());
        return decal[(int)Math.Clamp(MathF.Round(MathF.Log2(step)), 0, decal.Length - 1)];
    }

    static void Lay(Pixels decal, Span<uint> under, Vector3 seen, Vector3 step)
    {
        var texels = MemoryMarshal.Cast<byte, uint>(decal.Data.AsSpan());
        var (width, height) = (decal.Width, decal.Height);
        foreach (ref var pixel in under)
        {
            // Where the surface turns away, the decal would be drawn out into streaks.
            var strength = (uint)(Math.Clamp((seen.Z - 0.1f) * 7, 0, 1) * 256);
            var (x, y) = (Math.Clamp(seen.X * width - 0.5f, 0, width - 1), Math.Clamp(seen.Y * height - 0.5f, 0, height - 1));
            var (left, upper) = ((int)x, (int)y);
            var (here, below) = (upper * width + left, Math.Min(upper + 1, height - 1) * width + left);
            var (next, across, along) = (left + 1 < width ? 1 : 0, (uint)((x - left) * 256), (uint)((y - upper) * 256));
            var texel = Mix(Mix(texels[here], texels[here + next], across), Mix(texels[below], texels[below + next], across), along);
            pixel = Over(strength < 256 ? Mix(0, texel, strength) : texel, pixel);
            seen += step;
        }
    }

    static void Lay(ReadOnlySpan<uint> above, Span<uint> under)
    {
        for (var i = 0; i < under.Length; i++)
            under[i] = Over(above[i], under[i]);
    }

    static uint Over(uint above, uint under)
    {
        var cover = above >> 24;
        return above + Mix(under, 0, cover + (cover >> 7));
    }

    /// <summary>All four channels, two at once.</summary>
    /// <param name="share">Of the second colour, out of 256.</param>
    static uint Mix(uint one, uint other, uint share) =>
        ((one & Even) * (256 - share) + (other & Even) * share + Half >> 8 & Even)
        | ((one >> 8 & Even) * (256 - share) + (other >> 8 & Even) * share + Half & ~Even);
}
