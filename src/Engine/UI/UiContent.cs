using Velmora.Engine.Maths;
using Velmora.Engine.Resources;

namespace Velmora.Engine.UI;

/// <summary>Fonts, sprites and design of the interface, read once and kept for the life of the program.</summary>
public sealed class UiContent
{
    static Lazy<UiContent> shared = Unread();

    /// <summary>The content of this program. All hosts share it, until a window with its graphics card's memory closes.</summary>
    /// <exception cref="InvalidDataException">One of its files is damaged.</exception>
    public static UiContent Shared => shared.Value;

    static Lazy<UiContent> Unread() => new(static () => new(Velmora.Utils.ContentFolder.Path));

    /// <summary>Begins to read on another thread; whoever asks for the content meanwhile waits for that, and hears of a failure.</summary>
    internal static void ReadAhead() => Task.Run(static () => Shared).ContinueWith(static read => read.Exception, TaskScheduler.Default);

    internal static void Forget() => shared = Unread();

    /// <param name="folder">The content folder, with fonts, sprites and ui below it.</param>
    public UiContent(string folder)
    {
        var fonts = Task.Run(() => new FontSheet(Path.Combine(folder, "fonts")));
        Sprites = new SpriteLibrary(Path.Combine(folder, "sprites"), Atlas);
        Sprites.ReadFirst();
        Sprites.Gather();
        Atlas.ClosePages();
        Fonts = fonts.GetAwaiter().GetResult();
    }

    /// <summary>The page that all small pictures share.</summary>
    public SpriteAtlas Atlas { get; } = new();
    public FontSheet Fonts { get; }
    public SpriteLibrary Sprites { get; }

    /// <summary>Teaches all texts and templates the colours of the design. It is quick and has to come first.</summary>
    public static void ReadColours()
    {
        if (Colour.Names.ContainsKey("headlight"))
            return;
        ContentFile.ReadJson(Path.Combine(Velmora.Utils.ContentFolder.Path, "ui", "tokens.json"), static tokens =>
        {
            foreach (var colour in tokens.Needed("color", "the file").EnumerateObject())
                Colour.Names[colour.Name] = Colour.Parse(colour.Value.GetString()!);
        });
    }
}
