using System.Runtime.InteropServices;

namespace Velmora.Engine.UI;

/// <summary>Puts letters into lines. Lengths are canvas units, y runs down from the upper edge of the first line.</summary>
sealed class TextLayout
{
    public struct Line
    {
        public int First, End;
        public float Width;
    }

    // A rectangle made to measure must not wrap because of the last digit of a sum.
    const float Tolerance = 0.02f;

    readonly List<Line> lines = [];

    public List<Line> Lines => lines;
    public float Width { get; private set; }
    public float Height { get; private set; }

    /// <summary>A word is wider than the line, so it goes on in the next one.</summary>
    public bool CutsWord { get; private set; }

    public void Run(List<Letter> source, TextStyle style, float size, float lineHeight, float room)
    {
        lines.Clear();
        Width = Height = 0;
        CutsWord = false;
        var letters = CollectionsMarshal.AsSpan(source);
        var start = 0;
        while (start <= letters.Length)
        {
            var (end, next, width) = Break(letters, start, style, size, room + Tolerance);
            lines.Add(new() { First = start, End = end, Width = width });
            Width = MathF.Max(Width, width);
            Height += PlaceUpright(letters[start..end], style, size, lineHeight);
            if (next < 0)
                break;
            CutsWord |= next == end && letters[end - 1].Character is not ('-' or '–' or '/');
            start = next;
        }
    }

    /// <summary>Finds the end of a line and gives its letters their places across.</summary>
    /// <returns>End of what is shown, start of the next line or -1, and the width without the spaces at the end.</returns>
    static (int End, int Next, float Width) Break(Span<Letter> letters, int start, TextStyle style, float size, float room)
    {
        var (x, width) = (0f, 0f);
        var (lastEnd, lastNext, lastWidth) = (-1, -1, 0f);
        for (var i = start; i < letters.Length; i++)
        {
            ref var letter = ref letters[i];
            if (letter.Character == '\n')
                return (i, i + 1, width);
            var em = size * letter.Size;
            if (i > start)
                x += letter.Kerning * em;
            letter.X = x;
            letter.Advance = Advance(letter, style) * em;
            if (letter.Character == ' ')
                (lastEnd, lastNext, lastWidth) = (i, i + 1, width);
            else
            {
                if (x + letter.Advance > room && i > start)
                    return lastEnd > start ? (lastEnd, lastNext, lastWidth) : (i, i, width);
                width = x + letter.Advance;
                if (letter.Character is '-' or '–' or '/' && i + 1 < letters.Length && i > start)
                    (lastEnd, lastNext, lastWidth) = (i + 1, i + 1, width);
            }
            x += letter.Advance + style.Spacing * em;
        }
        return (letters.Length, -1, width);
    }

    static float Advance(in Letter letter, TextStyle style)
    {
        if (letter.Sprite is { } sprite)
            return sprite.Size.X / sprite.Size.Y * SpriteHeight;
        return style.FixedDigits && char.IsAsciiDigit(letter.Character) ? letter.Font.DigitAdvance : letter.Glyph?.Advance ?? 0;
    }

    /// <summary>Of an em: a little more than the capital letters.</summary>
    public const float SpriteHeight = 0.86f;

    float PlaceUpright(Span<Letter> line, TextStyle style, float size, float lineHeight)
    {
        var largest = 0f;
        foreach (ref var letter in line)
            largest = MathF.Max(largest, letter.Size);
        var em = size * (largest == 0 ? 1 : largest);
        var font = Platform.Ui.Fonts[style.Font];
        var baseline = Height + (lineHeight + font.Ascent - font.Descent) * em / 2;
        foreach (ref var letter in line)
            letter.Baseline = baseline;
        return lineHeight * em;
    }
}
