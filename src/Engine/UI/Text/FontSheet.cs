using System.Globalization;
using System.Numerics;
using System.Text.Json;

namespace Velmora.Engine.UI;

/// <summary>All fonts with the one picture that holds their letters.</summary>
public sealed class FontSheet
{
    readonly Dictionary<string, Font> fonts = [];

    /// <param name="folder">Holds letters.json and letters.png.</param>
    public FontSheet(string folder)
    {
        Picture = Picture.DecodeGrey(File.ReadAllBytes(Path.Combine(folder, "letters.png")));
        using var document = JsonDocument.Parse(File.ReadAllBytes(Path.Combine(folder, "letters.json")));
        foreach (var item in document.RootElement.GetProperty("fonts").EnumerateArray())
        {
            var font = Read(item);
            fonts.Add(font.Name, font);
        }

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
        var em = item.GetProperty("em").GetSingle();
        var (outside, inside) = (item.GetProperty("outside").GetSingle(), item.GetProperty("inside").GetSingle());
        var font = new Font(item.GetProperty("name").GetString()!, em, outside + inside, outside / (outside + inside),
            item.GetProperty("ascent").GetSingle(), item.GetProperty("descent").GetSingle(), item.GetProperty("capital").GetSingle());
        var sheet = new Vector2(Picture.Width, Picture.Height);
        foreach (var glyph in item.GetProperty("glyphs").EnumerateArray())
        {
            var letter = glyph[0].GetString()![0];
            var advance = glyph[1].GetSingle();
            if (glyph.GetArrayLength() < 8)
            {
                font.Add(letter, new(advance, default, default, default, default));
                continue;
            }
            var place = new Vector2(glyph[2].GetSingle(), glyph[3].GetSingle());
            var size = new Vector2(glyph[4].GetSingle(), glyph[5].GetSingle());
            var offset = new Vector2(glyph[6].GetSingle(), -glyph[7].GetSingle()) / em;
            font.Add(letter, new(advance, offset, size / em, place / sheet, (place + size) / sheet));
        }
        foreach (var pairs in item.GetProperty("kerning").EnumerateObject())
        {
            var amount = int.Parse(pairs.Name, CultureInfo.InvariantCulture) / 1000f;
            var letters = pairs.Value.GetString()!;
            for (var i = 0; i + 1 < letters.Length; i += 2)
                font.AddKerning(letters[i], letters[i + 1], amount);
        }
        return font;
    }
}
