/*
 * Draws the small controls of the interface as coloured quads: bars, counters, lamps, dashes,
 * arrow heads, gradients, frames and a spotlight. Setters mostly go through Set, which asks for a
 * new mesh when a value differs, and BuildMesh then draws everything again from the fields and the
 * current rectangle. Some types write their hue into the vertices and reduce Tint to an alpha;
 * others draw in white. Lamps and Spotlight also check something on every update, and ask for a
 * new mesh only when it has changed. Where a drawing leans, Slant or the softening of its sides
 * has to follow the quads it works on.
 */
using System.Numerics;
using Velmora.Engine.Maths;

namespace Velmora.Engine.UI;

/// <summary>A value as a leaning bar, with what would be won or lost in another colour.</summary>
public sealed class Bar : Shape
{
    float value, change;
    string changeColour = "";

    public Bar() => Colour = Named("chrome200");

    /// <summary>0 to 1.</summary>
    public float Value { get => value; set => Set(ref this.value, Math.Clamp(value, 0, 1)); }

    /// <summary>Added in green, or taken away in red.</summary>
    public float Change { get => change; set => Set(ref change, value); }

    /// <summary>Where less is better, the other way round.</summary>
    public string ChangeColour { get => changeColour; set => Set(ref changeColour, value); }

    protected override Vector2 NaturalSize => new(-1, 18);
    /// <summary>
    /// The hue is already in the vertices, so only the alpha is left for the tint.
    /// </summary>
    protected internal override Colour Tint => Colour.White.WithAlpha(Colour.A);

    public override Colour Colour
    {
        get => base.Colour;
        set
        {
            // BuildMesh bakes the hue into the vertices, so a new colour needs a new mesh. The
            // constructor comes through here as well, before there is an object to mark.
            base.Colour = value;
            if (Object != null)
                MarkMeshChanged();
        }
    }

    protected override void BuildMesh(UiMesh mesh)
    {
        var rect = RectTransform.Rect;
        Fill(mesh, rect, Grey(0.16f));
        rect = Inset(rect, 1, 1, 1, 1);
        Fill(mesh, rect, new(4 / 255f, 6 / 255f, 8 / 255f, 0.9f));
        // Change itself is not limited, only the sum: a value of 0.9 with a change of 0.3 ends at
        // 1.
        var after = Math.Clamp(value + change, 0, 1);
        // The longer part goes first and the shorter one covers its beginning, so only the
        // difference shows in the second colour. Value 0.5 with change 0.2 draws 0.7 in "good" and
        // 0.5 over it; with change -0.2 it draws 0.5 in "bad" and 0.3 over it.
        if (change != 0)
            Part(mesh, rect, MathF.Max(value, after), Named(changeColour.Length > 0 ? changeColour : change > 0 ? "good" : "bad"));
        Part(mesh, rect, MathF.Min(value, after), Colour.WithAlpha(1));
        Slant(mesh);
    }

    static void Part(UiMesh mesh, Rect rect, float amount, Colour colour)
    {
        if (amount <= 0)
            return;
        // Shortened from the right; the left end stays where it is.
        rect = rect with { Width = rect.Width * amount };
        Fill(mesh, rect, colour);
        // A gloss on the upper 60 percent, fading out downwards: in a bar 16 high it begins 6.4
        // above the lower edge.
        Fill(mesh, Inset(rect, 0, rect.Height * 0.4f, 0, 0), Colour.White.WithAlpha(0.4f), Colour.White.WithAlpha(0));
    }
}

/// <summary>Small leaning blocks that count: stages, difficulty.</summary>
public sealed class Blocks : Shape
{
    int count = 6, lit;
    bool showsNext;
    float blockWidth = 28, blockHeight = 18;
    string colourName = "";

    public int Count { get => count; set => Set(ref count, value, true); }
    public int Lit { get => lit; set => Set(ref lit, value); }

