/*
 * Checks how a rectangle turns edges, centres, anchors, pivots and shifts into a place, and how
 * the canvas scales to the screen. Left, Right, Top and Bottom are distances from the parent's
 * edges, whereas AnchoredPosition and the world position count upwards, so some checks convert
 * between the two. Cases without a Frame call rely on the values being current as soon as they are
 * set.
 */
using System.Numerics;
using Velmora.Engine;
using Velmora.Engine.UI;

namespace Drayline.Engine.Tests.UI;

public sealed class RectangleTests : UiTest
{
    [Fact]
    public void EdgesHoldWhenTheParentGrows()
    {
        var parent = Sized<Image>(Canvas, 400, 300);
        var rightLower = Make<Image>(parent);
        (Rect(rightLower).Width, Rect(rightLower).Height, Rect(rightLower).Right, Rect(rightLower).Bottom) = (100, 50, 10, 20);
        var wide = Make<Image>(parent);
        (Rect(wide).Left, Rect(wide).Right, Rect(wide).Top, Rect(wide).Height) = (10, 30, 5, 40);
        var middle = Make<Image>(parent);
        (Rect(middle).CentreX, Rect(middle).CentreY, Rect(middle).Width, Rect(middle).Height) = (20, -10, 60, 60);

        // The parent grows after the children were placed. The right one moves to 1000 - 10 - 100
        // = 890, the wide one stretches to 1000 - 10 - 30 = 960, and the middle one goes to 470 +
        // 20 across and, since CentreY counts upwards, 220 + 10 down.
        Rect(parent).Size = new(1000, 500);

        Assert.Equal((890f, 430f, 100f, 50f), Place(rightLower));
        Assert.Equal((10f, 5f, 960f, 40f), Place(wide));
        Assert.Equal((490f, 230f, 60f, 60f), Place(middle));
    }

    [Fact]
    public void AHeldEdgeStaysWhenTheSizeOrThePivotChanges()
    {
        var box = Make<Image>(Canvas);
        (Rect(box).Right, Rect(box).Top, Rect(box).Width, Rect(box).Height) = (48, 24, 100, 60);

        // Pivot and size change after the edges were set; both would move the box if its position
        // were not corrected.
        Rect(box).Pivot = new(0.2f, 0.9f);
        Rect(box).Size = new(300, 90);

        Assert.Equal(48, Rect(box).Right, 0.01);
        Assert.Equal(24, Rect(box).Top, 0.01);
    }

    [Fact]
    public void TheWorldPlaceAndTheAnchoredPlaceStayOne()
    {
        var box = Sized<Image>(Canvas, 100, 100);
        // World places count from the lower left corner of the screen, and the anchored place from
        // its middle, hence 960 and 540.
        Rect(box).Position = new(300, 200, 0);

        Assert.Equal(new Vector2(300 - 960, 200 - 540), Rect(box).AnchoredPosition);
        Rect(box).AnchoredPosition += new Vector2(5, 0);
        Assert.Equal(305, Rect(box).Position.X, 0.01);
    }

    [Fact]
    public void AShiftedThingKeepsItsPlaceInTheLayout()
    {
        var column = Make<Column>(Canvas);
        (Rect(column).Left, Rect(column).Top, Rect(column).Width) = (10, 20, 200);
        Rect(column).Shift = new(-300, 0);
        Sized<Image>(column, 100, 50);
        Frame();
        // RectIn measures from the canvas's middle, so 960 turns it into a distance from the left
        // edge: 10 - 300 = -290.
        Assert.Equal(-290, Rect(column).RectIn(Canvas.Transform).MinX + 960, 0.1);

        Rect(column).Shift = default;
        Assert.Equal((10f, 20f, 200f, 50f), Place(column));
        Assert.Equal(20, 540 - Rect(column).RectIn(Canvas.Transform).MaxY, 0.1);
    }

    [Fact]
    public void ABarGrowsByItsAnchorWhetherItWasLaidOutBeforeOrNot()
    {
        var track = Sized<Image>(Canvas, 400, 20);
        var (early, late) = (Make<Image>(track), Make<Image>(track));
        // One anchor is set before the first layout and the other after it. Both must give a
        // quarter of the track's 400.
        Rect(early).AnchorMax = new(0.25f, 1);
        Frame();
        Rect(late).AnchorMax = new(0.25f, 1);
        Frame();

        Assert.Equal((0f, 0f, 100f, 20f), Place(early));
        Assert.Equal((0f, 0f, 100f, 20f), Place(late));
    }

    /// <summary>
    /// The design is 1920 x 1080. Without a match the smaller scale counts, so the canvas is never
    /// smaller than the design: 1440 x 1080 gives a scale of 0.75 and a height of 1440. A match of
    /// 0 follows the width (1080 / 1.333 = 810), and 1 follows the height.
    /// </summary>
    [Theory]
    [InlineData(1024, 576, null, 1920, 1080)]
    [InlineData(2560, 1080, null, 2560, 1080)]
    [InlineData(1440, 1080, null, 1920, 1440)]
    [InlineData(2560, 1080, 0f, 1920, 810)]
    [InlineData(1440, 1080, 1f, 1440, 1080)]
    public void ACanvasIsMeasuredInUnitsOfItsDesign(int width, int height, float? match, float unitsWide, float unitsHigh)
    {
        Canvas.Match = match;
        Platform.Ui.ScreenSize = new(width, height);

        Assert.Equal(unitsWide, Rect(Canvas).Width, 0.5);
        Assert.Equal(unitsHigh, Rect(Canvas).Height, 0.5);
        // Corner 0 is the lower left, at the world's origin, and corner 2 lies opposite, so in
        // world space the canvas covers the screen in pixels whatever its units are.
        var corners = new Vector3[4];
        Rect(Canvas).GetWorldCorners(corners);
        Assert.Equal(0, corners[0].Length(), 0.1);
        Assert.Equal(new Vector2(width, height).Length(), corners[2].Length(), 0.1);
    }
}
