using System.Numerics;

namespace Velmora.Engine.UI;

/// <summary>The quads of one graphic in its own space, four corners each, one after the other round the quad.</summary>
public sealed class UiMesh
{
    UiVertex[] vertices = new UiVertex[16];

    public int Count { get; private set; }
    public Span<UiVertex> Vertices => vertices.AsSpan(0, Count);

    public void Clear() => Count = 0;

    /// <summary>Room for one more quad.</summary>
    public Span<UiVertex> AddQuad()
    {
        if (Count + 4 > vertices.Length)
            Array.Resize(ref vertices, vertices.Length * 2);
        Count += 4;
        return vertices.AsSpan(Count - 4, 4);
    }

    public void AddQuad(Vector2 min, Vector2 max, Vector2 uvMin, Vector2 uvMax, uint colour)
    {
        var quad = AddQuad();
        quad[0] = new() { Position = min, Uv = new(uvMin.X, uvMax.Y), Colour = colour };
        quad[1] = new() { Position = new(min.X, max.Y), Uv = uvMin, Colour = colour };
        quad[2] = new() { Position = max, Uv = new(uvMax.X, uvMin.Y), Colour = colour };
        quad[3] = new() { Position = new(max.X, min.Y), Uv = uvMax, Colour = colour };
    }
}