    /// <summary>Frames the block that can be had next.</summary>
    public bool ShowsNext { get => showsNext; set => Set(ref showsNext, value); }
    public float BlockWidth { get => blockWidth; set => Set(ref blockWidth, value, true); }
    public float BlockHeight { get => blockHeight; set => Set(ref blockHeight, value, true); }

    /// <summary>Colour of the lit ones; empty for the warm white of the stages.</summary>
    public string LitColour { get => colourName; set => Set(ref colourName, value); }

    /// <summary>
    /// A gap of 5 follows each block but the last: 6 blocks of 28 take 6 * 33 - 5 = 193.
    /// </summary>
    protected override Vector2 NaturalSize => new(count * (blockWidth + 5) - 5, blockHeight);

    protected override void BuildMesh(UiMesh mesh)
    {
        var all = RectTransform.Rect;
        for (var i = 0; i < count; i++)
        {
            // Blocks keep their set size whatever the rectangle measures: they start at its left
            // edge and are centred in its height.
            var block = new Rect(all.X + i * (blockWidth + 5), all.Centre.Y - blockHeight / 2, blockWidth, blockHeight);
            // Lit is not limited to Count: a larger number lights all blocks, one below zero
            // lights none.
            if (i < lit && colourName.Length == 0)
                Fill(mesh, block, Colour.White, Named("headlightLow"));
            else if (i < lit)
                Fill(mesh, block, Colour.Lerp(Named(colourName), Colour.White, 0.4f), Named(colourName));
            else if (i == lit && showsNext)
            {
                // The frame is a full block with a darker one laid over it, 2 smaller on each
                // side; the order of the two matters.
                Fill(mesh, block, Named("headlight"));
                Fill(mesh, Inset(block, 2, 2, 2, 2), Named("steel700"));
            }
            else
                Fill(mesh, block, Grey(0.16f));
        }
        Slant(mesh);
    }
}

/// <summary>Stars, the first ones lit.</summary>
public sealed class Stars : Shape
{
    int count = 5, lit;
    float size = 34;

    public int Count { get => count; set => Set(ref count, value, true); }
    public int Lit { get => lit; set => Set(ref lit, value); }
    public float Size { get => size; set => Set(ref size, value, true); }

    /// <summary>
    /// Replaces the texture of the base, because the quads carry the coordinates of the star
    /// sprite. Without that sprite this is null, and Put adds nothing either.
    /// </summary>
    public override ITexture? Texture => Platform.Ui.FindSprite("icons/star")?.Texture;
    /// <summary>
    /// Five stars of 34 with gaps of 4 take 5 * 38 - 4 = 186.
    /// </summary>
    protected override Vector2 NaturalSize => new(count * (size + 4) - 4, size);

    protected override void BuildMesh(UiMesh mesh)
    {
        for (var i = 0; i < count; i++)
            Put(mesh, new(RectTransform.Rect.X + i * (size + 4), RectTransform.Rect.Centre.Y - size / 2, size, size), "icons/star",
                i < lit ? Named("headlight") : Grey(0.2f));
    }
}

/// <summary>Cab lamps: pages, steps, or waiting, when they light up one after the other.</summary>
public sealed class Lamps : Shape
{
    const float StepTime = 0.28f;
    int count = 5, lit;

    public int Count { get => count; set => Set(ref count, value, true); }
    public int Lit { get => lit; set => Set(ref lit, value); }

    /// <summary>Something is under way, nobody knows how long.</summary>
    public bool IsWaiting { get; set; }

    /// <summary>
    /// A lamp is 30 wide and the next one begins 44 further on, so the last gap of 14 is taken off:
    /// 5 lamps take 206.
    /// </summary>
    protected override Vector2 NaturalSize => new(count * 44 - 14, 13);

    protected internal override void OnUpdate()
    {
        if (IsWaiting)
            Lit = (int)(Platform.Clock.UnscaledTime / StepTime) % (count + 1);
    }

