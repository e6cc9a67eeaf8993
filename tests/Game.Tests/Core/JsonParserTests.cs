/*
 * Checks the two ways to read JSON: JsonInfoGetter, which takes one text straight from a document,
 * and JsonParser, which parses once and then reads or sets members of the root. In both, a member
 * of the wrong kind gives an empty result, not an exception.
 */
using Velmora.Json;

namespace Drayline.Game.Tests.Core;

public class JsonParserTests
{
    /// <summary>
    /// The result tells whether the document is a readable object, not whether the member was
    /// found: a number or a missing member gives true with an empty text. The date must come back
    /// character for character.
    /// </summary>
    [Theory]
    [InlineData("""{"a":"x"}""", true, "x")]
    [InlineData("""{"a":5}""", true, "")]
    [InlineData("""{"a":"2024-03-05T07:08:09Z"}""", true, "2024-03-05T07:08:09Z")]
    [InlineData("{}", true, "")]
    [InlineData("""{"a":"x"} y""", false, "")]
    [InlineData("[1]", false, "")]
    [InlineData("7", false, "")]
    [InlineData("{", false, "")]
    public void OneTextIsReadOutOfADocument(string json, bool isRead, string text)
    {
        Assert.Equal(isRead, JsonInfoGetter.TryGetString(json, "a", out var read));
        Assert.Equal(text, read);
    }

    [Fact]
    public void OnlyMembersOfTheRightKindAreRead()
    {
        var parser = new JsonParser();
        Assert.True(parser.TryParse("""{"yes":true,"two":2,"twoPointZero":2.0,"text":"5","many":[1,2],"inner":{"two":3}}""", out var root));

        Assert.Equal((true, false), (parser.GetBool(root!, "yes"), parser.GetBool(root!, "two")));
        // Nothing is converted: neither 2.0 nor the text 5 counts as an integer, so both give 0.
        Assert.Equal((2, 0, 0), (parser.GetInt(root!, "two"), parser.GetInt(root!, "twoPointZero"), parser.GetInt(root!, "text")));
        Assert.Equal(3, parser.GetInt(parser.GetObject(root!, "inner")!, "two"));
        Assert.Null(parser.GetObject(root!, "many"));
        Assert.Equal((2, 0), (parser.GetArrayAsList(root!, "many").Count, parser.GetArrayAsList(root!, "text").Count));

        parser.SetValue(root!, "two", 9);
        Assert.Equal(9, parser.GetInt(root!, "two"));
        Assert.False(parser.TryParse("nonsense", out _));
    }
}
