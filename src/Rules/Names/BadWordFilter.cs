using System.Text.RegularExpressions;

namespace Drayline.Names;

/// <summary>Masks forbidden words in a running text, also where digits and signs stand for their letters.</summary>
public static class BadWordFilter
{
    const string CorK = @"(?:[c C \(]|[k K])";

    /// <summary>For a to z.</summary>
    static readonly string[] LookAlikes =
    [
        "[a A @]", "[b B I3 l3 i3]", CorK, "[d D]", "[e E 3]", "(?:[f F]|[ph pH Ph PH])", "[g G 6]", "[h H]", "[i I l ! 1]", "[j J]",
        CorK, "[l L 1 ! i]", "[m M]", "[n N]", "[o O 0]", "[p P]", "[q Q 9]", "[r R]", "[s S $ 5]", "[t T 7]", "[u U v V]",
        "[v V u U]", "[w W vv VV]", "[x X]", "[y Y]", "[z Z 2]",
    ];

    /// <summary>The pattern of a word. What is no small letter from a to z stands for itself.</summary>
    public static string ExpandBadWordToIncludeIntentionalMisspellings(string word) => string.Concat(word.Select(static letter =>
        char.IsAsciiLetterLower(letter) ? LookAlikes[letter - 'a'] : letter is '\\' or '[' or ']' or '^' ? $@"[\{letter}]" : $"[{letter}]"));

    /// <summary>Finds a word between white space and white space, "!?" or a full stop. Nothing in the game uses it today.</summary>
    public static string ReplaceBadWords(string text, string[] badWords, out int badWordCount)
    {
        var result = text;
        badWordCount = 0;
        // The list is a file of lines, with empty ones and perhaps the line ends of another system.
        foreach (var word in badWords.Select(static entry => entry.Trim()).Where(static entry => entry.Length > 0))
        {
            var pattern = $@"(?<Pre>\s+)(?<Word>{ExpandBadWordToIncludeIntentionalMisspellings(word)})(?<Post>\s+|\!\?|\.)";
            foreach (Match match in Regex.Matches(text, pattern))
            {
                result = result.Replace(match.Value, $"{match.Groups["Pre"]}{new string('*', word.Length)}{match.Groups["Post"]}");
                badWordCount++;
            }
        }
        return result;
    }
}