    protected override void BuildMesh(UiMesh mesh)
    {
        for (var i = 0; i < count; i++)
            Put(mesh, new(RectTransform.Rect.X + i * 44, RectTransform.Rect.Centre.Y - 6.5f, 30, 13), i < lit ? "ui/lamp_on" : "ui/lamp_off", Colour.White);
    }
}

/// <summary>Road dashes: the divider of the design. Dim ones stand beside a heading.</summary>
public sealed class Dash : Shape
{
    bool isDim;
    public bool Dim { get => isDim; set => Set(ref isDim, value); }

    protected override Vector2 NaturalSize => new(-1, isDim ? 4 : 6);

    protected override void BuildMesh(UiMesh mesh)
    {
        const float dash = 44, step = 70;
        var rect = RectTransform.Rect;
        var colour = isDim ? Named("chrome200").WithAlpha(0.28f) : Named("marker");
        var white = Platform.Ui.Atlas.White;
        // The last dash is cut at the right edge: a width of 100 gives dashes from 0 to 44 and
        // from 70 to 100.
        for (var x = 0f; x < rect.Width; x += step)
            mesh.AddQuad(new(rect.X + x, rect.Y), new(MathF.Min(rect.X + x + dash, rect.MaxX), rect.MaxY), white.UvMin, white.UvMax, colour.ToRgba());
        Slant(mesh);
    }
}

/// <summary>Three arrow heads that get stronger: go on.</summary>
public sealed class Chevrons : Shape
{
    float size = 34;
    public float Size { get => size; set => Set(ref size, value, true); }

    protected override Vector2 NaturalSize => new(size * 1.25f, size);

    protected override void BuildMesh(UiMesh mesh)
    {
        // Both follow from the size, not from the rectangle: at 34 a head is about 12.9 wide and
        // the next begins about 15 further on.
        var (width, step) = (size * 0.38f, size * 0.44f);
        var rect = RectTransform.Rect;
        for (var i = 0; i < 3; i++)
        {
            var (x, middle) = (rect.X + i * step, rect.Centre.Y);
            // Alpha runs 1/3, 2/3, 1 from left to right.
            var colour = Colour.White.WithAlpha((i + 1) / 3f).ToRgba();
            // Each head is two leaning quads, mirrored at the middle line, which meet in the point
            // at the right.
            foreach (var half in new[] { size / 2, -size / 2 })
                Put(mesh, colour, new(x, middle + half), new(x + width * 0.4f, middle + half), new(x + width, middle), new(x + width * 0.6f, middle));
        }
    }

    static void Put(UiMesh mesh, uint colour, params ReadOnlySpan<Vector2> corners)
    {
        var white = Platform.Ui.Atlas.White;
        var quad = mesh.AddQuad();
        // Reads exactly four corners. All of them take the centre of the white sprite, so the quad
        // is one even colour without the sprite's edge.
        for (var i = 0; i < 4; i++)
            quad[i] = new() { Position = corners[i], Uv = (white.UvMin + white.UvMax) / 2, Colour = colour };
    }
}

/// <summary>Darkens a picture towards its corners, so that what stands there can be read.</summary>
public sealed class Vignette : Shape
{
    public override ITexture? Texture => null;
    public override UiShading Shading => UiShading.Plain;

    const int Columns = 16, Rows = 9;

    public Vignette() => (Colour, CatchesPointer) = (new(3 / 255f, 4 / 255f, 6 / 255f, 0.62f), false);

