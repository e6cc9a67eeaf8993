/*
 * Checks how Text reads tags, wraps, shrinks, finds links and follows the language. Write makes a
 * label on the shared canvas and runs a frame, after which a test reads the label's rect or the
 * vertices that the painter got. Labels stay on the canvas until the test ends, so a later frame
 * draws the earlier ones too, and vertex counts must allow for them.
 */
using System.Numerics;
using Velmora.Engine;
using Velmora.Engine.Maths;
using Velmora.Engine.Texts;
using Velmora.Engine.UI;

namespace Drayline.Engine.Tests.UI;

public sealed class TextTests : UiTest
{
    /// <summary>
    /// A width of zero leaves the label to find its own.
    /// </summary>
    Text Write(string text, float width = 0)
    {
        var label = Make<Text>(Canvas);
        if (width > 0)
            Rect(label).Width = width;
        label.Text = text;
        Frame();
        return label;
    }

    /// <summary>
    /// A sprite counts as one letter, and a closing tag without an opening one counts as none. A
    /// tag with a value that cannot be read stays text: "&lt;size=abc&gt;" has 10 letters, and the
    /// question mark makes 11.
    /// </summary>
    [Theory]
    [InlineData("plain", 5)]
    [InlineData("<b>bold</b>", 4)]
    [InlineData("</b>stray</color>", 5)]
    [InlineData("a <b", 4)]
    [InlineData("1 < 2 > 1", 9)]
    [InlineData("<x>", 3)]
    [InlineData("<size=abc>?", 11)]
    [InlineData("<sprite=fuel>8", 2)]
    [InlineData("<size=200%><color=#FF0000>a</size>b</color>c", 3)]
    public void TagsAreReadAndEverythingElseIsText(string text, int letters) => Assert.Equal(letters, Write(text).LetterCount);

    [Fact]
    public void APlainTextShowsWhatThePlayerTyped()
    {
        var name = Make<Text>(Canvas);
        (name.IsPlain, name.Text) = (true, "<size=900>Dan");
        // The tag's 10 characters count as letters, and "Dan" adds 3.
        Assert.Equal(13, name.LetterCount);
    }

    [Fact]
    public void ATagHoldsUntilItIsClosed()
    {
        Write("<color=#FF0000>a<color=#00FF00>b</color>c</color>d");
        // Each letter has four vertices, so every fourth one gives the colour of the next letter.
        var colours = Enumerable.Range(0, 4).Select(i => Painter.Last!.Vertices[i * 4].Colour);
        // Red is in the lowest byte and alpha in the highest. Closing the green tag brings back
        // the red around it, and "d" has the default colour.
        Assert.Equal([0xff0000ff, 0xff00ff00, 0xff0000ff, Colour.Parse("chrome100").ToRgba()], colours);
    }

    [Fact]
    public void ATextTakesTheRoomItNeedsAndWrapsWhereItEnds()
    {
        var one = Rect(Write("eight gears"));
        // Two less than the text needs is enough to push the second word to a new line.
        var wrapped = Write("eight gears", one.Width - 2);
        Assert.Equal(one.Height * 2, Rect(wrapped).Height, 0.1);

        // A word wider than the line is cut, never lost.
        var narrow = Write("eightgears", 30);
        Assert.True(Rect(narrow).Height > one.Height * 2);
        // Spaces have no vertices, so the two labels before drew 10 letters each. What remains
        // beyond their 80 vertices are the 40 of this one, which shows that no letter was lost.
        Assert.Equal(10 * 4, Painter.Last!.VertexCount - 2 * 10 * 4);
    }

    [Fact]
    public void ATextThatDoesNotFitIsWrittenSmaller()
    {
        var label = Make<Text>(Canvas);
        (label.Style, label.Wraps, label.MinSize, label.Text) = ("button", false, 20, "Wheelbase");
        Frame();
        // The width must be read before the label is made narrower, as it is the measure for the
        // rest.
        var natural = Rect(label).Width;

        Rect(label).Size = new(natural * 0.7f, 88);
        Frame();

        // Only the first VertexCount entries belong to this frame.
        var drawn = Painter.Last!.Vertices.AsSpan(0, Painter.Last.VertexCount).ToArray().Select(v => v.Position.X).ToArray();
        Assert.InRange(drawn.Max() - drawn.Min(), natural * 0.6f, natural * 0.7f + 30);
    }

    [Fact]
    public void AWordIsWrittenSmallerBeforeItIsCut()
    {
        var label = Write("Scrapyard", Rect(Write("Scrapyard")).Width * 0.8f);
        // More than one and a half lines high means the word was cut in two, as it may not shrink
        // yet.
        Assert.True(Rect(label).Height > label.Size * label.LineHeight * 1.5f);
        // The word needs about 0.8 of its size to fit, which half the size as the lower limit
        // allows.
        label.MinSize = label.Size / 2;
        Frame();
        Assert.InRange(Rect(label).Height, 1, label.Size * label.LineHeight);
    }

    [Fact]
    public void ALinkIsFoundBelowThePointer()
    {
        var label = Write("Read the <link=\"https://example.org\">rules</link> first");
        var rect = Rect(label);
        // Turns a part of the width, 0 at the left and 1 at the right, into a point at half
        // height. The link covers letters 10 to 14 of 20, so 0.55 falls inside it.
        string? At(float part) => label.FindLink(rect.ToWorld(new Vector3(rect.Rect.MinX + rect.Width * part, rect.Rect.Centre.Y, 0)));

        Assert.Null(At(0.1f));
        Assert.Equal("https://example.org", At(0.55f));
        Assert.Null(At(0.95f));
    }

    [Fact]
    public void EveryLetterOfEveryLanguageCanBeWritten()
    {
        var table = new LanguageTable(File.ReadAllText(Path.Combine(Velmora.Utils.ContentFolder.Path, "texts", "localization.csv")));
        var texts = table.Languages.SelectMany(language => table.Terms.Select(term => table.Find(term, language)));
        // Capitals are added because a language's texts may not contain every one that upper case
        // makes of them.
        var letters = texts.SelectMany(text => text!).Concat(texts.SelectMany(text => text!.ToUpperInvariant()))
            .Distinct().Where(letter => !char.IsControl(letter)).ToArray();

        // Comparing with an empty text makes a failure show the letters that the font lacks.
        Assert.All(Platform.Ui.Fonts.Fonts.Where(font => font.Name != "countdown"), font =>
            Assert.Equal("", string.Concat(letters.Where(letter => !font.Has(letter)))));
    }

    [Fact]
    public void ALocalizedTextFollowsTheLanguage()
    {
        Platform.Texts.SetTables(new LanguageTable("Term,English,German\nRace/Won,You won {Cash},Du gewinnst {Cash}"));
        var label = Make<Text>(Canvas);
        label.Term = "Race/Won";
        var localized = label.Get<Localized>()!;
        var written = 0;
        // Subscribed after the term is set, so only the parameter and the change to German are
        // counted.
        localized.Written += _ => written++;
        localized.SetParameter("Cash", "400");
        Assert.Equal("You won 400", label.Text);

        Platform.Texts.CurrentLanguage = "German";
        Assert.Equal("Du gewinnst 400", label.Text);
        Assert.Equal(2, written);

        localized.Enabled = false;
        Platform.Texts.CurrentLanguage = "English";
        // A switched off Localized leaves the last text standing, parameter included.
        Assert.Equal("Du gewinnst 400", label.Text);
    }
}
