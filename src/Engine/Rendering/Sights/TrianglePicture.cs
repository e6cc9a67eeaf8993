using System.Buffers;
using System.Numerics;
using System.Runtime.InteropServices;

namespace Velmora.Engine.Rendering;

/// <summary>
/// Draws the numbers of triangles where others draw colours, and so finds those that an eye sees. It works in bands, whose pixels stay in the
/// processor's cache.
/// </summary>
sealed class TrianglePicture(int width, int height)
{
    const int BandHeight = 64;

    // A triangle of less width may lie between the middles of pixels. It counts as seen if in one of many places, so many pixels apart, it is
    // only a little farther than what is drawn there.
    const float LeastWidth = 2, Farther = 0.01f, BetweenPlaces = 6;

    /// <summary>Corners in pixels, their depth is 1 by the distance.</summary>
    readonly struct Flat(Vector3 a, Vector3 b, Vector3 c, int number)
    {
        public readonly Vector3 A = a, B = b, C = c;
        public readonly int Number = number;
        public readonly float DoubleArea = (b.X - a.X) * (c.Y - a.Y) - (c.X - a.X) * (b.Y - a.Y);
        public readonly float Lowest = MathF.Min(a.Y, MathF.Min(b.Y, c.Y)), Highest = MathF.Max(a.Y, MathF.Max(b.Y, c.Y));

        public bool IsIn(int bottom) => Highest > bottom && Lowest < bottom + BandHeight;

        public bool IsThin => DoubleArea * DoubleArea < LeastWidth * LeastWidth
            * MathF.Max((B - A).AsVector2().LengthSquared(), MathF.Max((C - B).AsVector2().LengthSquared(), (A - C).AsVector2().LengthSquared()));

        /// <summary>From its sharpest corner to the middle of the side there.</summary>
        public (Vector3 From, Vector3 To) Spine
        {
            get
            {
                var (a, b, c) = ((C - B).AsVector2().LengthSquared(), (A - C).AsVector2().LengthSquared(), (B - A).AsVector2().LengthSquared());
                return a <= b && a <= c ? (A, (B + C) / 2) : b <= c ? (B, (C + A) / 2) : (C, (A + B) / 2);
            }
        }
    }

    public int Width => width;
    public int Height => height;

    readonly List<Flat> flats = [];
    readonly float[] nearness = new float[width * BandHeight];
    readonly int[] numbers = new int[width * BandHeight];

    /// <param name="toClip">From the mesh's own space.</param>
    /// <param name="near">What is nearer hides nothing, and counts as seen.</param>
    /// <param name="seen">A place for each of the mesh's triangles, after as many as the first number says.</param>
    public void Add(Mesh mesh, int triangles, in Matrix4x4 toClip, bool isMirrored, float near, int first, bool[] seen)
    {
        var corners = ArrayPool<Vector3>.Shared.Rent(mesh.Positions.Length);
        for (var i = 0; i < mesh.Positions.Length; i++)
        {
            var corner = Vector4.Transform(mesh.Positions[i], toClip);
            var closeness = 1 / corner.W;
            corners[i] = corner.W < near ? new(0, 0, corner.W > 0 ? 0 : -1)
                : new((corner.X * closeness + 1) * width / 2, (corner.Y * closeness + 1) * height / 2, closeness);
        }
        foreach (var triangle in MemoryMarshal.Cast<ushort, Mesh.Triangle>(mesh.Indices.AsSpan())[..triangles])
        {
            var flat = new Flat(corners[triangle.A], corners[isMirrored ? triangle.C : triangle.B], corners[isMirrored ? triangle.B : triangle.C], first++);
            if (flat.A.Z <= 0 || flat.B.Z <= 0 || flat.C.Z <= 0)
                seen[flat.Number] |= flat.A.Z >= 0 || flat.B.Z >= 0 || flat.C.Z >= 0;
            else if (flat.DoubleArea > 0 && flat.Highest > 0 && flat.Lowest < height)
                flats.Add(flat);
        }
        ArrayPool<Vector3>.Shared.Return(corners);
    }

