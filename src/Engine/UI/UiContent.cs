using System.Text.Json;
using Velmora.Engine.Maths;

namespace Velmora.Engine.UI;

/// <summary>Fonts, sprites and design of the interface, read once and kept for the life of the program.</summary>
public sealed class UiContent
{
    static UiContent? shared;

    /// <summary>The content of this program. All hosts share it, until a window with its graphics card's memory closes.</summary>
    public static UiContent Shared => shared ??= new(Velmora.Utils.ContentFolder.Path);

    internal static void Forget() => shared = null;

    /// <param name="folder">The content folder, with fonts, sprites and ui below it.</param>
    public UiContent(string folder)
    {
        var fonts = Task.Run(() => Read(Path.Combine(folder, "fonts"), static path => new FontSheet(path)));
        Sprites = Read(Path.Combine(folder, "sprites"), path => new SpriteLibrary(path, Atlas));
        Sprites.Gather();
        Fonts = fonts.GetAwaiter().GetResult();
    }

    static T Read<T>(string folder, Func<string, T> read)
    {
        try
        {
            return read(folder);
        }
        catch (Exception error) when (error is JsonException or KeyNotFoundException or IOException or InvalidDataException or FormatException)
        {
            throw new InvalidDataException($"The files in {folder} cannot be used: {error.Message}", error);
        }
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
