/*
 * Loads a folder's fonts and their common picture, and hands fonts out by name. The constructor
 * decodes the picture, reads each font out of the JSON, checks that the fonts the text styles ask
 * for are there, and last links the fallbacks, which needs the full table. Styles, inline styles
 * and tags then reach their fonts through the indexer.
 */
using System.Globalization;
using System.Numerics;
using System.Text.Json;
using Velmora.Engine.Resources;

namespace Velmora.Engine.UI;

/// <summary>All fonts with the one picture that holds their letters.</summary>
public sealed class FontSheet
{
    readonly Dictionary<string, Font> fonts = [];

    /// <param name="folder">Holds letters.json and letters.png.</param>
    public FontSheet(string folder)
    {
        // Comes before the JSON, as Read divides by the picture's width and height to get texture
        // coordinates.
        Picture = ContentFile.Read(Path.Combine(folder, "letters.png"), Picture.DecodeGrey);
        ContentFile.ReadJson(Path.Combine(folder, "letters.json"), document =>
        {
            foreach (var item in document.Needed("fonts", "the file").EnumerateArray())
            {
                var font = Read(item);
                fonts[font.Name] = font;
            }
            // Stops the loading when a style names a font that the file lacks, rather than when a
            // text first uses that style.
            if (TextStyle.All.Values.FirstOrDefault(style => !fonts.ContainsKey(style.Font)) is { } homeless)
                throw new FormatException($"expected a font \"{homeless.Font}\".");
        });

        // The font of the sentences knows the most letters.
        foreach (var font in fonts.Values)
            if (font.Name != "text")
                font.Fallback = fonts[font.Name == "countdown" ? "black-italic" : "text"];
    }

    public Picture Picture { get; }
    public IReadOnlyCollection<Font> Fonts => fonts.Values;

    public Font this[string name] =>
        fonts.TryGetValue(name, out var font)
            ? font
            : throw new KeyNotFoundException($"There is no font \"{name}\". The fonts are {string.Join(", ", fonts.Keys)}.");

    Font Read(JsonElement item)
    {
        var name = item.Needed("name", "each font").GetString()!;
        JsonElement Part(string member) => item.Needed(member, $"the font \"{name}\"");

        var em = Part("em").GetSingle();
        var (outside, inside) = (Part("outside").GetSingle(), Part("inside").GetSingle());
        // Distances become the field's span and the edge's place in it: outside 6 and inside 2
        // give a range of 8 and an edge of 0.75.
        var font = new Font(name, em, outside + inside, outside / (outside + inside),
            Part("ascent").GetSingle(), Part("descent").GetSingle(), Part("capital").GetSingle());
        var sheet = new Vector2(Picture.Width, Picture.Height);
        foreach (var glyph in Part("glyphs").EnumerateArray())
        {
            var letter = glyph[0].GetString()![0];
            var advance = glyph[1].GetSingle();
            // A short entry has only letter and advance, as a space would: its size of zero makes
            // IsVisible false, but it still takes up room.
            if (glyph.GetArrayLength() < 8)
            {
                font.Add(letter, new(advance, default, default, default, default));
                continue;
            }
            var place = new Vector2(glyph[2].GetSingle(), glyph[3].GetSingle());
            var size = new Vector2(glyph[4].GetSingle(), glyph[5].GetSingle());
            // Turned round because Glyph counts y upwards, then brought from pixels to ems: at 64
            // pixels an em, -48 becomes 0.75. The advance is not divided.
            var offset = new Vector2(glyph[6].GetSingle(), -glyph[7].GetSingle()) / em;
            font.Add(letter, new(advance, offset, size / em, place / sheet, (place + size) / sheet));
        }
        foreach (var pairs in Part("kerning").EnumerateObject())
        {
            // The member's name is the amount in thousandths of an em, its value the pairs in a
            // row: "-50" with "AVTo" moves V after A and o after T by -0.05. An odd last letter is
            // passed over.
            var amount = int.Parse(pairs.Name, CultureInfo.InvariantCulture) / 1000f;
            var letters = pairs.Value.GetString()!;
            for (var i = 0; i + 1 < letters.Length; i += 2)
                font.AddKerning(letters[i], letters[i + 1], amount);
        }
        return font;
    }
}
