using System.Text.Json;
using Velmora.Engine.Resources;

namespace Drayline.Core;

/// <summary>The game's pages in the net. An empty address hides its button.</summary>
public sealed record SocialPages
{
    static readonly PerHost<SocialPages> _current = new(static () => new());

    public static SocialPages Current { get => _current.Value; set => _current.Value = value; }

    public string News { get; init; } = "";
    public string Pictures { get; init; } = "";
    public string ShortNews { get; init; } = "";
    public string Forum { get; init; } = "";

    /// <summary>Where players can write to; without it the help says that nobody listens.</summary>
    public string Support { get; init; } = "";

    /// <summary>Tells what is done with personal data.</summary>
    public string Privacy { get; init; } = "";

    /// <summary>Takes the player's rating; without it nobody is asked for one.</summary>
    public string Rating { get; init; } = "";

    /// <summary>Where a newer version is to be had.</summary>
    public string Update { get; init; } = "";

    /// <summary>Whoever publishes the game writes the addresses into <c>content/help/pages.json</c>.</summary>
    public static void Load()
    {
        var file = Path.Combine(Platform.Content.Folder, "help", "pages.json");
        Current = ContentFile.Read(file, static bytes => JsonSerializer.Deserialize<SocialPages>(bytes)) ?? new();
    }

    public static void Open(string address)
    {
        if (address.Length > 0)
            Platform.Application.OpenAddress(address);
    }
}
