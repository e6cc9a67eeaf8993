/*
 * Shrinks each added picture to an RGB cell of fixed width, then copies the cells into one sheet;
 * at least one Add must precede Assemble.
 */
using Velmora.Engine.Rendering;

namespace Drayline.Desktop;

/// <summary>Many pictures side by side, four in a row.</summary>
sealed class ContactSheet
{
    const int Columns = 4, CellWidth = 480;

    readonly List<Pixels> cells = [];

    /// <summary>Each pixel of the small copy is the mean of those that it covers.</summary>
    public void Add(Pixels picture)
    {
        // Keeps the proportions, rounded down: 1920 by 1080 gives 270 rows.
        var rows = CellWidth * picture.Height / picture.Width;
        var data = new byte[CellWidth * rows * 3];
        for (var y = 0; y < rows; y++)
            for (var x = 0; x < CellWidth; x++)
                for (var part = 0; part < 3; part++)
                {
                    var (sum, count) = (0, 0);
                    // Neighbouring blocks meet without gap or overlap: from 1080 to 270 rows, y =
                    // 1 covers 4 to 7. The picture must be at least CellWidth wide, or a block is
                    // empty and count stays zero.
                    for (var v = y * picture.Height / rows; v < (y + 1) * picture.Height / rows; v++)
                        for (var u = x * picture.Width / CellWidth; u < (x + 1) * picture.Width / CellWidth; u++, count++)
                            sum += picture.Data[(v * picture.Width + u) * picture.Channels + part];
                    data[(y * CellWidth + x) * 3 + part] = (byte)(sum / count);
                }
        cells.Add(new(CellWidth, rows, 3, data));
    }

    public Pixels Assemble()
    {
        // The first cell sets the height for all, so the pictures need equal proportions.
        var height = cells[0].Height;
        // Rounds up: five cells take two rows, and the unfilled places stay black.
        var rows = (cells.Count + Columns - 1) / Columns;
        var data = new byte[Columns * CellWidth * rows * height * 3];
        for (var i = 0; i < cells.Count; i++)
            for (var y = 0; y < height; y++)
                cells[i].Data.AsSpan(y * CellWidth * 3, CellWidth * 3)
                    .CopyTo(data.AsSpan(((i / Columns * height + y) * Columns + i % Columns) * CellWidth * 3));
        return new(Columns * CellWidth, rows * height, 3, data);
    }
}
