/*
 * Holds a box by its lowest and highest corner and derives the rest from these two, relying on Min
 * not exceeding Max in any axis.
 */
using System.Numerics;

namespace Velmora.Engine.Rendering;

/// <summary>An upright box.</summary>
public readonly record struct Box(Vector3 Min, Vector3 Max)
{
    public Vector3 Centre => (Min + Max) / 2;
    public Vector3 Size => Max - Min;
    public Vector3 Extents => Size / 2;
    /// <summary>
    /// True for a single point; a flat box still counts as filled.
    /// </summary>
    public bool IsEmpty => Min == Max;

    public static Box Around(ReadOnlySpan<Vector3> points)
    {
        if (points.IsEmpty)
            return default;
        var (min, max) = (points[0], points[0]);
        foreach (var point in points)
            (min, max) = (Vector3.Min(min, point), Vector3.Max(max, point));
        return new(min, max);
    }

    /// <summary>Corner 0 to 7; bit 0 chooses the side in x, bit 1 in y, bit 2 in z.</summary>
    public Vector3 Corner(int index) =>
        new((index & 1) == 0 ? Min.X : Max.X, (index & 2) == 0 ? Min.Y : Max.Y, (index & 4) == 0 ? Min.Z : Max.Z);

    /// <summary>
    /// Clamping leaves a point unchanged only if it lies inside or on the surface.
    /// </summary>
    public bool Contains(Vector3 point) => Vector3.Clamp(point, Min, Max) == point;

    public Box Grow(Vector3 margin) => new(Min - margin, Max + margin);

    public Box Union(in Box other) => new(Vector3.Min(Min, other.Min), Vector3.Max(Max, other.Max));

    /// <summary>The upright box around this one after a move or turn.</summary>
    public Box Transform(in Matrix4x4 matrix)
    {
        // A turn can make any corner the outermost, so all eight are measured. The unit square in
        // x and y, turned 45 degrees about z, reaches from -0.707 to 0.707 in x.
        var corner = Vector3.Transform(Corner(0), matrix);
        var (min, max) = (corner, corner);
        for (var i = 1; i < 8; i++)
        {
            corner = Vector3.Transform(Corner(i), matrix);
            (min, max) = (Vector3.Min(min, corner), Vector3.Max(max, corner));
        }
        return new(min, max);
    }
}
