namespace Velmora.Engine.UI;

/// <summary>
/// Puts many small pictures onto one large one, so that a whole screen is drawn in a few calls. Pictures stay for the life of
/// the program; a full page is followed by a new one. Large pictures are better drawn from their own texture.
/// </summary>
public sealed class SpriteAtlas
{
    public const int PageSize = 2048;

    // Keeps neighbours out of the smaller copies of the page.
    const int Margin = 4;

    readonly List<Page> pages = [];

    public SpriteAtlas() => White = AddWhite();

    sealed class Page
    {
        public readonly Picture Picture = new(PageSize, PageSize, new byte[PageSize * PageSize * 4]) { HasMipmaps = true, IsKept = true };
        public readonly List<(int Top, int Height, int Used)> Shelves = [];
    }

    public int PageCount => pages.Count;

    /// <summary>An opaque spot for plain areas.</summary>
    public Sprite White { get; }

    /// <summary>Copies a picture in and returns it as a sprite of the page.</summary>
    public Sprite Add(Picture picture, float pixelsPerUnit = 1)
    {
        if (picture.Width + Margin * 2 > PageSize || picture.Height + Margin * 2 > PageSize)
            return Sprite.Whole(picture, pixelsPerUnit);
        var (page, x, y) = Reserve(picture.Width, picture.Height);
        for (var row = 0; row < picture.Height; row++)
            picture.Pixels.AsSpan(row * picture.Width * 4, picture.Width * 4)
                .CopyTo(page.Pixels.AsSpan(((y + row) * PageSize + x) * 4));
        page.MarkChanged();
        return new(page, new(x, y, picture.Width, picture.Height), PixelsPerUnit: pixelsPerUnit);
    }

    /// <summary>Nothing more comes onto the pages so far: they forget their pixels once the graphics card has them.</summary>
    public void ClosePages()
    {
        foreach (var page in pages)
            page.Picture.IsKept = false;
    }

    Sprite AddWhite()
    {
        var pixels = new byte[16 * 16 * 4];
        Array.Fill(pixels, (byte)255);
        var spot = Add(new(16, 16, pixels));
        return spot with { Area = new(spot.Area.X + 7, spot.Area.Y + 7, 2, 2), Name = "white" };
    }

    (Picture Page, int X, int Y) Reserve(int width, int height)
    {
        var (w, h) = (width + Margin, height + Margin);
        foreach (var page in pages)
            if (page.Picture.IsKept && Place(page, w, h) is { } found)
                return (page.Picture, found.X, found.Y);
        pages.Add(new());
        var (x, y) = Place(pages[^1], w, h)!.Value;
        return (pages[^1].Picture, x, y);
    }

    static (int X, int Y)? Place(Page page, int width, int height)
    {
        var best = -1;
        for (var i = 0; i < page.Shelves.Count; i++)
        {
            var (_, shelfHeight, used) = page.Shelves[i];
            if (height <= shelfHeight && used + width <= PageSize && (best < 0 || shelfHeight < page.Shelves[best].Height))
                best = i;
        }
        var bottom = page.Shelves.Count == 0 ? Margin : page.Shelves[^1].Top + page.Shelves[^1].Height;

        // A much too high shelf would waste more than a new one costs.
        if (best < 0 || page.Shelves[best].Height > height * 1.4f && bottom + height <= PageSize)
        {
            if (bottom + height > PageSize)
                return null;
            best = page.Shelves.Count;
            page.Shelves.Add((bottom, height, Margin));
        }
        var (top, tall, at) = page.Shelves[best];
        page.Shelves[best] = (top, tall, at + width);
        return (at, top);
    }
}
