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

    /// <summary>Divides every quad into a grid, so that it can be bent.</summary>
    public void Cut(int columns, int rows)
    {
        var (quads, cells) = (Count / 4, columns * rows);
        while (vertices.Length < Count * cells)
            Array.Resize(ref vertices, vertices.Length * 2);
        Count *= cells;

        // From the last one on, so that none is written over before it was read.
        for (var quad = quads - 1; quad >= 0; quad--)
        {
            var (a, b, c, d) = (vertices[quad * 4], vertices[quad * 4 + 1], vertices[quad * 4 + 2], vertices[quad * 4 + 3]);
            for (var cell = 0; cell < cells; cell++)
            {
                var (x, y, at) = (cell % columns, cell / columns, (quad * cells + cell) * 4);
                (vertices[at], vertices[at + 1]) = (Corner(x, y), Corner(x, y + 1));
                (vertices[at + 2], vertices[at + 3]) = (Corner(x + 1, y + 1), Corner(x + 1, y));
            }

            UiVertex Corner(float x, float y) => Between(Between(a, b, y / rows), Between(d, c, y / rows), x / columns);
        }
    }

    static UiVertex Between(UiVertex from, in UiVertex to, float part)
    {
        from.Position = Vector2.Lerp(from.Position, to.Position, part);
        from.Uv = Vector2.Lerp(from.Uv, to.Uv, part);
        return from;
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
