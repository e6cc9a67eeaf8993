using System.Numerics;
using System.Runtime.InteropServices;
using Velmora.Engine.Maths;

namespace Velmora.Engine.UI;

/// <summary>Written text. Its base, <see cref="TextGraphic"/>, holds all there is to it.</summary>
public sealed class Text : TextGraphic;

/// <summary>
/// Letters from distance fields with wrapping, tags (see <see cref="RichText"/>), outline, glow and shadow. The letters are placed
/// anew only after a change of text, style or size.
/// </summary>
public abstract class TextGraphic : Graphic, ILayoutElement
{
    readonly RichText rich = new();
    readonly TextLayout layout = new();
    readonly List<TextEffect> effects = [];
    readonly List<(ITexture Texture, UiMesh Mesh)> sprites = [];
    string text = "";
    string styleName = "body";
    TextStyle style = TextStyle.Find("body");
    Colour? ownColour;
    Colour[] gradient = [];
    float size, minSize, lineHeight, naturalWidth = -1, naturalHeight;
    Align align, verticalAlign = Align.Centre;
    bool wraps = true, isPlain, isRead, hasShadow;
    int visibleLetters = int.MaxValue;

    // What the letters were last placed for.
    float laidWidth = float.NaN, laidSize;

    public string Text
    {
        get => text;
        set
        {
            value ??= "";
            if (text == value)
                return;
            text = value;
            MarkTextChanged();
        }
    }

    /// <summary>Writes a text of the localization table, and again when the language changes.</summary>
    public string Term
    {
        get => Object.Get<Localized>()?.Term ?? "";
        set => Object.GetOrAdd<Localized>().Term = value;
    }

    /// <summary>A name of the design, such as title, h2, body.</summary>
    public string Style
    {
        get => styleName;
        set
        {
            style = TextStyle.Find(value);
            styleName = value;
            MarkTextChanged();
        }
    }

    /// <summary>Of an em; the style's own when it is 0.</summary>
    public float Size { get => size > 0 ? size : style.Size; set => Set(ref size, value); }

    /// <summary>When set, a text that does not fit is written smaller, down to this size.</summary>
    public float MinSize { get => minSize; set => Set(ref minSize, value); }

    /// <summary>As a part of the size; the style's own when it is 0.</summary>
    public float LineHeight { get => lineHeight > 0 ? lineHeight : style.LineHeight; set => Set(ref lineHeight, value); }

    /// <summary>Where the lines stand across: start is left.</summary>
    public Align Align { get => align; set => Set(ref align, value); }

    /// <summary>Where the lines stand in a higher rectangle: start is above.</summary>
    public Align VerticalAlign { get => verticalAlign; set => Set(ref verticalAlign, value); }

    /// <summary>Continues in a new line where the rectangle ends.</summary>
    public bool Wraps { get => wraps; set => Set(ref wraps, value); }

    /// <summary>Shows tags as they are written: for what players typed.</summary>
    public bool IsPlain
    {
        get => isPlain;
        set
        {
            isPlain = value;
            MarkTextChanged();
        }
    }

    /// <summary>How many letters are shown, for a text that is typed out.</summary>
    public int VisibleLetters
    {
        get => visibleLetters;
        set
        {
            if (visibleLetters == value)
                return;
            visibleLetters = value;
            MarkMeshChanged();
        }
    }

    /// <summary>Letters without tags; a sprite counts as one.</summary>
    public int LetterCount
    {
        get
        {
            Read();
            return rich.Letters.Count;
        }
    }

    /// <summary>The style's colour until one is set.</summary>
    public override Colour Colour
    {
        get => ownColour ?? (Colour.TryParse(style.Colour, out var colour) ? colour : Colour.White);
        set
        {
            if (ownColour == value)
                return;
            ownColour = value;
            MarkMeshChanged();
        }
    }

    /// <summary>Colours from the top of the capital letters to the baseline.</summary>
    public IReadOnlyList<Colour> Gradient
    {
        get => gradient;
        set
        {
            gradient = [.. value];
            MarkMeshChanged();
        }
    }

    /// <summary>Drawn below the letters, the first one lowest.</summary>
    public IReadOnlyList<TextEffect> Effects
    {
        get => effects;
        set
        {
            effects.Clear();
            effects.AddRange(value);
            MarkMeshChanged();
        }
    }

    /// <summary>The soft dark edge that texts on a picture need.</summary>
    public bool Shadow { get => hasShadow; set => Set(ref hasShadow, value); }

    /// <summary>Colour of a light around the letters.</summary>
    public Colour Glow { get => default; set => Effects = [TextEffect.Glow(value, Size * 0.2f)]; }

    /// <summary>Sets the effects to a rim of this colour, for a text on a moving picture.</summary>
    public Colour Outline { get => default; set => Effects = [TextEffect.Shadow, TextEffect.Outline(value, Size * 0.05f)]; }

    public override ITexture Texture => Platform.Ui.Fonts.Picture;
    public override UiShading Shading => UiShading.Letters;

