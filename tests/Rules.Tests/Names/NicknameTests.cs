/*
 * Covers the three separate tests a nickname can meet: forbidden words, allowed letters and
 * length.
 */
using Drayline.Names;

namespace Drayline.Rules.Tests.Names;

public class NicknameTests
{
    /// <summary>
    /// The empty entry must match nothing, or badge would be refused too.
    /// </summary>
    static readonly string[] Forbidden = ["bad", "very evil", ""];

    /// <summary>
    /// Signs and digits between letters do not hide a word, but further letters make it another
    /// one: b4a4d is refused, badge passes.
    /// </summary>
    [Theory]
    [InlineData("Bad", false)]
    [InlineData("b.a.d", false)]
    [InlineData("x_bad", false)]
    [InlineData("bad1", false)]
    [InlineData("b4a4d", false)]
    [InlineData("badge", true)]
    [InlineData("very-evil", false)]
    [InlineData("VERY   EVIL", false)]
    [InlineData("Big  Walt", true)]
    public void ForbiddenWordsAreFoundAsWholeWords(string phrase, bool isAcceptable) =>
        Assert.Equal(isAcceptable, ForbiddenWords.IsPhraseAcceptable(phrase, Forbidden));

    /// <summary>
    /// Letters are judged one char at a time, so an emoji shows up as two refused surrogates.
    /// </summary>
    [Theory]
    [InlineData("Ян Żółć-9 [Øre]", "")]
    [InlineData("a\"b%c+d?e\\f^g`h{i|j}k", "\"%+?\\^`{|}")]
    [InlineData("a\nb", "\n")]
    [InlineData("😀×÷", "\ud83d\ude00×÷")]
    public void OnlyLettersOfTheGamesLanguagesAndHarmlessSignsAreAllowed(string nickname, string refused) =>
        Assert.Equal(refused, string.Concat(nickname.Where(letter => !NicknameRules.IsAllowed(letter))));

    [Theory]
    [InlineData("ab", false)]
    [InlineData("abc", true)]
    [InlineData("abcdefghijklmnop", true)]
    [InlineData("abcdefghijklmnopq", false)]
    public void ANicknameHasThreeToSixteenLetters(string nickname, bool isRight) =>
        Assert.Equal(isRight, NicknameRules.HasRightLength(nickname));
}
