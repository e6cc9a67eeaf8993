/*
 * Works out by hand where rows, columns and grids should put their children, and compares that
 * with the layout after a frame. The layout runs in Frame, so sizes and places are read after it.
 * Place gives left, top, width and height within the parent.
 */
using Velmora.Engine.UI;

namespace Drayline.Engine.Tests.UI;

public sealed class LayoutTests : UiTest
{
    [Fact]
    public void ARowSharesWhatIsLeftAndIsAsLargeAsItsContent()
    {
        var column = Make<Column>(Canvas);
        (Rect(column).Left, Rect(column).Top, Rect(column).Width, column.Padding, column.Gap) = (0, 0, 500, new(10), 20);
        // The column leaves 500 - 2 * 10 = 480. The growing image gets 480 - 100 - 10 = 370, and
        // the small one is centred in the row's height of 80, at 20. The column's height is 10 +
        // 80 + 20 + 30 + 10 = 150.
        var row = Make<Row>(column);
        row.Gap = 10;
        var small = Sized<Image>(row, 100, 40);
        var growing = Sized<Image>(row, 50, 80);
        Rect(growing).Grow = 1;
        var below = Sized<Image>(column, 30, 30);

        Frame();

        Assert.Equal((0f, 20f, 100f, 40f), Place(small));
        Assert.Equal((110f, 0f, 370f, 80f), Place(growing));
        Assert.Equal((10f, 110f, 30f, 30f), Place(below));
        Assert.Equal(150, Rect(column).Height);

        // A hidden child takes no room: the row falls to 40 and the column to 110.
        growing.Object.ActiveSelf = false;
        Frame();
        Assert.Equal(110, Rect(column).Height);
    }

    [Fact]
    public void TooLittleRoomIsTakenFromThoseThatCanShrink()
    {
        // The two want 400 and have 200. The hard one is already at its minimum, so the soft one
        // gives up all 200 and keeps 100.
        var row = Sized<Row>(Canvas, 200, 50);
        var hard = Sized<LayoutElement>(row, 0, 0);
        (hard.MinWidth, hard.PreferredWidth) = (100, 100);
        var soft = Sized<LayoutElement>(row, 0, 0);
        (soft.MinWidth, soft.PreferredWidth) = (50, 300);

        Frame();

        Assert.Equal((100f, 100f), (Rect(hard).Width, Rect(soft).Width));
    }

    /// <summary>
    /// Two boxes of 40 and a gap of 20 leave 100 spare. Spread puts all of it between them, so the
    /// second starts at 160.
    /// </summary>
    [Theory]
    [InlineData(Pack.Start, 0, 60)]
    [InlineData(Pack.Centre, 50, 110)]
    [InlineData(Pack.End, 100, 160)]
    [InlineData(Pack.Spread, 0, 160)]
    public void SpareRoomIsPacked(Pack pack, float first, float second)
    {
        var row = Sized<Row>(Canvas, 200, 50);
        (row.Pack, row.Gap) = (pack, 20);
        var a = Sized<Image>(row, 40, 10);
        var b = Sized<Image>(row, 40, 10);

        Frame();

        Assert.Equal((first, second), (Rect(a).Left, Rect(b).Left));
    }

    [Fact]
    public void AGridWrapsAndGrowsWithItsRows()
    {
        // 340 holds exactly three cells and two gaps. The fifth cell is second in the second row:
        // 100 + 20 across and 50 + 20 down.
        var grid = Make<Grid>(Canvas);
        (Rect(grid).Width, grid.Cell, grid.Gap) = (340, new(100, 50), 20);
        var cells = Enumerable.Range(0, 5).Select(_ => Make<Image>(grid)).ToArray();

        Frame();

        Assert.Equal((120f, 70f, 100f, 50f), Place(cells[4]));
        Assert.Equal(120, Rect(grid).Height);
    }

    [Fact]
    public void NothingIsWorkedOutOrAllocatedWhileNothingChanges()
    {
        var column = Make<Column>(Canvas);
        for (var i = 0; i < 50; i++)
            Sized<Image>(column, 20, 10);
        // The first frame does the layout and builds the list. An unchanged version later means
        // the list was not built again.
        Frame();
        var version = Painter.Last!.Version;

        // The runtime itself may allocate a little while it compiles, so one quiet round is enough.
        var least = Enumerable.Range(0, 5).Min(_ =>
        {
            var before = GC.GetAllocatedBytesForCurrentThread();
            for (var i = 0; i < 100; i++)
                Frame();
            return GC.GetAllocatedBytesForCurrentThread() - before;
        });

        Assert.Equal(0, least);
        Assert.Equal(version, Painter.Last!.Version);
    }
}
