using System.Numerics;
using System.Runtime.InteropServices;

namespace Velmora.Engine.UI;

/// <summary>
/// A corner of a quad. In a finished list the colour is multiplied with its alpha. Letters also carry where their edge lies in
/// the distance field, how soft it is, and how many pixels the field's values span. For
/// pictures the softness shifts the choice among their smaller copies, below 0 to sharper ones.
/// </summary>
[StructLayout(LayoutKind.Sequential)]
public struct UiVertex
{
    public Vector2 Position;
    public Vector2 Uv;
    public float Edge, Softness, Range;
    public uint Colour;

    /// <summary>Before or behind the canvas' plane; seen only on a canvas in the world.</summary>
    public float Depth;

    public const int Size = 36;
}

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

/// <summary>Changes the quads of the graphic on its object after they were made.</summary>
public interface IMeshModifier
{
    void ModifyMesh(UiMesh mesh);
}
