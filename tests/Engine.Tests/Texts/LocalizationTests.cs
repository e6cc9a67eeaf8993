/*
 * Checks how Localization picks a language and finds a text, and how LanguageTable reads or
 * refuses a CSV document. The test class is built anew for each case, so a language chosen in one
 * case does not carry over to the next.
 */
using Velmora.Engine.Texts;

namespace Drayline.Engine.Tests.Texts;

public class LocalizationTests
{
    /// <summary>
    /// The Talk row holds doubled quotes, a comma and a line break inside one quoted cell, and its
    /// Portuguese cell is empty.
    /// </summary>
    const string Table = "Term,English,Portuguese (Brazil),Russian\r\n" +
        "Buttons/Yes,Yes,Sim,Да\r\n" +
        "Talk,\"He said \"\"go\"\", then\nleft\",,Ушёл\n" +
        "Reward,\"{Reward}, {0}\",Ganhou {Reward},Приз {Reward}";

    readonly Localization texts = new("pt-PT");

    public LocalizationTests() => texts.SetTables(new LanguageTable(Table));

    [Fact]
    public void TheComputersLanguageIsTakenAtFirst()
    {
        // No table column is pt-PT, so the Brazilian one is taken for the shared language.
        Assert.Equal("Portuguese (Brazil)", texts.CurrentLanguage);
        Assert.Equal("Sim", texts.Translate("Buttons/Yes"));
        Assert.Equal("English", new Localization("xx-nowhere").CurrentLanguage);
    }

    [Fact]
    public void AnotherLanguageIsToldOnceAndUsedAtOnce()
    {
        var told = 0;
        texts.TextsChanged += () => told++;

        texts.CurrentLanguage = "Russian";
        texts.CurrentLanguage = "Russian";

        Assert.Equal(1, told);
        Assert.Equal("Да", texts.Translate("Buttons/Yes"));
    }

    [Fact]
    public void AMissingTextComesFromAnotherLanguageAndAnUnknownTermIsItself()
    {
        // The Portuguese cell is empty, so the English text stands in.
        Assert.Equal("He said \"go\", then\nleft", texts.Translate("Talk"));
        Assert.Equal("Windows/None", texts.Translate("Windows/None"));
    }

    [Fact]
    public void TheFirstTableThatKnowsATermCounts()
    {
        // Reward is missing from the first table and so comes from the second.
        texts.SetTables(new LanguageTable("Term,Russian\nButtons/Yes,Ага"), new LanguageTable(Table));
        texts.CurrentLanguage = "Russian";

        Assert.Equal("Ага", texts.Translate("Buttons/Yes"));
        Assert.Equal("Приз 5", texts.Translate("Reward", new Dictionary<string, string> { ["Reward"] = "5" }));
    }

    [Theory]
    [InlineData("Term,English\nA,one\nB,two,zwei", "Line 3")]
    [InlineData("Term,English\nA,\"one\ntwo", "Line 2")]
    [InlineData("", "Line 1")]
    public void ABrokenTableNamesTheLine(string document, string line) =>
        Assert.StartsWith(line, Assert.Throws<FormatException>(() => new LanguageTable(document)).Message);
}
