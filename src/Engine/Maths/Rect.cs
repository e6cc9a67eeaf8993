/*
 * Keeps a rectangle as its lower left corner and size, and works out edges, tests and combinations
 * from these.
 */
using System.Numerics;

namespace Velmora.Engine.Maths;

/// <summary>A rectangle that stands upright; y grows upwards, so <see cref="MinY"/> is its lower edge.</summary>
public readonly record struct Rect(float X, float Y, float Width, float Height)
{
    public float MinX => X;
    public float MinY => Y;
    public float MaxX => X + Width;
    public float MaxY => Y + Height;
    public Vector2 Min => new(X, Y);
    public Vector2 Max => new(X + Width, Y + Height);
    public Vector2 Size => new(Width, Height);
    public Vector2 Centre => new(X + Width / 2, Y + Height / 2);

    public static Rect FromCorners(Vector2 min, Vector2 max) => new(min.X, min.Y, max.X - min.X, max.Y - min.Y);

    /// <summary>
    /// The right and upper edges are outside, so of two rectangles that share an edge only one
    /// contains a point on it.
    /// </summary>
    public bool Contains(Vector2 point) => point.X >= MinX && point.X < MaxX && point.Y >= MinY && point.Y < MaxY;
    public bool Overlaps(in Rect other) => MinX < other.MaxX && other.MinX < MaxX && MinY < other.MaxY && other.MinY < MaxY;

    public Rect Intersect(in Rect other)
    {
        var min = Vector2.Max(Min, other.Min);
        // Raising the upper corner to min keeps the size from going negative: X 0 to 2 against 5
        // to 7 gives X 5 and width 0.
        return FromCorners(min, Vector2.Max(min, Vector2.Min(Max, other.Max)));
    }

    public Rect Union(in Rect other) => FromCorners(Vector2.Min(Min, other.Min), Vector2.Max(Max, other.Max));
    public Rect Grow(float by) => new(X - by, Y - by, Width + by * 2, Height + by * 2);
}