    protected override void BuildMesh(UiMesh mesh)
    {
        var rect = RectTransform.Rect;
        var white = Platform.Ui.Atlas.White;
        uint Dark(float x, float y)
        {
            // Clear up to half of the way to the corners.
            var distance = new Vector2(x * 2 - 1, y * 2 - 0.9f).Length() / MathF.Sqrt(2);
            return Colour.White.WithAlpha(Math.Clamp((distance - 0.52f) / 0.48f, 0, 1)).ToRgba();
        }
        for (var row = 0; row < Rows; row++)
            for (var column = 0; column < Columns; column++)
            {
                var (x0, x1) = ((float)column / Columns, (column + 1f) / Columns);
                var (y0, y1) = ((float)row / Rows, (row + 1f) / Rows);
                // The colour 0 is only a placeholder until the four corners are set below.
                // Neighbouring quads compute the same alpha at a shared corner, so the gradient
                // runs on without seams.
                mesh.AddQuad(rect.Min + rect.Size * new Vector2(x0, y0), rect.Min + rect.Size * new Vector2(x1, y1), white.UvMin, white.UvMax, 0);
                var quad = mesh.Vertices[^4..];
                (quad[0].Colour, quad[1].Colour, quad[2].Colour, quad[3].Colour) = (Dark(x0, y0), Dark(x0, y1), Dark(x1, y1), Dark(x1, y0));
            }
    }
}

/// <summary>A fine line between neighbours: leaning in a row, lying in a column.</summary>
public sealed class Divider : Shape
{
    public Divider() => Colour = Grey(0.14f);

    /// <summary>
    /// Asked anew each time, so size and drawing follow the parent of the moment. Without a parent
    /// the line stands.
    /// </summary>
    bool Lies => Transform.Parent?.Object.Get<Column>() != null;
    protected override Vector2 NaturalSize => Lies ? new(-1, 2) : new(2, 44);

    protected override void BuildMesh(UiMesh mesh)
    {
        Fill(mesh, RectTransform.Rect, Colour.White);
        if (!Lies)
            Slant(mesh);
    }
}

/// <summary>A plain area whose colours run from one side to the other: a scrim below a text, a range of a slider.</summary>
public sealed class Shade : Shape
{
    public override ITexture? Texture => null;
    public override UiShading Shading => UiShading.Plain;

    Colour[] colours = [Colour.Clear, Colour.Black.WithAlpha(0.8f)];
    bool runsDown = true, slanted;

    /// <summary>Names or numbers, with spaces between.</summary>
    public string Colours
    {
        get => string.Join(' ', colours);
        // Repeated spaces are skipped. A text without any colour gives an empty list, and then
        // nothing is drawn.
        set => Run([.. value.Split(' ', StringSplitOptions.RemoveEmptyEntries).Select(Colour.Parse)]);
    }

    /// <summary>From above to below, else from left to right.</summary>
    public bool RunsDown { get => runsDown; set => Set(ref runsDown, value); }
    public bool Slanted { get => slanted; set => Set(ref slanted, value); }

    public void Run(params Colour[] along)
    {
        // Keeps the array it is given, without a copy, and marks the mesh without comparing.
        colours = along;
        if (Object != null)
            MarkMeshChanged();
    }

    protected override void BuildMesh(UiMesh mesh)
    {
        var rect = RectTransform.Rect;
        var white = Platform.Ui.Atlas.White;
        if (colours.Length == 1)
            mesh.AddQuad(rect.Min, rect.Max, white.UvMin, white.UvMax, colours[0].ToRgba());
        for (var i = 0; i + 1 < colours.Length; i++)
        {
            // Between n colours lie n - 1 quads of equal share: three colours give 0 to 0.5 and
            // 0.5 to 1. Each quad ends in the colour the next one starts with.
            var (from, to) = ((float)i / (colours.Length - 1), (float)(i + 1) / (colours.Length - 1));
            var part = runsDown
                ? new Rect(rect.X, rect.MaxY - rect.Height * to, rect.Width, rect.Height * (to - from))
                : new Rect(rect.X + rect.Width * from, rect.Y, rect.Width * (to - from), rect.Height);
            mesh.AddQuad(part.Min, part.Max, white.UvMin, white.UvMax, colours[i].ToRgba());
            // The far side takes the next colour: the lower corners 0 and 3 when running down,
            // else the right corners 2 and 3.
            var quad = mesh.Vertices[^4..];
            (runsDown ? ref quad[0] : ref quad[2]).Colour = quad[3].Colour = colours[i + 1].ToRgba();
        }
        if (!slanted)
            return;
        // Has to come before Slant: it finds the outer sides by their upright position, and the
        // stripes then lean along with the rest.
        SoftenSides(mesh, rect);
        Slant(mesh);
    }

