namespace Velmora.Engine.UI;

/// <summary>How a text looks, by the names of the design.</summary>
/// <param name="Font">Name of a font on the font sheet.</param>
/// <param name="Size">Of an em, in canvas units.</param>
/// <param name="LineHeight">As a part of the size.</param>
/// <param name="Spacing">Between letters, as a part of the size.</param>
/// <param name="Capitals">Written in capital letters, whatever the text says.</param>
/// <param name="FixedDigits">All digits take the same room, so a running number does not tremble.</param>
public sealed record TextStyle(
    string Font, float Size, float LineHeight, float Spacing = 0, bool Capitals = false, bool FixedDigits = false, string Colour = "chrome100")
{
    public static IReadOnlyDictionary<string, TextStyle> All { get; } = new Dictionary<string, TextStyle>(StringComparer.OrdinalIgnoreCase)
    {
        ["countdown"] = new("countdown", 620, 0.82f, Capitals: true),
        ["hero"] = new("black-italic", 176, 0.82f, -0.01f, true),
        ["title"] = new("black-italic", 84, 0.86f, 0, true),
        ["h1"] = new("black-italic", 64, 0.9f, 0, true),
        ["h2"] = new("bold-italic", 50, 0.92f, 0.005f, true),
        ["h3"] = new("bold-italic", 40, 0.95f, 0.01f, true),
        ["label"] = new("bold", 34, 1, 0.035f, true),
        ["number"] = new("bold", 40, 1, 0.01f, FixedDigits: true),
        ["timer"] = new("bold", 36, 1, 0.02f, FixedDigits: true, Colour: "chrome200"),
        ["body"] = new("text", 28, 1.3f),
        ["small"] = new("text", 24, 1.25f, Colour: "chrome300"),
        ["key"] = new("text-bold", 22, 1),
        ["button"] = new("black-italic", 50, 1, 0.01f, true),
        ["tab"] = new("bold-italic", 40, 1, 0, true),
        ["tier"] = new("black-italic", 36, 1, 0, true, Colour: "white"),
        ["badge"] = new("text-bold", 26, 1, Colour: "white"),
        ["tip"] = new("text-bold", 26, 1.25f, Colour: "headlightInk"),
    };

    public static TextStyle Find(string name) =>
        All.TryGetValue(name, out var style)
            ? style
            : throw new FormatException($"There is no text style \"{name}\". The styles are {string.Join(", ", All.Keys)}.");
}
