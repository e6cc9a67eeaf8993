/*
 * Checks what the interface hands to the renderer: draw calls, quads, corner colours and
 * positions, the order of canvases, and pictures kept between frames. A case builds elements on
 * the canvas that UiTest provides, runs Frame, and then reads Painter or Platform.Ui, which show
 * the state of that frame. Positions count from the middle of the canvas, because the elements are
 * anchored there. The helpers Photo and Plain make elements with different pictures, which cannot
 * go into the same call.
 */
using System.Runtime.CompilerServices;
using Velmora.Engine;
using Velmora.Engine.Maths;
using Velmora.Engine.Rendering;
using Velmora.Engine.UI;
using Velmora.Utils;

namespace Drayline.Engine.Tests.UI;

public sealed class DrawingTests : UiTest
{
    /// <summary>
    /// Four by four pixels of four bytes make 64. Being a picture of its own, it separates a photo
    /// from a plain image.
    /// </summary>
    static readonly Picture Other = new(4, 4, new byte[64]);

    RawImage Photo(float x, float y, float size = 50)
    {
        var photo = Sized<RawImage>(Canvas, size, size);
        photo.Picture = Other;
        Rect(photo).AnchoredPosition = new(x, y);
        return photo;
    }

    Image Plain(float x, float y, float size = 50)
    {
        var image = Sized<Image>(Canvas, size, size);
        Rect(image).AnchoredPosition = new(x, y);
        return image;
    }

    /// <summary>
    /// Hiding the scene takes both full cover and full opacity: 5000 units reach past the screen on
    /// all sides, 500 do not, and an alpha of 0.9 lets the scene through.
    /// </summary>
    [Theory]
    [InlineData(5000, 1, true)]
    [InlineData(5000, 0.9f, false)]
    [InlineData(500, 1, false)]
    public void ABackdropHidesTheSceneOnceItHasItsPicture(float size, float alpha, bool hides)
    {
        var backdrop = Sized<Backdrop>(Canvas, size, size);
        backdrop.Colour = backdrop.Colour.WithAlpha(alpha);
        Frame();
        // Without a picture the backdrop cannot hide anything, whatever its size.
        Assert.False(Platform.Ui.HidesScene());

        backdrop.Take(new byte[32 * 32 * 4], 32, 32);
        Frame();
        Assert.Equal(hides, Platform.Ui.HidesScene());
    }

    [Fact]
    public void ThingsOfAKindShareACallUnlessSomethingLiesBetween()
    {
        // Each photo lies on its own image, but neighbours stand 100 apart and do not touch. So
        // all ten images can be drawn first and all ten photos after them, in two calls, although
        // they were made in turn.
        for (var i = 0; i < 10; i++)
        {
            Plain(i * 100 - 450, 0);
            Photo(i * 100 - 450, 0, 20);
        }
        Frame();
        Assert.Equal(2, Painter.DrawCalls);

        // Lies on the photos, so it cannot join the call below them.
        Plain(0, 0, 2000);
        Frame();
        Assert.Equal(3, Painter.DrawCalls);
    }

    [Fact]
    public void AKeptPictureIsApartAndRestsUntilSomethingOnItChanges()
    {
        var look = new PartLook();
        Plain(-300, 0);
        var dial = Sized<KeptPicture>(Canvas, 100, 100);
        var face = Sized<Image>(dial, 100, 100);
        // The needle lies over the dial but belongs to the canvas, so turning it leaves the kept
        // picture as it was. The three calls are the image before, the kept picture and the needle
        // after.
        var needle = Plain(0, 0, 20);

        Assert.False(Rests());
        Assert.Equal(3, Painter.DrawCalls);
        Assert.True(Rests());
        needle.RectTransform.LocalEuler = new(0, 0, 30);
        Assert.True(Rests());
        face.Colour = face.Colour.WithAlpha(0.5f);
        Assert.False(Rests());
        Assert.True(Rests());
        Rect(face).AnchoredPosition = new(1, 0);
        Assert.False(Rests());

        // Draws a frame and compares the one kept part with what look saw the time before. The
        // first answer is therefore false, and a single change gives false once and then true
        // again.
        bool Rests()
        {
            Frame();
            return look.Rests(Painter.Last!, Assert.Single(Painter.Last!.KeptParts), Canvas.Transform.LocalToWorld, Platform.Ui.ScreenSize);
        }
    }

    [Fact]
    public void APictureThatNobodyReadsDoesNotKeepAnImageThatHasGone()
    {
        var before = Platform.Graphics;
        // The platform's renderer is shared state, so the earlier one is put back at the end.
        Platform.Graphics = new(new Card());
        var map = new SpriteLibrary(Path.Combine(ContentFolder.Path, "sprites"), new()).Find("race_map_tier_1")!;
        var gone = ShowForAFrame();
        // This frame is drawn without the image, so that the last frame's drawing no longer speaks
        // for it when the collector runs.
        Frame();
        GC.Collect();
        Assert.False(gone.IsAlive);
        // Keeps the texture reachable during the collection. Otherwise the image could vanish
        // together with a texture that still held it, and the test would prove nothing.
        GC.KeepAlive(map.Texture);
        Platform.Graphics = before;

        // The image lives in a method that must not be inlined, so no local of the caller can keep
        // it alive. Only a weak reference comes out.
        [MethodImpl(MethodImplOptions.NoInlining)]
        WeakReference ShowForAFrame()
        {
            var image = Sized<Image>(Canvas, 50, 50);
            image.Sprite = map;
            Frame();
            image.Object.DestroyNow();
            return new(image);
        }
    }

    /// <summary>
    /// Naming IRenderer again makes this Draws the one that callers through the interface get, in
    /// place of what the base class gives.
    /// </summary>
    sealed class Card : CountingRenderer, IRenderer
    {
        bool IRenderer.Draws => true;
    }

