using System.Numerics;

namespace Velmora.Engine.UI;

/// <summary>A letter: its width, and where its distance field lies on the sheet. Lengths are parts of an em.</summary>
/// <param name="Offset">From the start of the baseline to the upper left corner, y up.</param>
public sealed record Glyph(float Advance, Vector2 Offset, Vector2 Size, Vector2 UvMin, Vector2 UvMax)
{
    public bool IsVisible => Size.X > 0;
}

/// <summary>Letters as distance fields, sharp at every size.</summary>
/// <param name="Em">Pixels of the sheet for an em.</param>
/// <param name="Range">Pixels between the smallest and the largest value of the field.</param>
/// <param name="Edge">The field's value at the edge of a letter, 0 to 1.</param>
public sealed record Font(string Name, float Em, float Range, float Edge, float Ascent, float Descent, float CapitalHeight)
{
    static readonly Glyph Nothing = new(0.5f, default, default, default, default);
    readonly Dictionary<char, Glyph> glyphs = [];
    readonly Dictionary<(char, char), float> kerning = [];

    /// <summary>Where letters are looked for that this font lacks.</summary>
    public Font? Fallback { get; internal set; }

    /// <summary>The widest digit, for numbers that change in place.</summary>
    public float DigitAdvance { get; private set; }

    internal void Add(char letter, Glyph glyph)
    {
        glyphs[letter] = glyph;
        if (char.IsAsciiDigit(letter))
            DigitAdvance = MathF.Max(DigitAdvance, glyph.Advance);
    }

    internal void AddKerning(char left, char right, float amount) => kerning[(left, right)] = amount;

    public bool Has(char letter) => glyphs.ContainsKey(letter);

    /// <summary>The glyph with the font it was found in. A letter that no font has becomes an empty box.</summary>
    public (Font Font, Glyph Glyph) Find(char letter)
    {
        if (glyphs.TryGetValue(letter, out var glyph))
            return (this, glyph);
        if (Fallback != null)
            return Fallback.Find(letter);
        return (this, glyphs.GetValueOrDefault('□') ?? glyphs.GetValueOrDefault('?') ?? Nothing);
    }

    public float Kerning(char left, char right) => kerning.GetValueOrDefault((left, right));
}
