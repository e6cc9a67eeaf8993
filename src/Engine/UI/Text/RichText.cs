/*
 * Turns a text with tags into a flat list of letters, each carrying the font, size, colour, alpha
 * and link in force where it stands. Read walks the text once; TryTag changes the current look or
 * adds a sprite, and Add stamps that look on each letter. Opening a tag keeps the look before it
 * on a stack, from which TryClose takes it back. Each Read empties the lists and begins anew, so
 * letters and link numbers hold only until the next one.
 */
using System.Globalization;
using Velmora.Engine.Maths;

namespace Velmora.Engine.UI;

/// <summary>
/// Reads the tags b, size, color, alpha, style, sprite and link; lt is the sign that begins them. A closing tag without its beginning does nothing, and what is no
/// known tag stays as text.
/// </summary>
sealed class RichText
{
    enum Tag { None, Bold, Size, Colour, Alpha, Style, Link, Sprite }

    /// <summary>
    /// Being a struct, it is copied whole when put on the stack, so later changes to the current
    /// look leave the kept one alone.
    /// </summary>
    struct Look
    {
        public Tag OpenedBy;
        public Font Font;
        public float Size;
        public Colour? Colour;
        public float Alpha;
        public int Link;
    }

    readonly List<Look> open = [];
    TextStyle style = null!;
    FontSheet fonts = null!;
    Look look;

    public List<Letter> Letters { get; } = [];
    public List<string> Links { get; } = [];

    public void Read(string text, TextStyle textStyle, FontSheet fontSheet, bool isPlain)
    {
        (style, fonts) = (textStyle, fontSheet);
        Letters.Clear();
        Links.Clear();
        open.Clear();
        // Size is a factor to the text's own size, and a link of -1 means none, as 0 is the first
        // entry of Links.
        look = new() { Font = fonts[style.Font], Size = 1, Alpha = 1, Link = -1 };
        for (var i = 0; i < text.Length; i++)
        {
            var letter = text[i];
            // An understood tag is skipped up to its closing sign. Otherwise the sign falls
            // through to the branches below and is added as a letter, and what follows it is read
            // as usual.
            if (letter == '<' && !isPlain && text.IndexOf('>', i) is > 0 and var end && TryTag(text.AsSpan(i + 1, end - i - 1)))
                i = end;
            else if (letter == 'ß' && style.Capitals)
            {
                // ToUpperInvariant leaves this letter as it is, so its capital form is written out
                // as two letters.
                Add('S');
                Add('S');
            }
            else if (letter != '\r')
                Add(style.Capitals ? char.ToUpperInvariant(letter) : letter);
        }
    }

    void Add(char character)
    {
        // The font may be a fallback of the look's own. Kerning is known only within one font, so
        // there is none across two fonts or after a sprite.
        var (font, glyph) = character == '\n' ? (look.Font, null) : look.Font.Find(character);
        var kerning = 0f;
        if (Letters.Count > 0 && Letters[^1] is { Sprite: null } before && before.Font == font)
            kerning = font.Kerning(before.Character, character);
        Letters.Add(new()
        {
            Character = character,
            Font = font,
            Glyph = glyph,
            Size = look.Size,
            Kerning = kerning,
            Colour = look.Colour,
            Alpha = look.Alpha,
            Link = look.Link,
        });
    }

    static Tag Named(ReadOnlySpan<char> name) => name switch
    {
        "b" => Tag.Bold,
        "size" => Tag.Size,
        "color" => Tag.Colour,
        "alpha" => Tag.Alpha,
        "style" => Tag.Style,
        "link" => Tag.Link,
        "sprite" => Tag.Sprite,
        _ => Tag.None,
    };

    bool TryTag(ReadOnlySpan<char> text)
    {
        if (text.Length == 0)
            return false;
        if (text is "lt")
        {
            // Added directly, so it cannot begin a tag: <lt>b> shows as <b>.
            Add('<');
            return true;
        }
        if (text[0] == '/')
            return TryClose(Named(text[1..]));
        // The name ends at the first equals sign or space, and the rest is the value without outer
        // quotes: color="cash" gives color and cash.
        var split = text.IndexOfAny('=', ' ');
        var tag = Named(split < 0 ? text : text[..split]);
        var value = split < 0 ? default : text[(split + 1)..].Trim().Trim('"');
        // Taken before the tag acts, as this is what its closing tag must bring back.
        var before = look;
        var isUnderstood = tag switch
        {
            Tag.Bold => TryBold(),
            Tag.Size => TrySize(value),
            Tag.Colour => TryColour(value),
            Tag.Alpha => TryAlpha(value),
            Tag.Style => TryStyle(value),
            Tag.Link => TryLink(value),
            Tag.Sprite => TrySprite(value),
            _ => false,
        };
        // A sprite is one letter and encloses nothing, so it is not put on the stack.
        if (!isUnderstood || tag == Tag.Sprite)
            return isUnderstood;
        open.Add(before);
        look.OpenedBy = tag;
        return true;
    }

