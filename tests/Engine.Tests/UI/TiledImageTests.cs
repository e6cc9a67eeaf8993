/*
 * Checks which tiles a TiledImage asks for at different sizes and places. At 1900 wide the
 * sprite's own 2048 pixels are enough, so no tile is seen. At 3840 x 2160 each of the 8 x 4 tiles
 * covers 480 x 540, and the centred window shows columns 2 to 5 and rows 1 to 2, counted from the
 * upper left.
 */
using Velmora.Engine;
using Velmora.Engine.UI;

namespace Drayline.Engine.Tests.UI;

public sealed class TiledImageTests : UiTest
{
    /// <summary>The window is 1920 x 1080, the sprite 2048 x 1152.</summary>
    [Theory]
    [InlineData(1900, 0, 0, null, null)]
    [InlineData(3840, 0, 0, "map_2_1", "map_5_2")]
    [InlineData(3840, 960, -540, "map_0_0", "map_3_1")]
    [InlineData(3840, -900, 540, "map_3_2", "map_7_3")]
    public void OnlyAWindowThatShowsTheirPixelsAsksForTilesAndOnlyForThoseInSight(float width, float x, float y, string? first, string? last)
    {
        var map = Sized<TiledImage>(Canvas, width, width * 9 / 16);
        (map.Tiles, map.Columns, map.Rows) = ("map", 8, 4);
        map.Sprite = Sprite.Whole(new Picture(2048, 1152, []));
        map.Transform.LocalPosition += new System.Numerics.Vector3(x, y, 0);

        // The tiles in sight are worked out in the late updates, which Frame does not run.
        Platform.World.RunLateUpdates();

        Assert.Equal((first, last), (map.SeenTiles.FirstOrDefault(), map.SeenTiles.LastOrDefault()));
    }
}
