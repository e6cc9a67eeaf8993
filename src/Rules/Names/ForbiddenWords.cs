/*
 * Decides in two passes whether a phrase is free of listed words. The first splits it at
 * separators and compares each piece with the list; the second searches five variants of the whole
 * phrase, which also finds entries of several words. One hit in either pass rejects the phrase.
 */
using System.Text.RegularExpressions;

namespace Drayline.Names;

/// <summary>Finds forbidden words in a phrase, also when signs or digits are put between their letters.</summary>
public static partial class ForbiddenWords
{
    static readonly char[] Separators = [',', '\n', '.', '/', '*', '|', '_', '-', '+', ' ', '#', '$'];

    public static bool IsPhraseAcceptable(string phrase, IReadOnlyList<string> forbidden)
    {
        foreach (var word in phrase.Split(Separators, StringSplitOptions.RemoveEmptyEntries))
        {
            if (forbidden.Any(entry => string.Equals(entry, word, StringComparison.InvariantCultureIgnoreCase)))
                return false;
        }

        // Only whole words count: "bad" is forbidden, "badge" is not.
        var padded = $" {phrase} ";
        // Signs become blanks in one variant and vanish in the next: "x=bad" needs the first,
        // "b.a.d" the second. Dropping digits too uncovers "b4a4d".
        string[] variants =
        [
            padded.ToLowerInvariant(),
            Normalise(Signs().Replace(padded, " ")),
            Normalise(Signs().Replace(padded, "")),
            Normalise(SignsAndDigits().Replace(padded, " ")),
            Normalise(SignsAndDigits().Replace(padded, "")),
        ];
        // An empty entry would turn into two blanks and reject a phrase merely for a double blank.
        return !forbidden.Any(entry => entry.Length > 0
            && variants.Any(variant => variant.Contains($" {entry.ToLowerInvariant()} ", StringComparison.Ordinal)));
    }

    static string Normalise(string text) => Spaces().Replace(text, " ").ToLowerInvariant();

    [GeneratedRegex(@"['=<>~\[\]/()*\-_.:,@#!$&]")]
    private static partial Regex Signs();

    [GeneratedRegex(@"['=<>~\[\]/()*\-_.:,@#!$&0-9]")]
    private static partial Regex SignsAndDigits();

    [GeneratedRegex(@"\s+")]
    private static partial Regex Spaces();
}
