using System.Numerics;
using System.Runtime.InteropServices;

namespace Velmora.Engine.Rendering;

/// <summary>Triangles with what their corners carry. Sent to the graphics card when first drawn; may be made on any thread.</summary>
public sealed class Mesh : IDisposable
{
    internal IDisposable? DeviceData;
    internal int UpdatedVertices;

    public required Vector3[] Positions { get; init; }
    public Vector3[]? Normals { get; init; }
    public Vector2[]? TexCoords { get; init; }
    public Vector2[]? TexCoords2 { get; init; }
    public Vector4[]? Tangents { get; init; }

    /// <summary>Eight bits a part, red in the lowest byte.</summary>
    public uint[]? Colours { get; init; }
    public required ushort[] Indices { get; init; }

    /// <summary>Its corners are written anew each frame; see <see cref="Update"/>.</summary>
    public bool IsDynamic { get; init; }

    public int TriangleCount => Indices.Length / 3;

    /// <summary>The smallest upright box around all corners.</summary>
    public Box Bounds => field.IsEmpty ? field = Box.Around(Positions) : field;

    /// <summary>Orders a run of triangles by their corners. A corner is worked out once for all triangles that follow each other closely.</summary>
    internal void GatherNeighbours(int first, int end)
    {
        var triangles = MemoryMarshal.Cast<ushort, Triangle>(Indices.AsSpan())[first..end];
        var lowest = new int[triangles.Length];
        for (var i = 0; i < triangles.Length; i++)
            lowest[i] = Math.Min(triangles[i].A, Math.Min(triangles[i].B, triangles[i].C));
        lowest.AsSpan().Sort(triangles);
    }

    internal readonly record struct Triangle(ushort A, ushort B, ushort C);

    /// <summary>Sends the first corners of a dynamic mesh again.</summary>
    public void Update(int vertices) => UpdatedVertices = vertices;

    public void Dispose()
    {
        DeviceData?.Dispose();
        DeviceData = null;
    }
}
