/*
 * Holds a colour as four floats and converts it to and from HSV, packed 32-bit numbers and text.
 * Text goes through TryParse, which tries the names, then rgb(), then hex digits; Parse calls it
 * and throws where it returns false. Two byte orders meet here: ToRgba and FromRgba keep red in
 * the lowest byte, while hex text begins with red. Building a colour limits nothing, so parts may
 * leave the range 0 to 1 until ToRgba clamps them.
 */
using System.Globalization;
using System.Numerics;

namespace Velmora.Engine.Maths;

/// <summary>A colour with its opacity, each part from 0 to 1.</summary>
public readonly record struct Colour(float R, float G, float B, float A = 1)
{
    /// <summary>
    /// Static initialisers run from top to bottom, so these three must stay above Names, which
    /// copies them; below it, "white" would be stored as all zeros.
    /// </summary>
    public static readonly Colour White = new(1, 1, 1);
    public static readonly Colour Black = new(0, 0, 0);
    public static readonly Colour Clear = new(0, 0, 0, 0);

    /// <summary>Colours of the design by name. Texts may use them in place of numbers.</summary>
    public static Dictionary<string, Colour> Names { get; } = new(StringComparer.OrdinalIgnoreCase)
    {
        ["white"] = White,
        ["black"] = Black,
        ["clear"] = Clear,
        ["red"] = new(1, 0, 0),
        ["green"] = new(0, 1, 0),
        ["blue"] = new(0, 0, 1),
        ["yellow"] = new(1, 1, 0),
        ["orange"] = new(1, 0.5f, 0),
    };

    public Colour WithAlpha(float alpha) => this with { A = alpha };

    public static Colour operator *(Colour a, Colour b) => new(a.R * b.R, a.G * b.G, a.B * b.B, a.A * b.A);
    /// <summary>
    /// Changes brightness only: the opacity stays, unlike in the product of two colours.
    /// </summary>
    public static Colour operator *(Colour a, float factor) => new(a.R * factor, a.G * factor, a.B * factor, a.A);

    public static Colour Lerp(Colour a, Colour b, float t)
    {
        // A t outside 0 to 1 stops at the nearer end. Opacity is blended like the other parts, so
        // halfway from White to Clear is a half transparent grey.
        t = Math.Clamp(t, 0, 1);
        return new(a.R + (b.R - a.R) * t, a.G + (b.G - a.G) * t, a.B + (b.B - a.B) * t, a.A + (b.A - a.A) * t);
    }

    /// <summary>Hue, saturation and value, each 0 to 1.</summary>
    public static Colour FromHsv(float hue, float saturation, float value)
    {
        // One channel, falling from value by up to value * saturation. For hue 0, n = 5 gives k =
        // 5 and no fall, while 3 and 1 give the full fall: pure red.
        float Part(float n)
        {
            var k = (n + hue * 6) % 6;
            return value - value * saturation * Math.Clamp(MathF.Min(k, 4 - k), 0, 1);
        }
        return new(Part(5), Part(3), Part(1));
    }

    public Vector3 ToHsv()
    {
        var max = MathF.Max(R, MathF.Max(G, B));
        var range = max - MathF.Min(R, MathF.Min(G, B));
        // Greys have no hue, and the divisions by range below would fail.
        if (range <= 0)
            return new(0, 0, max);
        // Counted in sixths of the circle: red at 0, green at 2, blue at 4. Reds that lean to blue
        // come out negative and get 6 added: (1, 0, 0.5) gives -0.5, then 5.5 / 6.
        var hue = max == R ? (G - B) / range : max == G ? 2 + (B - R) / range : 4 + (R - G) / range;
        return new((hue < 0 ? hue + 6 : hue) / 6, range / max, max);
    }

    /// <summary>Eight bits a part, red in the lowest byte.</summary>
    public uint ToRgba()
    {
        // Adding a half makes the cast round instead of cut: 0.5 becomes 128.
        static uint Byte(float part) => (uint)(Math.Clamp(part, 0, 1) * 255 + 0.5f);
        return Byte(R) | Byte(G) << 8 | Byte(B) << 16 | Byte(A) << 24;
    }

    public static Colour FromRgba(uint rgba) =>
        new((rgba & 255) / 255f, (rgba >> 8 & 255) / 255f, (rgba >> 16 & 255) / 255f, (rgba >> 24) / 255f);

    /// <summary>Reads a name of the design, #RGB, #RGBA, #RRGGBB, #RRGGBBAA and rgb(r,g,b) with parts up to 255.</summary>
    public static bool TryParse(ReadOnlySpan<char> text, out Colour colour)
    {
        text = text.Trim();
        if (Names.GetAlternateLookup<ReadOnlySpan<char>>().TryGetValue(text, out colour))
            return true;
        // From here on a failure leaves White in the out parameter.
        colour = White;
        if (text.StartsWith("rgb(") && text.EndsWith(")"))
        {
            // The fourth slot exposes a surplus part: with three, Split would leave the rest in
            // the last one and still return 3.
            Span<Range> parts = stackalloc Range[4];
            var inner = text[4..^1];
            if (inner.Split(parts, ',') != 3)
                return false;
            Span<float> values = stackalloc float[3];
            for (var i = 0; i < 3; i++)
                if (!float.TryParse(inner[parts[i]], NumberStyles.Float, CultureInfo.InvariantCulture, out values[i]))
                    return false;
            colour = new(values[0] / 255, values[1] / 255, values[2] / 255);
            return true;
        }
        if (text.Length is not (4 or 5 or 7 or 9) || text[0] != '#' ||
            !uint.TryParse(text[1..], NumberStyles.AllowHexSpecifier, CultureInfo.InvariantCulture, out var bits))
            return false;
        if (text.Length < 6)
        {
            var full = 0u;
            // Doubles each digit, as 15 * 17 = 255: #F80 becomes FF8800.
            for (var shift = (text.Length - 2) * 4; shift >= 0; shift -= 4)
                full = full << 8 | (bits >> shift & 15) * 17;
            bits = full;
        }
        // Without opacity digits the colour is opaque; the appended byte also moves red to the
        // top, where the last step expects it.
        if (text.Length is 4 or 7)
            bits = bits << 8 | 255;
        colour = new((bits >> 24) / 255f, (bits >> 16 & 255) / 255f, (bits >> 8 & 255) / 255f, (bits & 255) / 255f);
        return true;
    }

    public static Colour Parse(string text) =>
        TryParse(text, out var colour) ? colour : throw new FormatException($"\"{text}\" is no colour. Write #FFF1CC, or a name of the design such as headlight.");

    public override string ToString()
    {
        // Red is lowest in the number but first in the text, so orange gives #FF8000FF, which
        // TryParse reads back.
        var bits = ToRgba();
        return $"#{bits & 255:X2}{bits >> 8 & 255:X2}{bits >> 16 & 255:X2}{bits >> 24:X2}";
    }
}