    // The colours are in the quads, as tags may change them.
    protected internal override Colour Tint => Colour.White;

    internal override IReadOnlyList<(ITexture Texture, UiMesh Mesh)> Extras => sprites;

    int ILayoutElement.LayoutPriority => 0;
    float ILayoutElement.MinSize(int axis) => -1;
    float ILayoutElement.PreferredSize(int axis) => axis == 0 ? naturalWidth : naturalHeight;
    float ILayoutElement.FlexibleSize(int axis) => -1;

    void ILayoutElement.CalculateLayoutInput(int axis)
    {
        if (axis == 1)
        {
            Place();
            naturalHeight = layout.Height;
        }
        else if (naturalWidth < 0)
        {
            Read();
            layout.Run(rich.Letters, style, Size, LineHeight, float.MaxValue);
            (naturalWidth, laidWidth) = (layout.Width, float.NaN);
        }
    }

    /// <summary>The size the text takes when it may be so wide.</summary>
    public Vector2 Measure(float room = float.MaxValue)
    {
        Read();
        layout.Run(rich.Letters, style, Size, LineHeight, room);
        laidWidth = float.NaN;
        return new(layout.Width, layout.Height);
    }

    /// <summary>The text reaches over its rectangle, even at its smallest size.</summary>
    public bool Overflows
    {
        get
        {
            Place();
            var room = RectTransform.Size;
            return layout.Width > room.X + 1 || RectTransform.GivenSize(1) >= 0 && layout.Height > room.Y + 1;
        }
    }

    /// <summary>What the link below a point of the world says, or null.</summary>
    public string? FindLink(Vector3 worldPoint)
    {
        Place();
        var local = RectTransform.ToLocal(worldPoint);
        foreach (var line in layout.Lines)
            for (var i = line.First; i < line.End; i++)
            {
                var letter = rich.Letters[i];
                var corner = Corner(line);
                var em = laidSize * letter.Size;
                if (letter.Link >= 0 && local.X >= corner.X + letter.X && local.X <= corner.X + letter.X + letter.Advance
                    && MathF.Abs(corner.Y - letter.Baseline + em * 0.35f - local.Y) < em * 0.6f)
                    return rich.Links[letter.Link];
            }
        return null;
    }

    /// <summary>Where a letter begins, in the own space, on the baseline; the place after the last one too.</summary>
    internal Vector2 LetterPlace(int index)
    {
        Place();
        var letters = rich.Letters;
        for (var i = 0; i < layout.Lines.Count; i++)
        {
            var line = layout.Lines[i];
            if (index > line.End && i < layout.Lines.Count - 1)
                continue;
            var corner = Corner(line);
            if (letters.Count == 0 || index >= line.End && line.End == line.First)
                return corner - new Vector2(0, (LineHeight + Platform.Ui.Fonts[style.Font].Ascent - Platform.Ui.Fonts[style.Font].Descent) * laidSize / 2);
            var at = letters[Math.Min(index, line.End - 1)];
            return corner + new Vector2(at.X + (index >= line.End ? at.Advance : 0), -at.Baseline);
        }
        return default;
    }

