using System.Text.RegularExpressions;
using Velmora.Utils;

namespace Drayline.Game.Tests.Core;

/// <summary>The game is one assembly and its namespaces cross its folders, so the compiler cannot keep the folders apart.</summary>
public partial class FolderTests
{
    static readonly string GameFolder = Path.Combine(ContentFolder.Path, "..", "src", "Game");

    [Fact]
    public void CoreNamesNoTypeOfAnotherFolder()
    {
        var core = SourcesIn("Core").ToList();
        var others = Directory.GetDirectories(GameFolder).Select(Path.GetFileName).Except(["Core", "bin", "obj"]);
        // The game has a Path too, but in Core the word means that of the file system, and SafeArea a part of the screen.
        var foreignTypes = TypesOf(others.SelectMany(SourcesIn!)).Except(TypesOf(core)).Except([nameof(Path), "SafeArea"]).ToHashSet();

        var uses = core.SelectMany(source => PossibleTypeName().Matches(source.Code)
            .Where(name => foreignTypes.Contains(name.Value))
            .Select(name => $"{source.File} uses {name.Value}"));

        Assert.Contains("Managers", foreignTypes);
        Assert.Empty(uses.Distinct());
    }

    static IEnumerable<(string File, string Code)> SourcesIn(string folder) =>
        Directory.EnumerateFiles(Path.Combine(GameFolder, folder), "*.cs", SearchOption.AllDirectories)
            .Select(path => (Path.GetFileName(path), CommentOrText().Replace(File.ReadAllText(path), "")));

    static IEnumerable<string> TypesOf(IEnumerable<(string File, string Code)> sources) =>
        sources.SelectMany(source => TopLevelType().Matches(source.Code)).Select(type => type.Groups[1].Value);

    [GeneratedRegex("""//.*|"(?:\\.|[^"\\\n])*"|nameof\(\w+\)""")]
    private static partial Regex CommentOrText();

    [GeneratedRegex(@"^(?:\w+ )*(?:class|struct|interface|enum|record) (\w+)", RegexOptions.Multiline)]
    private static partial Regex TopLevelType();

    /// <summary>A capitalised word that is neither a member being read nor one being given its value.</summary>
    [GeneratedRegex(@"(?<![.\w])[A-Z]\w*\b(?! = )")]
    private static partial Regex PossibleTypeName();
}
