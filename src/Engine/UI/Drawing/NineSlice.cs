using System.Numerics;
using Velmora.Engine.Maths;

namespace Velmora.Engine.UI;

/// <summary>A sprite with borders on a rectangle of any size: corners keep their size, edges and middle are stretched.</summary>
static class NineSlice
{
    // Squeezed in one direction only, a stripe would be read from a smaller copy of the picture and lose its edge.
    const float Sharp = -4;

    /// <param name="above">Colour at the upper edge of the rectangle; it runs evenly to the one at the lower edge.</param>
    public static void Add(UiMesh mesh, Rect body, Sprite sprite, uint above, uint below)
    {
        Span<float> x = stackalloc float[6], y = stackalloc float[6], u = stackalloc float[6], v = stackalloc float[6];
        Span<uint> colours = stackalloc uint[6];
        var area = sprite.Area;
        var scale = 1 / sprite.PixelsPerUnit;
        var columns = Cut(x, u, body.MinX, body.MaxX, area.MinX, area.MaxX, scale,
            sprite.Outside.Left, sprite.Border.Left, sprite.Outside.Right, sprite.Border.Right);
        var rows = Cut(y, v, body.MinY, body.MaxY, area.MaxY, area.MinY, scale,
            sprite.Outside.Bottom, sprite.Border.Bottom, sprite.Outside.Top, sprite.Border.Top);
        var texel = new Vector2(1f / sprite.Texture.Width, 1f / sprite.Texture.Height);
        for (var i = 0; i <= rows; i++)
            colours[i] = above == below ? above
                : Colour.Lerp(Colour.FromRgba(below), Colour.FromRgba(above), (y[i] - body.MinY) / body.Height).ToRgba();
        for (var row = 0; row < rows; row++)
            for (var column = 0; column < columns; column++)
            {
                if (x[column + 1] <= x[column] || y[row + 1] <= y[row])
                    continue;

                // The middle is the same all across. Squeezed together it would be read from a smaller, blurred copy.
                var (from, to) = (u[column], u[column + 1]);
                var (room, length) = ((x[column + 1] - x[column]) * sprite.PixelsPerUnit, to - from);
                if (columns == 3 && column == 1 && room < length)
                    (from, to) = (from + (length - room) / 2, to - (length - room) / 2);
                mesh.AddQuad(new(x[column], y[row]), new(x[column + 1], y[row + 1]),
                    new Vector2(from, v[row + 1]) * texel, new Vector2(to, v[row]) * texel, colours[row]);
                var quad = mesh.Vertices[^4..];
                quad[1].Colour = quad[2].Colour = colours[row + 1];
                foreach (ref var corner in quad)
                    corner.Softness = Sharp;
            }
    }

    /// <summary>Places the lines of one axis, and where they lie in the picture. Returns the number of stripes between them.</summary>
    static int Cut(Span<float> place, Span<float> source, float min, float max, float sourceMin, float sourceMax, float scale,
        float outsideMin, float borderMin, float outsideMax, float borderMax)
    {
        var side = MathF.Sign(sourceMax - sourceMin);
        var (cornerMin, cornerMax) = ((borderMin - outsideMin) * scale, (borderMax - outsideMax) * scale);
        var room = max - min;
        place[0] = min - outsideMin * scale;
        source[0] = sourceMin;
        if (cornerMin + cornerMax <= room)
        {
            (place[1], place[2], place[3]) = (min + cornerMin, max - cornerMax, max + outsideMax * scale);
            (source[1], source[2], source[3]) = (sourceMin + side * borderMin, sourceMax - side * borderMax, sourceMax);
            return 3;
        }

        // Corners that do not fit shrink; the glow outside keeps its size.
        var middle = min + room * cornerMin / (cornerMin + cornerMax);
        (place[1], place[2], place[3], place[4], place[5]) = (min, middle, middle, max, max + outsideMax * scale);
        (source[1], source[2]) = (sourceMin + side * outsideMin, sourceMin + side * borderMin);
        (source[3], source[4], source[5]) = (sourceMax - side * borderMax, sourceMax - side * outsideMax, sourceMax);
        return 5;
    }
}
