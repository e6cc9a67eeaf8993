namespace Drayline.Core;

/// <summary>Numbers with the separators of the player's language.</summary>
public static class NumberExtensions
{
    /// <summary>48,250: long sums are read in groups.</summary>
    public static string Grouped(this int number) => Grouped((long)number);
    public static string Grouped(this long number) => number.ToString("N0", UI.Languages.Numbers);
}