    void Set<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value))
            return;
        field = value;
        MarkTextChanged();
    }

    void MarkTextChanged()
    {
        (isRead, naturalWidth, laidWidth) = (false, -1, float.NaN);
        if (Object == null)
            return;
        MarkMeshChanged();
        LayoutQueue.Mark(Transform);
    }

    void Read()
    {
        if (isRead)
            return;
        isRead = true;
        rich.Read(text, style, Platform.Ui.Fonts, isPlain);
    }

    /// <summary>Places the letters for the present size of the rectangle.</summary>
    void Place()
    {
        Read();
        var room = RectTransform.Size;
        if (laidWidth == room.X && (minSize <= 0 || !float.IsNaN(laidWidth)))
            return;
        laidWidth = room.X;
        laidSize = Size;
        layout.Run(rich.Letters, style, laidSize, LineHeight, wraps ? room.X : float.MaxValue);

        // Each step is small enough not to be seen as a jump between two languages.
        while (minSize > 0 && laidSize > minSize && !Fits(room))
        {
            laidSize = MathF.Max(minSize, laidSize * 0.96f);
            layout.Run(rich.Letters, style, laidSize, LineHeight, wraps ? room.X : float.MaxValue);
        }
    }

    bool Fits(Vector2 room) => !layout.CutsWord
        && layout.Width <= room.X + 0.1f && (!wraps || RectTransform.GivenSize(1) < 0 || layout.Height <= room.Y + 0.1f);

    /// <summary>Upper left corner of a line's block in the own space.</summary>
    Vector2 Corner(in TextLayout.Line line)
    {
        static float Part(Align align) => align switch { Align.Centre => 0.5f, Align.End => 1, _ => 0 };
        var rect = RectTransform.Rect;
        return new(rect.MinX + (rect.Width - line.Width) * Part(align), rect.MaxY - (rect.Height - layout.Height) * Part(verticalAlign));
    }

    protected override void BuildMesh(UiMesh mesh)
    {
        Place();
        foreach (var (_, extra) in sprites)
            extra.Clear();
        if (hasShadow)
            AddLetters(mesh, TextEffect.Shadow);
        foreach (var effect in effects)
            AddLetters(mesh, effect);
        AddLetters(mesh, null);
    }

    void AddLetters(UiMesh mesh, TextEffect? effect)
    {
        var letters = CollectionsMarshal.AsSpan(rich.Letters);
        var own = Colour;
        foreach (var line in layout.Lines)
        {
            var corner = Corner(line);
            for (var i = line.First; i < Math.Min(line.End, visibleLetters); i++)
            {
                ref readonly var letter = ref letters[i];
                var colour = letter.Colour ?? own;
                var start = corner + new Vector2(letter.X, -letter.Baseline);
                if (letter.Sprite != null)
                {
                    if (effect == null)
                        AddSprite(letter, start, colour.WithAlpha(own.A * letter.Alpha));
                }
                else if (letter.Glyph is { IsVisible: true } glyph)
                    AddLetter(mesh, letter, glyph, start, colour.WithAlpha(colour.A * letter.Alpha), effect);
            }
        }
    }

    void AddLetter(UiMesh mesh, in Letter letter, Glyph glyph, Vector2 start, Colour colour, TextEffect? effect)
    {
        var font = letter.Font;
        var em = laidSize * letter.Size;

        // Digits of the same width stand in the middle of their room.
        start.X += (letter.Advance - glyph.Advance * em) / 2;
        var upper = start + glyph.Offset * em;
        var size = glyph.Size * em;
        var (edge, softness) = (font.Edge, 0f);
        if (effect is { } below)
        {
            // Units to steps of the field.
            var step = font.Em / em / font.Range;
            softness = below.Softness * step;
            edge = MathF.Max(softness / 2 + 0.004f, font.Edge - below.Width * step + softness / 2);
            upper.Y -= below.Down;
            colour = below.Colour.WithAlpha(below.Colour.A * colour.A);
        }
        else if (gradient.Length > 1)
        {
            AddGradient(mesh, font, glyph, upper, size, start.Y, em, colour.A);
            return;
        }
        AddQuad(mesh, font, upper - new Vector2(0, size.Y), upper + new Vector2(size.X, 0), glyph.UvMin, glyph.UvMax, edge, softness,
            colour.ToRgba(), colour.ToRgba());
    }

    static void AddQuad(
        UiMesh mesh, Font font, Vector2 min, Vector2 max, Vector2 uvMin, Vector2 uvMax, float edge, float softness, uint above, uint below)
    {
        var quad = mesh.AddQuad();
        quad[0] = new() { Position = min, Uv = new(uvMin.X, uvMax.Y), Colour = below };
        quad[1] = new() { Position = new(min.X, max.Y), Uv = uvMin, Colour = above };
        quad[2] = new() { Position = max, Uv = new(uvMax.X, uvMin.Y), Colour = above };
        quad[3] = new() { Position = new(max.X, min.Y), Uv = uvMax, Colour = below };
        foreach (ref var corner in quad)
            (corner.Edge, corner.Softness, corner.Range) = (edge, softness, font.Range);
    }

    /// <summary>A letter in stripes, one for each pair of colours and the rest above and below.</summary>
    void AddGradient(UiMesh mesh, Font font, Glyph glyph, Vector2 upper, Vector2 size, float baseline, float em, float alpha)
    {
        var top = baseline + font.CapitalHeight * em;
        var from = upper.Y;
        for (var i = 0; i <= gradient.Length && from > upper.Y - size.Y; i++)
        {
            var to = i == gradient.Length ? upper.Y - size.Y : top - (top - baseline) * i / (gradient.Length - 1);
            to = Math.Clamp(to, upper.Y - size.Y, from);
            if (to >= from)
                continue;
            float V(float y) => glyph.UvMin.Y + (glyph.UvMax.Y - glyph.UvMin.Y) * (upper.Y - y) / size.Y;
            var above = gradient[Math.Max(0, i - 1)].WithAlpha(alpha).ToRgba();
            var below = gradient[Math.Min(i, gradient.Length - 1)].WithAlpha(alpha).ToRgba();
            AddQuad(mesh, font, new(upper.X, to), new(upper.X + size.X, from), new(glyph.UvMin.X, V(from)), new(glyph.UvMax.X, V(to)),
                font.Edge, 0, above, below);
            from = to;
        }
    }

    void AddSprite(in Letter letter, Vector2 start, Colour colour)
    {
        var sprite = letter.Sprite!;
        var mesh = sprites.Find(s => s.Texture == sprite.Texture).Mesh;
        if (mesh == null)
            sprites.Add((sprite.Texture, mesh = new()));
        var high = TextLayout.SpriteHeight * laidSize * letter.Size;
        var low = start + new Vector2(0, (letter.Font.CapitalHeight * laidSize * letter.Size - high) / 2);
        mesh.AddQuad(low, low + new Vector2(letter.Advance, high), sprite.UvMin, sprite.UvMax, colour.ToRgba());
    }
}