    [Fact]
    public void AFrameAndABarTakeTheirNewColour()
    {
        Graphic[] shapes = [Sized<Slot>(Canvas, 50, 50), Sized<Bar>(Canvas, 50, 20)];
        ((Bar)shapes[1]).Value = 1;
        foreach (var shape in shapes)
        {
            // The shape before has been turned blue by now, so red can come only from the current
            // one.
            shape.Colour = new(1, 0, 0);
            Assert.True(ShowsRed());
            shape.Colour = new(0, 0, 1);
            Assert.False(ShowsRed());
        }

        bool ShowsRed()
        {
            Frame();
            return Painter.Last!.Vertices.ToArray().Any(static corner => corner.Colour == new Colour(1, 0, 0).ToRgba());
        }
    }

    [Fact]
    public void ACanvasSwitchedOffShowsNothingWhileItsObjectsLive()
    {
        var inner = Make<Canvas>(Canvas);
        var image = Sized<Image>(inner, 10, 10);
        Frame();
        Assert.Equal(1, Painter.Quads);

        // Switching the canvas off stops its drawing but not its objects: the image is still
        // running.
        inner.Enabled = false;
        Frame();
        Assert.Equal(0, Painter.Quads);
        Assert.True(image.IsRunning);
    }

    [Fact]
    public void ACanvasWithItsOwnOrderIsDrawnByIt()
    {
        var low = Make<Canvas>(Canvas, "low");
        var high = Make<Canvas>(Canvas, "high");
        (low.OverrideSorting, low.SortOrder) = (true, 5);
        (high.OverrideSorting, high.SortOrder) = (true, 2);

        Assert.Equal(["canvas", "high", "low"], Platform.Ui.Canvases.Select(c => c.Object.Name));
        // With equal orders the canvas made first is drawn first, so "low" now precedes "high".
        high.SortOrder = 5;
        Assert.Equal(["canvas", "low", "high"], Platform.Ui.Canvases.Select(c => c.Object.Name));
    }

    [Fact]
    public void AMaskCutsWhatReachesOverItsEdge()
    {
        // The mask spans -50 to 50. The first image spans 0 to 100 and is cut to 0 to 50; the
        // second begins at 100, wholly outside, and gives no quad.
        var viewport = Sized<RectMask>(Canvas, 100, 100);
        var half = Sized<Image>(viewport, 100, 100);
        Rect(half).AnchoredPosition = new(50, 0);
        var gone = Sized<Image>(viewport, 100, 100);
        Rect(gone).AnchoredPosition = new(150, 0);

        Frame();

        Assert.Equal(1, Painter.Quads);
        var drawn = Painter.Last!.Vertices.AsSpan(0, 4).ToArray().Select(v => v.Position.X);
        Assert.Equal((0f, 50f), (drawn.Min(), drawn.Max()));

        // A soft edge fades the corners, so the top byte of the colours, the alpha, must run from
        // 0 at the edge to 255 further in.
        viewport.Softness = new(20);
        Frame();
        var alphas = Painter.Last!.Vertices.AsSpan(0, Painter.Last!.VertexCount).ToArray().Select(v => v.Colour >> 24).ToArray();
        Assert.Contains(0u, alphas);
        Assert.Contains(255u, alphas);
    }

    [Theory]
    [InlineData(FillMode.FromLeft, 0.25f)]
    [InlineData(FillMode.FromTop, 0.5f)]
    [InlineData(FillMode.Clockwise, 0.125f)]
    [InlineData(FillMode.AgainstClock, 0.875f)]
    public void AFilledImageShowsThatPartOfItsArea(FillMode fill, float amount)
    {
        var image = Plain(0, 0, 100);
        (image.Fill, image.FillAmount) = (fill, amount);
        Frame();

        var list = Painter.Last!;
        var area = 0f;
        for (var i = 0; i < list.IndexCount; i += 3)
        {
            var (a, b, c) = (list.Vertices[list.Indices[i]].Position, list.Vertices[list.Indices[i + 1]].Position, list.Vertices[list.Indices[i + 2]].Position);
            // Half the cross product of two sides is a triangle's area, and Abs makes its winding
            // irrelevant. The full image is 100 x 100, so an eighth clockwise must add up to 1250.
            area += MathF.Abs((b.X - a.X) * (c.Y - a.Y) - (c.X - a.X) * (b.Y - a.Y)) / 2;
        }
        Assert.Equal(amount * 10000, area, 1f);
    }

    [Fact]
    public void AllSurfacesAndIconsShareOnePage() => Assert.Equal(1, Platform.Ui.Atlas.PageCount);

    [Fact]
    public void ABackdropIsASmallSmoothCopy()
    {
        const int width = 64, height = 32;
        var screen = new byte[width * height * 4];
        // The left half is 0 and the right half 200; i / 4 % width is the pixel's column.
        for (var i = 0; i < screen.Length; i++)
            screen[i] = (byte)(i / 4 % width < width / 2 ? 0 : 200);
        var backdrop = Sized<Backdrop>(Canvas, 100, 100);

        var copy = backdrop.Take(screen, width, height);

        // The copy is a quarter as wide and as high. A row in rising order shows no ripples, a
        // middling value at column 7 shows that the hard edge was blurred, and the distance
        // between the ends shows that the halves stay apart.
        Assert.Equal((16, 8), (copy.Width, copy.Height));
        var row = Enumerable.Range(0, 16).Select(x => copy.Pixels[x * 4]).ToArray();
        Assert.Equal(row.Order(), row);
        Assert.InRange(row[7], 60, 140);
        Assert.True(row[^1] - row[0] > 150);
    }
}
