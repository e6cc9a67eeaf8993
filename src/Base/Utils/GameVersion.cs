namespace Velmora.Utils;

/// <summary>The game and its backend find each other by it. <c>Directory.Build.props</c> names the files of the program after it too.</summary>
public static class GameVersion
{
    public const string Major = "7", Minor = "8", Patch = "0";

    /// <summary>Both sides must have the same.</summary>
    public const string Number = $"{Major}.{Minor}";

    /// <summary>With the number that only tells players and support which game it is.</summary>
    public const string Full = $"{Number}.{Patch}";
}
