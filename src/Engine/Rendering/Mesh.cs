using System.Numerics;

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

    /// <summary>Sends the first corners of a dynamic mesh again.</summary>
    public void Update(int vertices) => UpdatedVertices = vertices;

    public void Dispose()
    {
        DeviceData?.Dispose();
        DeviceData = null;
    }
}
