using System.Numerics;
using System.Runtime.InteropServices;
using Velmora.Engine.Maths;

namespace Velmora.Engine.UI;

/// <summary>Which cells of a picture have anything in them. A clear pixel costs as much drawing as any other, and a ring is mostly clear.</summary>
sealed class Coverage
{
    const int Cell = 16;

    // Pixels by which the smaller copies of a picture spread what is in it.
    const int Spread = 4;

    // A sprite is cut into at most so many strips, and only where that spares this share of it.
    const int Strips = 16;
    const float LeastSpared = 0.15f;

    readonly bool[] isUsed;
    readonly int columns;
    readonly Dictionary<Rect, Rect[]?> known = [];

    /// <param name="pixels">Four bytes each, multiplied with their alpha.</param>
    public Coverage(int width, int height, byte[] pixels)
    {
        columns = (width + Cell - 1) / Cell;
        var rows = (height + Cell - 1) / Cell;
        isUsed = new bool[columns * rows];
        var all = MemoryMarshal.Cast<byte, uint>(pixels);
        for (var row = 0; row < rows; row++)
            for (var column = 0; column < columns; column++)
            {
                var (left, right) = (Math.Max(0, column * Cell - Spread), Math.Min(width, (column + 1) * Cell + Spread));
                var bottom = Math.Min(height, (row + 1) * Cell + Spread);
                ref var used = ref isUsed[row * columns + column];
                for (var y = Math.Max(0, row * Cell - Spread); y < bottom && !used; y++)
                    used = all[(y * width + left)..(y * width + right)].ContainsAnyExcept(0u);
            }
    }

    /// <summary>Rectangles that hold all that can be seen of an area, as shares of it from its upper left. None: draw it whole.</summary>
    public Rect[]? PartsOf(Rect area) => known.TryGetValue(area, out var parts) ? parts : known[area] = FindPartsOf(area);

    Rect[]? FindPartsOf(Rect area)
    {
        const int leastCells = 8;
        var (left, top) = ((int)area.MinX / Cell, (int)area.MinY / Cell);
        var (right, bottom) = (((int)area.MaxX + Cell - 1) / Cell, ((int)area.MaxY + Cell - 1) / Cell);
        if (Math.Min(right - left, bottom - top) < leastCells)
            return null;
        var step = (bottom - top + Strips - 1) / Strips;
        var parts = new List<Rect>();
        for (var row = top; row < bottom; row += step)
        {
            var end = Math.Min(row + step, bottom);
            for (var column = left; column < right; column++)
            {
                var first = column;
                while (column < right && IsUsed(column, row, end))
                    column++;
                if (column > first)
                    parts.Add(Rect.FromCorners(Share(first, row), Share(column, end)));
            }
        }
        return parts.Count <= 3 * Strips && parts.Sum(static part => part.Width * part.Height) <= 1 - LeastSpared ? [.. parts] : null;

        Vector2 Share(int column, int row) => Vector2.Clamp((new Vector2(column, row) * Cell - area.Min) / area.Size, Vector2.Zero, Vector2.One);
    }

    bool IsUsed(int column, int fromRow, int toRow)
    {
        for (var row = fromRow; row < toRow; row++)
            if (isUsed[row * columns + column])
                return true;
        return false;
    }
}
