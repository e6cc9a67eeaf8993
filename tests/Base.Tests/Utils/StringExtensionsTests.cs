/*
 * Checks two text helpers: SetTransparency, which hides letters by a tag and moves the caller's
 * position, and ToSnakeCase.
 */
using Velmora.Utils;

namespace Drayline.Base.Tests.Utils;

public class StringExtensionsTests
{
    /// <summary>
    /// In the second row, position 1 lies in the first of two three-letter tags, so the hiding tag
    /// goes in at 6 and the position becomes 7.
    /// </summary>
    [Theory]
    [InlineData("Hi there", 2, "Hi<alpha=#00> there</color>", 3)]
    // A position inside a tag moves behind it, and behind the tags that follow at once.
    [InlineData("<b><i>Go</i></b>", 1, "<b><i><alpha=#00>Go</i></b></color>", 7)]
    [InlineData("A<color=red>B</color>", 0, "<alpha=#00>AB</color>", 1)]
    [InlineData("Go", 2, "Go<alpha=#00></color>", 3)]
    public void LettersFromAPositionOnAreHidden(string text, int position, string expected, int next)
    {
        Assert.Equal(expected, text.SetTransparency(ref position));
        Assert.Equal(next, position);
    }

    [Theory, InlineData("CarTier", "car_tier"), InlineData("ABC", "a_b_c"), InlineData("x", "x")]
    public void NamesBecomeSnakeCase(string name, string expected) => Assert.Equal(expected, name.ToSnakeCase());
}
