/*
 * Keeps one look per difficulty in a table: two colours and a number of coloured sections. The
 * lookups read that table and fall back rather than throw for a difficulty without an entry,
 * giving white twice, 0 sections or an empty term.
 */
using Velmora.Engine.Maths;
using Velmora.Helpers;

namespace Drayline.UI;

/// <summary>How hard a race looks.</summary>
public static class DifficultyConstants
{
    sealed record Look(Colour Colour, Colour SecondColour, int ColouredSections);

    static readonly Dictionary<Difficulty, Look> _looks = new()
    {
        [Difficulty.Easy] = new(Colour.Parse("#89D6F0"), Colour.Parse("#00A1E7"), 1),
        [Difficulty.Challenging] = new(Colour.Parse("#2ABD19"), Colour.Parse("#1F8F12"), 2),
        [Difficulty.Hard] = new(Colour.Parse("#FFAD42"), Colour.Parse("#C2812B"), 3),
        [Difficulty.Extreme] = new(Colour.Parse("#FF0000"), Colour.Parse("#B80000"), 4),
    };

    public static (Colour Main, Colour Second) GetColors(Difficulty difficulty) =>
        _looks.TryGetValue(difficulty, out var look) ? (look.Colour, look.SecondColour) : (Colour.White, Colour.White);

    public static Colour GetColor(Difficulty difficulty) => GetColors(difficulty).Main;
    public static int GetColoredSectionsAmount(Difficulty difficulty) => _looks.GetValueOrDefault(difficulty)?.ColouredSections ?? 0;
    /// <summary>
    /// The enum member's own name ends the term, so Hard gives "Difficulty/Hard" and renaming a
    /// member changes the term.
    /// </summary>
    public static string GetTerm(Difficulty difficulty) => _looks.ContainsKey(difficulty) ? $"Difficulty/{difficulty}" : "";
}
