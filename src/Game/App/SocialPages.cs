namespace Drayline.Core;

/// <summary>The game's pages in the net. An empty address hides its button.</summary>
public sealed record SocialPages
{
    public static SocialPages Current { get; set; } = new();

    public string News { get; init; } = "";
    public string Pictures { get; init; } = "";
    public string ShortNews { get; init; } = "";
    public string Forum { get; init; } = "";

    /// <summary>Answers questions.</summary>
    public string Support { get; init; } = "";

    /// <summary>Tells what is done with personal data.</summary>
    public string Privacy { get; init; } = "";

    /// <summary>Takes the player's rating.</summary>
    public string Rating { get; init; } = "";

    public static void Open(string address)
    {
        if (address.Length > 0)
            Platform.Application.OpenAddress(address);
    }
}