    /// <summary>A leaning edge would show its steps: a thin stripe at both sides fades out.</summary>
    static void SoftenSides(UiMesh mesh, Rect rect)
    {
        const float width = 1.5f;
        // The count is taken before the loop, since the stripes add quads to the same mesh and
        // must not get stripes themselves.
        for (int i = 0, count = mesh.Count; i < count; i += 4)
        {
            AddStripe(mesh.Vertices[i], mesh.Vertices[i + 1], rect.MinX, -width);
            AddStripe(mesh.Vertices[i + 3], mesh.Vertices[i + 2], rect.MaxX, width);
        }

        void AddStripe(UiVertex below, UiVertex above, float edge, float outwards)
        {
            // Only sides on the outer edge get a stripe. With colours from left to right, the
            // seams between the quads are passed over.
            if (MathF.Abs(below.Position.X - edge) > 0.01f)
                return;
            var quad = mesh.AddQuad();
            (quad[0], quad[1]) = (below, above);
            quad[2] = above with { Position = above.Position + new Vector2(outwards, 0), Colour = 0 };
            quad[3] = below with { Position = below.Position + new Vector2(outwards, 0), Colour = 0 };
        }
    }
}

/// <summary>A frame in the colour of its rarity around a part, or around the place for one.</summary>
public sealed class Slot : Shape
{
    bool isEmpty;

    /// <summary>Darker, with the plus or the lock that lies in it.</summary>
    public bool IsEmpty { get => isEmpty; set => Set(ref isEmpty, value); }

    protected override Vector2 NaturalSize => new(92);

    protected override void BuildMesh(UiMesh mesh)
    {
        var dark = new Colour(16 / 255f, 20 / 255f, 26 / 255f);
        // The whole area is filled first; the inner area, 3 smaller on each side, then covers all
        // but the frame.
        Fill(mesh, RectTransform.Rect, isEmpty ? Colour.Lerp(dark, Colour, 0.55f) : Colour);
        Fill(mesh, Inset(RectTransform.Rect, 3, 3, 3, 3), isEmpty ? dark * 0.6f : Colour.Lerp(dark, Colour, 0.38f), isEmpty ? dark * 0.6f : dark);
    }

    protected internal override Colour Tint => Colour.White.WithAlpha(Colour.A);
}

/// <summary>Darkness with a soft hole in it, around what the player shall look at.</summary>
public sealed class Spotlight : Shape
{
    public override ITexture? Texture => null;
    public override UiShading Shading => UiShading.Plain;

    /// <summary>
    /// Two outer edges and four lines for each of the two holes: 2 + 2 * 4. The arrays in BuildMesh
    /// are filled by this sum, so another hole needs four more.
    /// </summary>
    const int Lines = 10;

    RectTransform? hole, secondHole;
    Rect lastHole, lastSecondHole;
    float softness = 75;

    public Spotlight() => Colour = Colour.Black.WithAlpha(0.7f);

    /// <summary>Its own or another rectangle; none: all is dark. It is followed when it moves.</summary>
    public RectTransform? Hole { get => hole; set => Set(ref hole, value); }

    /// <summary>One more.</summary>
    public RectTransform? SecondHole { get => secondHole; set => Set(ref secondHole, value); }

    /// <summary>Width of the edge, inside the hole.</summary>
    public float Softness { get => softness; set => Set(ref softness, value); }

