using System.Numerics;
using System.Runtime.InteropServices;

namespace Velmora.Engine.Rendering;

/// <summary>Triangles with what their corners carry. Sent to the graphics card when first drawn; may be made on any thread.</summary>
public sealed class Mesh : IDisposable
{
    internal IDisposable? DeviceData;
    internal int UpdatedVertices;

    // Nothing once they are given back.
    Vector3[] positions = [];
    Vector3[]? normals;
    Vector2[]? texCoords, texCoords2;
    Vector4[]? tangents;
    uint[]? colours;
    ushort[] indices = [];

    public required Vector3[] Positions { get => positions; init => positions = value; }
    public Vector3[]? Normals { get => normals; init => normals = value; }
    public Vector2[]? TexCoords { get => texCoords; init => texCoords = value; }
    public Vector2[]? TexCoords2 { get => texCoords2; init => texCoords2 = value; }
    public Vector4[]? Tangents { get => tangents; init => tangents = value; }

    /// <summary>Eight bits a part, red in the lowest byte.</summary>
    public uint[]? Colours { get => colours; init => colours = value; }
    public required ushort[] Indices
    {
        get => indices;
        init => (indices, TriangleCount) = (value, value.Length / 3);
    }

    /// <summary>Its corners are written anew each frame; see <see cref="Update"/>.</summary>
    public bool IsDynamic { get; init; }

    /// <summary>Nobody asks for its corners, so their memory is given back once the graphics card has them.</summary>
    public bool IsOnlyDrawn { get; init; }

    public int TriangleCount { get; private init; }

    /// <summary>The smallest upright box around all corners.</summary>
    public Box Bounds => field.IsEmpty ? field = Box.Around(positions) : field;

    /// <summary>Orders a run of triangles by their corners. A corner is worked out once for all triangles that follow each other closely.</summary>
    internal void GatherNeighbours(int first, int end)
    {
        var triangles = MemoryMarshal.Cast<ushort, Triangle>(Indices.AsSpan())[first..end];
        var lowest = new int[triangles.Length];
        for (var i = 0; i < triangles.Length; i++)
            lowest[i] = Math.Min(triangles[i].A, Math.Min(triangles[i].B, triangles[i].C));
        lowest.AsSpan().Sort(triangles);
    }

    /// <summary>The numbers of its corners.</summary>
    public readonly record struct Triangle(ushort A, ushort B, ushort C);

    internal void ForgetCorners()
    {
        if (!IsOnlyDrawn)
            return;
        _ = Bounds;
        (positions, normals, texCoords, texCoords2, tangents, colours, indices) = ([], null, null, null, null, null, []);
    }

    /// <summary>Sends the first corners of a dynamic mesh again.</summary>
    public void Update(int vertices) => UpdatedVertices = vertices;

    public void Dispose()
    {
        DeviceData?.Dispose();
        DeviceData = null;
    }
}
