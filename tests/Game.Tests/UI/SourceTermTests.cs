using System.Text.RegularExpressions;
using Velmora.Engine.Texts;
using Velmora.Utils;

namespace Drayline.Game.Tests.UI;

/// <summary>Reads the game's source for terms, wherever they stand: a mistyped one would be shown to the player as it is.</summary>
public sealed partial class SourceTermTests
{
    /// <summary>First words of paths that look like terms and are something else.</summary>
    static readonly string[] OtherPaths = ["Sprites", "Textures", "MainGarage", "MainWindow"];

    static IEnumerable<(string File, string Code)> Sources =>
        Directory.EnumerateFiles(Path.Combine(ContentFolder.Path, "..", "src", "Game"), "*.cs", SearchOption.AllDirectories)
            .Where(file => !file.Split(Path.DirectorySeparatorChar).Contains("obj"))
            .Select(file => (Path.GetFileName(file), Comment().Replace(File.ReadAllText(file), "")));

    [Fact]
    public void EveryTermInTheSourceIsInTheTable()
    {
        var csv = File.ReadAllText(Path.Combine(ContentFolder.Path, "texts", "localization.csv"));
        var table = new LanguageTable(csv);

        // A term that goes on with a value needs at least one row that begins so.
        bool IsKnown(string term, bool goesOn) => goesOn ? csv.Contains('\n' + term) : table.Has(term);

        var literals = Sources.SelectMany(source => Term().Matches(source.Code).Select(match => (source.File, Groups: match.Groups))).ToList();
        Assert.NotEmpty(literals);
        Assert.Empty(
            from literal in literals
            let term = literal.Groups["term"].Value
            where !OtherPaths.Contains(term.Split('/')[0]) && !IsKnown(term, term.EndsWith('/') || literal.Groups["value"].Success)
            select $"{literal.File}: {term}");
    }

    [Fact]
    public void TextsAreReadThroughTranslationOnly() =>
        Assert.Equal(["Translation.cs"], Sources.Where(source => source.Code.Contains("Texts.Translate(")).Select(source => source.File));

    [GeneratedRegex("""
        "(?<term>[A-Z][A-Za-z]+/[\w/]*)(?:"|(?<value>\{))
        """)]
    private static partial Regex Term();

    [GeneratedRegex(@"^\s*//.*$", RegexOptions.Multiline)]
    private static partial Regex Comment();
}
