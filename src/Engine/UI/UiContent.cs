using System.Text.Json;
using Velmora.Engine.Maths;

namespace Velmora.Engine.UI;

/// <summary>Fonts, sprites and design of the interface, read once and kept for the life of the program.</summary>
public sealed class UiContent
{
    static readonly Lazy<UiContent> LoadedOnce = new(static () => new(Velmora.Utils.ContentFolder.Path));

    /// <summary>The content of this program; all its hosts share it.</summary>
    public static UiContent Shared => LoadedOnce.Value;

    /// <param name="folder">The content folder, with fonts, sprites and ui below it.</param>
    public UiContent(string folder)
    {
        Fonts = new(Path.Combine(folder, "fonts"));
        Sprites = new(Path.Combine(folder, "sprites"), Atlas);
    }

    /// <summary>The page that all small pictures share.</summary>
    public SpriteAtlas Atlas { get; } = new();
    public FontSheet Fonts { get; }
    public SpriteLibrary Sprites { get; }

    /// <summary>Teaches all texts and templates the colours of the design. It is quick and has to come first.</summary>
    internal static void ReadColours()
    {
        var file = Path.Combine(Velmora.Utils.ContentFolder.Path, "ui", "tokens.json");
        if (Colour.Names.ContainsKey("headlight") || !File.Exists(file))
            return;
        using var tokens = JsonDocument.Parse(File.ReadAllBytes(file));
        foreach (var colour in tokens.RootElement.GetProperty("color").EnumerateObject())
            Colour.Names[colour.Name] = Colour.Parse(colour.Value.GetString()!);
    }
}
