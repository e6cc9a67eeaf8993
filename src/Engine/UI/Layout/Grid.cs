using System.Numerics;

namespace Velmora.Engine.UI;

/// <summary>Children in rows of equal cells, from the upper left corner.</summary>
public class Grid : LayoutGroup
{
    Vector2 cell = new(100, 100);
    Vector2? gaps;
    int columns;
    Align align;

    public Vector2 Cell { get => cell; set => Set(ref cell, value); }
    public float CellWidth { get => cell.X; set => Cell = cell with { X = value }; }
    public float CellHeight { get => cell.Y; set => Cell = cell with { Y = value }; }

    /// <summary>0 takes as many as fit.</summary>
    public int Columns { get => columns; set => Set(ref columns, value); }

    /// <summary>Where the cells of a row stand when it is wider than they are; stretched ones share the width.</summary>
    public Align Align { get => align; set => Set(ref align, value); }

    /// <summary>Distance between rows, when it is not the one between columns.</summary>
    public float RowGap { get => gaps?.Y ?? Gap; set => Set(ref gaps, new Vector2(0, value)); }

    internal override bool DependsOnChildren => false;

    int FittingColumns()
    {
        if (columns > 0)
            return columns;
        var room = RectTransform.Size.X - Padding.Sum(0) + Gap;
        return Math.Max(1, (int)(room / (cell.X + Gap) + 0.001f));
    }

    protected override void Measure(int axis, out float least, out float wanted, out float growth)
    {
        growth = 0;
        if (axis == 0)
        {
            var count = columns > 0 ? columns : Math.Max(1, Members.Count);
            wanted = count * (cell.X + Gap) - Gap;
            least = columns > 0 ? wanted : cell.X;
            return;
        }
        var rows = (Members.Count + FittingColumns() - 1) / FittingColumns();
        least = wanted = MathF.Max(0, rows * (cell.Y + RowGap) - RowGap);
    }

    public override void SetLayout(int axis)
    {
        var count = FittingColumns();
        var room = RectTransform.Size.X - Padding.Sum(0);
        var width = align == Align.Stretch ? (room + Gap) / count - Gap : cell.X;
        var used = Math.Min(count, Members.Count) * (width + Gap) - Gap;
        var start = align switch { Align.Centre => (room - used) / 2, Align.End => room - used, _ => 0 };
        for (var i = 0; i < Members.Count; i++)
            if (axis == 0)
                Members[i].PlaceInLayout(0, Padding.Left + start + i % count * (width + Gap), width);
            else
                Members[i].PlaceInLayout(1, Padding.Top + i / count * (cell.Y + RowGap), cell.Y);
    }
}