    protected internal override void OnLateUpdate()
    {
        // Compares with what the last BuildMesh drew, so a hole that moves, is switched off or is
        // destroyed leads to a new mesh, and one at rest does not.
        if (RectOf(hole) != lastHole || RectOf(secondHole) != lastSecondHole)
            MarkMeshChanged();
    }

    /// <summary>Empty for a hole that is switched off.</summary>
    Rect RectOf(RectTransform? hole) => hole?.Object is { IsDestroyed: false, IsActive: true } ? hole.RectIn(Transform) : default;

    protected override void BuildMesh(UiMesh mesh)
    {
        var all = RectTransform.Rect;
        (lastHole, lastSecondHole) = (RectOf(hole), RectOf(secondHole));
        Span<Rect> holes = [lastHole.Intersect(all), lastSecondHole.Intersect(all)];

        // All edges of both holes divide the whole into a grid.
        Span<float> x = stackalloc float[Lines], y = stackalloc float[Lines];
        (x[0], x[1], y[0], y[1]) = (all.MinX, all.MaxX, all.MinY, all.MaxY);
        for (var i = 0; i < 2; i++)
        {
            var inner = holes[i].Grow(-Edge(holes[i]));
            float[] across = [holes[i].MinX, inner.MinX, inner.MaxX, holes[i].MaxX], along = [holes[i].MinY, inner.MinY, inner.MaxY, holes[i].MaxY];
            across.CopyTo(x[(2 + i * 4)..]);
            along.CopyTo(y[(2 + i * 4)..]);
        }
        // Sorting makes neighbouring entries the sides of a cell, however the holes lie or
        // overlap.
        x.Sort();
        y.Sort();

        var white = Platform.Ui.Atlas.White;
        for (var row = 0; row < Lines - 1; row++)
            for (var column = 0; column < Lines - 1; column++)
            {
                var (low, high) = (new Vector2(x[column], y[row]), new Vector2(x[column + 1], y[row + 1]));
                // Lines that coincide give cells without an area, and lines of a hole may lie
                // outside the whole; both kinds are left out.
                if (high.X <= low.X || high.Y <= low.Y || low.X < all.MinX || low.Y < all.MinY || high.X > all.MaxX || high.Y > all.MaxY)
                    continue;
                mesh.AddQuad(low, high, white.UvMin, white.UvMax, 0);
                var quad = mesh.Vertices[^4..];
                (quad[0].Colour, quad[1].Colour) = (Dark(low, holes), Dark(new(low.X, high.Y), holes));
                (quad[2].Colour, quad[3].Colour) = (Dark(high, holes), Dark(new(high.X, low.Y), holes));
            }
    }

    /// <summary>
    /// At most half of the shorter side, so that the inner part never turns inside out: a hole of
    /// 100 by 60 with a softness of 75 gets an edge of 30.
    /// </summary>
    float Edge(Rect hole) => MathF.Min(softness, MathF.Min(hole.Width, hole.Height) / 2);

    /// <summary>Clear in the inner part of a hole, dark from its edge on.</summary>
    uint Dark(Vector2 at, Span<Rect> holes)
    {
        var darkness = 1f;
        foreach (var hole in holes)
        {
            if (hole.Width <= 0 || hole.Height <= 0)
                continue;
            var inside = MathF.Min(MathF.Min(at.X - hole.MinX, hole.MaxX - at.X), MathF.Min(at.Y - hole.MinY, hole.MaxY - at.Y));
            // The clearer hole wins where two overlap. With an edge of 30, a point 15 inside has a
            // darkness of 0.5, one on the border or outside 1. The lower limit of 0.01 keeps the
            // divisor above zero.
            darkness = MathF.Min(darkness, 1 - Math.Clamp(inside / MathF.Max(Edge(hole), 0.01f), 0, 1));
        }
        // White with the darkness as alpha in the highest byte: 0.5 becomes 127.
        return 0x00ffffff | (uint)(darkness * 255) << 24;
    }
}
