namespace Velmora.Engine.Rendering;

public enum PrimitiveType
{
    /// <summary>Upright and seen along z; its picture begins at the upper left.</summary>
    Quad,
    Cube,
}

/// <summary>Plain meshes of one metre around the origin. All users share them, and nobody frees them.</summary>
public static class RenderingUtils
{
    static Mesh? quad, cube;

    public static Mesh GetEnginePrimitiveMesh(PrimitiveType primitiveType) => primitiveType switch
    {
        PrimitiveType.Quad => quad ??= new()
        {
            Positions = [new(-0.5f, -0.5f, 0), new(0.5f, -0.5f, 0), new(0.5f, 0.5f, 0), new(-0.5f, 0.5f, 0)],
            TexCoords = [new(0, 1), new(1, 1), new(1, 0), new(0, 0)],
            Indices = [0, 1, 2, 0, 2, 3],
        },
        PrimitiveType.Cube => cube ??= new()
        {
            Positions = [.. Enumerable.Range(0, 8).Select(new Box(new(-0.5f), new(0.5f)).Corner)],
            Indices = [0, 1, 3, 0, 3, 2, 5, 4, 6, 5, 6, 7, 4, 0, 2, 4, 2, 6, 1, 5, 7, 1, 7, 3, 2, 3, 7, 2, 7, 6, 4, 5, 1, 4, 1, 0],
        },
        _ => throw new ArgumentOutOfRangeException(nameof(primitiveType)),
    };
}
