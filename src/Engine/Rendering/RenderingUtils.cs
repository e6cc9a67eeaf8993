using System.Numerics;

namespace Velmora.Engine.Rendering;

public enum PrimitiveType
{
    Sphere,

    /// <summary>Half as wide as it is high.</summary>
    Capsule,
    Cylinder,
    Cube,

    /// <summary>Lies flat and is seen from above.</summary>
    Plane,

    /// <summary>Upright and seen along z; its picture begins at the upper left.</summary>
    Quad,
}

/// <summary>Plain meshes of one metre around the origin. All users share them, and nobody frees them.</summary>
public static class RenderingUtils
{
    // Sides of what is round.
    const int Segments = 24;

    static readonly Mesh?[] meshes = new Mesh?[Enum.GetValues<PrimitiveType>().Length];

    public static Mesh GetEnginePrimitiveMesh(PrimitiveType primitiveType) => Enum.IsDefined(primitiveType)
        ? meshes[(int)primitiveType] ??= Make(primitiveType)
        : throw new ArgumentOutOfRangeException(nameof(primitiveType));

    static Mesh Make(PrimitiveType primitiveType) => primitiveType switch
    {
        PrimitiveType.Sphere => Turn(Arc(0, 1, 0.5f, 0)),
        PrimitiveType.Capsule => Turn([.. Arc(0, 0.5f, 0.25f, 0.25f), .. Arc(0.5f, 1, 0.25f, -0.25f)]),
        PrimitiveType.Cylinder => Turn(
        [
            (new(0, 0.5f), Vector2.UnitY), (new(0.5f, 0.5f), Vector2.UnitY), (new(0.5f, 0.5f), Vector2.UnitX),
            (new(0.5f, -0.5f), Vector2.UnitX), (new(0.5f, -0.5f), -Vector2.UnitY), (new(0, -0.5f), -Vector2.UnitY),
        ]),
        PrimitiveType.Plane => Square(Vector3.UnitX, Vector3.UnitZ),
        PrimitiveType.Quad => Square(Vector3.UnitX, Vector3.UnitY),
        _ => new()
        {
            Positions = [.. Enumerable.Range(0, 8).Select(new Box(new(-0.5f), new(0.5f)).Corner)],
            Indices = [0, 1, 3, 0, 3, 2, 5, 4, 6, 5, 6, 7, 4, 0, 2, 4, 2, 6, 1, 5, 7, 1, 7, 3, 2, 3, 7, 2, 7, 6, 4, 5, 1, 4, 1, 0],
        },
    };

    static Mesh Square(Vector3 right, Vector3 up) => new()
    {
        Positions = [-(right + up) / 2, (right - up) / 2, (right + up) / 2, (up - right) / 2],
        TexCoords = [new(0, 1), new(1, 1), new(1, 0), new(0, 0)],
        Indices = [0, 1, 2, 0, 2, 3],
    };

    /// <param name="from">Of half a turn, from the top downwards, as the other is.</param>
    /// <param name="height">Of its centre.</param>
    static (Vector2 Point, Vector2 Normal)[] Arc(float from, float to, float radius, float height)
    {
        var points = new (Vector2, Vector2)[(int)(Segments / 2 * (to - from)) + 1];
        for (var i = 0; i < points.Length; i++)
        {
            var (sin, cos) = MathF.SinCos(float.Lerp(from, to, (float)i / (points.Length - 1)) * MathF.PI);
            points[i] = (new(sin * radius, cos * radius + height), new(sin, cos));
        }
        return points;
    }

    /// <summary>Turns an outline around the upright axis. Its points and normals are the distance from the axis and the height.</summary>
    static Mesh Turn((Vector2 Point, Vector2 Normal)[] outline)
    {
        const int corners = Segments + 1;
        var (positions, normals, texCoords) = (new Vector3[outline.Length * corners], new Vector3[outline.Length * corners], new Vector2[outline.Length * corners]);
        var indices = new List<ushort>();
        for (var i = 0; i < positions.Length; i++)
        {
            var (row, column) = (i / corners, i % corners);
            var (sin, cos) = MathF.SinCos(column * MathF.Tau / Segments);
            var (point, normal) = outline[row];
            positions[i] = new(cos * point.X, point.Y, sin * point.X);
            normals[i] = new(cos * normal.X, normal.Y, sin * normal.X);
            texCoords[i] = new((float)column / Segments, (float)row / (outline.Length - 1));
            if (column == Segments || row == outline.Length - 1)
                continue;
            // At the ends of the axis the squares are triangles.
            if (point.X > 0)
                indices.AddRange([(ushort)i, (ushort)(i + corners + 1), (ushort)(i + 1)]);
            if (outline[row + 1].Point.X > 0)
                indices.AddRange([(ushort)i, (ushort)(i + corners), (ushort)(i + corners + 1)]);
        }
        return new() { Positions = positions, Normals = normals, TexCoords = texCoords, Indices = [.. indices] };
    }
}