    /// <summary>Takes back what the last tag of that kind changed, and what was opened inside it.</summary>
    bool TryClose(Tag tag)
    {
        if (tag is Tag.None or Tag.Sprite)
            return false;
        // The tag that opened a look is noted in the look itself, while open[i] holds the one
        // before it. With b, then size open, closing b first meets Size, steps down to Bold,
        // restores open[0] and drops both entries. Without a match nothing changes, but the tag
        // still counts as understood and is not shown.
        var current = look.OpenedBy;
        for (var i = open.Count - 1; i >= 0; current = open[i--].OpenedBy)
            if (current == tag)
            {
                look = open[i];
                open.RemoveRange(i, open.Count - i);
                break;
            }
        return true;
    }

    bool TryBold()
    {
        // Only the font "text" has a bold partner here. In other fonts the look stays the same,
        // yet the tag is opened so that its end finds it.
        if (look.Font.Name == "text")
            look.Font = fonts["text-bold"];
        return true;
    }

    /// <summary>"120%", "1.2em", "+10", "-10" or units.</summary>
    bool TrySize(ReadOnlySpan<char> value)
    {
        var (isPercent, isEm) = (value.EndsWith("%"), value.EndsWith("em"));
        var isChange = value.Length > 0 && value[0] is '+' or '-';
        var number = isPercent ? value[..^1] : isEm ? value[..^2] : value;
        if (!float.TryParse(number, NumberStyles.Float, CultureInfo.InvariantCulture, out var amount))
            return false;
        // Ends as a factor to the style's size. With a style of 40, "120%" and "1.2em" give 1.2,
        // "+10" gives 50 / 40 = 1.25 and "30" gives 0.75. It replaces the factor in force, so
        // nested sizes do not multiply.
        var factor = isPercent ? amount / 100 : isEm ? amount : (isChange ? style.Size + amount : amount) / style.Size;
        if (factor <= 0)
            return false;
        look.Size = factor;
        return true;
    }

    bool TryColour(ReadOnlySpan<char> value)
    {
        if (!Colour.TryParse(value, out var colour))
            return false;
        look.Colour = colour;
        return true;
    }

    /// <summary>Two hexadecimal digits: #80 is half.</summary>
    bool TryAlpha(ReadOnlySpan<char> value)
    {
        if (value.Length != 3 || value[0] != '#' ||
            !byte.TryParse(value[1..], NumberStyles.AllowHexSpecifier, CultureInfo.InvariantCulture, out var alpha))
            return false;
        // Two digits reach from 0 to 255, so #80 is 128 / 255, about 0.5.
        look.Alpha = alpha / 255f;
        return true;
    }

    bool TryStyle(ReadOnlySpan<char> name)
    {
        // Looks the name up without making a string of it, in the table's own way, which ignores
        // case.
        if (!InlineStyle.All.GetAlternateLookup<ReadOnlySpan<char>>().TryGetValue(name, out var inline))
            return false;
        if (inline.Colour != null)
            look.Colour = Colour.Parse(inline.Colour);
        if (inline.Font != null)
            look.Font = fonts[inline.Font];
        // Multiplies, unlike the size tag: a factor of 0.5 inside 1.2 gives 0.6.
        look.Size *= inline.Size;
        // Comes last so that the sprite and the no-break space after it wear the style's colour,
        // font and size. If the sprite is not found, the rest of the style still holds.
        if (inline.Sprite != null && TrySprite(inline.Sprite))
            Add('\u00A0');
        return true;
    }

    bool TryLink(ReadOnlySpan<char> value)
    {
        // The number is the place that the next line fills. Closing the tag leaves the entry in
        // Links, as the letters already read point to it.
        look.Link = Links.Count;
        Links.Add(value.ToString());
        return true;
    }

    /// <summary>Written as &lt;sprite=cash&gt; or &lt;sprite name="cash"&gt;. A name without a folder is looked for among the icons too.</summary>
    bool TrySprite(ReadOnlySpan<char> value)
    {
        // From the form with a name, TryTag hands over name="cash with the last quote already
        // gone; this cuts the front and the other quote.
        if (value.IndexOf("name=") is >= 0 and var at)
            value = value[(at + 5)..].Trim('"');
        if (Platform.Ui.FindSprite(value.ToString()) is not { } sprite)
            return false;
        Letters.Add(new()
        {
            Character = '\uFFFC',
            Font = look.Font,
            Sprite = sprite,
            Size = look.Size,
            Colour = look.Colour,
            Alpha = look.Alpha,
            Link = look.Link,
        });
        return true;
    }
}
