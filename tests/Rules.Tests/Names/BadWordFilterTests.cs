/*
 * Checks which words the filter masks and how many it counts, with lists split at line feeds like
 * a text file.
 */
using Drayline.Names;

namespace Drayline.Rules.Tests.Names;

public class BadWordFilterTests
{
    /// <summary>
    /// Blank entries match nothing, a trailing carriage return is ignored, and regex signs count as
    /// plain text.
    /// </summary>
    [Theory]
    [InlineData("a soot b $00t.", "soot", "a **** b ****.", 2)]
    [InlineData("soot, a soot! a soot", "soot", "soot, a soot! a soot", 0)]
    [InlineData("a soot!? b", "\n\r\nsoot\r\n", "a ****!? b", 1)]
    [InlineData("two  blanks . stay", "\n ", "two  blanks . stay", 0)]
    [InlineData(@"x a]\^[ y a y", "a]\\^[\n^\n-", "x ***** y a y", 1)]
    public void WordsBetweenBlanksAreMaskedWhateverTheListHolds(string text, string list, string masked, int count)
    {
        Assert.Equal(masked, BadWordFilter.ReplaceBadWords(text, list.Split('\n'), out var found));
        Assert.Equal(count, found);
    }
}