    /// <summary>Marks those that are seen, and forgets all.</summary>
    public void Find(bool[] seen)
    {
        for (var bottom = 0; bottom < height; bottom += BandHeight)
        {
            nearness.AsSpan().Clear();
            numbers.AsSpan().Fill(-1);
            foreach (ref readonly var flat in CollectionsMarshal.AsSpan(flats))
                if (flat.IsIn(bottom))
                    Fill(flat, bottom);
            var before = -1;
            foreach (var number in numbers)
                if (number != before && (before = number) >= 0)
                    seen[number] = true;
            foreach (ref readonly var flat in CollectionsMarshal.AsSpan(flats))
                if (flat.IsIn(bottom) && !seen[flat.Number] && flat.IsThin && IsAlmostNearest(flat, bottom))
                    seen[flat.Number] = true;
        }
        flats.Clear();
    }

    bool IsAlmostNearest(in Flat flat, int bottom)
    {
        var (from, to) = flat.Spine;
        var places = 1 + (int)((to - from).AsVector2().Length() / BetweenPlaces);
        for (var i = 0; i < places; i++)
            if (IsAlmostNearest(Vector3.Lerp(from, to, (i + 0.5f) / places), bottom))
                return true;
        return false;
    }

    /// <summary>It may also look out from behind an edge by less than a pixel.</summary>
    bool IsAlmostNearest(Vector3 place, int bottom)
    {
        var (x, y) = ((int)MathF.Floor(place.X), (int)MathF.Floor(place.Y) - bottom);
        if ((uint)x >= (uint)width || (uint)y >= BandHeight)
            return false;
        var farthest = nearness[y * width + x] * (1 - Farther);
        for (var row = Math.Max(y - 1, 0); row <= Math.Min(y + 1, BandHeight - 1); row++)
            for (var column = Math.Max(x - 1, 0); column <= Math.Min(x + 1, width - 1); column++)
                farthest = MathF.Min(farthest, nearness[row * width + column]);
        return place.Z >= farthest;
    }

    void Fill(in Flat flat, int bottom)
    {
        var (a, b, c) = (flat.A, flat.B, flat.C);
        var (ab, ac) = (b - a, c - a);
        var stepX = (ab.Z * ac.Y - ac.Z * ab.Y) / flat.DoubleArea;
        var stepY = (ac.Z * ab.X - ab.Z * ac.X) / flat.DoubleArea;
        var last = Math.Min(bottom + BandHeight, height) - 1;
        for (var y = Math.Max(bottom, FirstMiddle(flat.Lowest)); y <= last && y + 0.5f <= flat.Highest; y++)
        {
            var middle = y + 0.5f;
            var (left, right) = (0f, (float)width);
            Cut(a, b, middle, ref left, ref right);
            Cut(b, c, middle, ref left, ref right);
            Cut(c, a, middle, ref left, ref right);
            var (from, count) = (FirstMiddle(left), (int)MathF.Floor(right + 0.5f) - FirstMiddle(left));
            if (count > 0)
                FillRow((y - bottom) * width + from, count, a.Z + stepX * (from + 0.5f - a.X) + stepY * (middle - a.Y), stepX, flat.Number);
        }
    }

    /// <summary>The first pixel whose middle is not before the place.</summary>
    static int FirstMiddle(float place) => (int)MathF.Ceiling(place - 0.5f);

    /// <summary>What a row keeps on the inner side of an edge.</summary>
    static void Cut(Vector3 from, Vector3 to, float y, ref float left, ref float right)
    {
        var rise = to.Y - from.Y;
        if (rise == 0)
            return;
        var x = from.X + (to.X - from.X) * (y - from.Y) / rise;
        if (rise > 0)
            right = MathF.Min(right, x);
        else
            left = MathF.Max(left, x);
    }

    void FillRow(int at, int count, float near, float step, int number)
    {
        var depths = nearness.AsSpan(at, count);
        var names = numbers.AsSpan(at, count);
        var i = 0;
        if (count >= Vector<float>.Count)
        {
            var nears = new Vector<float>(near) + Vector.ConvertToSingle(Vector<int>.Indices) * step;
            for (; i <= count - Vector<float>.Count; i += Vector<float>.Count)
            {
                var (before, named) = (new Vector<float>(depths[i..]), new Vector<int>(names[i..]));
                var isNearer = Vector.GreaterThan(nears, before);
                Vector.ConditionalSelect(isNearer, nears, before).CopyTo(depths[i..]);
                Vector.ConditionalSelect(isNearer, new(number), named).CopyTo(names[i..]);
                nears += new Vector<float>(step * Vector<float>.Count);
            }
        }
        for (; i < count; i++)
            if (near + step * i > depths[i])
                (depths[i], names[i]) = (near + step * i, number);
    }
}
