/*
 * Compiles the game's sources in memory with Roslyn and checks which folders the lower ones depend
 * on. Read builds the compilation, TypesIn asks its semantic model which of the game's types a
 * file uses, and FolderOf and FoldersOf turn files and types into top-level folder names. The test
 * lists each forbidden use as a file and type name, so a failure tells where to look.
 */
using Microsoft.CodeAnalysis;
using Microsoft.CodeAnalysis.CSharp;
using Microsoft.CodeAnalysis.CSharp.Syntax;
using Velmora.Utils;

namespace Drayline.Game.Tests.Core;

/// <summary>The game is one assembly and its namespaces cross its folders, so the compiler cannot keep the folders apart.</summary>
public sealed class FolderTests
{
    /// <summary>
    /// Read leaves out obj, where the SDK puts generated global usings, so they are supplied as a
    /// text of their own; without them names such as List would not resolve.
    /// </summary>
    const string UsualNamespaces = """
        global using System; global using System.Collections.Generic; global using System.IO; global using System.Linq;
        global using System.Net.Http; global using System.Threading; global using System.Threading.Tasks;
        """;

    static readonly string gameFolder = Path.GetFullPath(Path.Combine(ContentFolder.Path, "..", "src", "Game"));

    [Fact]
    public void WhatKnowsThePlayerNamesNoScreen()
    {
        var code = Read();
        // Types named Managers or Services may be used from the lower folders wherever they are
        // declared.
        string[] lower = ["Core", "Cloud", "Backend", "Model"], doors = ["Managers", "Services"];

        // Core may use types from Core alone, the other three from any of the four. A partial type
        // passes if one of its parts lies in a permitted folder.
        Assert.Empty(code.SyntaxTrees.Where(tree => lower.Contains(FolderOf(tree)))
            .SelectMany(tree => TypesIn(tree, code)
                .Where(type => !doors.Contains(type.Name) && !FoldersOf(type).Intersect(FolderOf(tree) == "Core" ? ["Core"] : lower).Any())
                .Select(type => $"{Path.GetFileName(tree.FilePath)} names {type.Name}"))
            .Distinct());
    }

    static CSharpCompilation Read()
    {
        var language = new CSharpParseOptions(LanguageVersion.Preview, preprocessorSymbols: ["DEBUG"]);
        var files = Directory.EnumerateFiles(gameFolder, "*.cs", SearchOption.AllDirectories)
            .Where(static path => Path.GetRelativePath(gameFolder, path).Split(Path.DirectorySeparatorChar)[0] is not ("bin" or "obj"));
        // The runtime's list of assemblies for this test process serves as references. The built
        // game is taken out so that its types come from source, since TypesIn drops types without
        // source.
        var libraries = ((string)AppContext.GetData("TRUSTED_PLATFORM_ASSEMBLIES")!).Split(Path.PathSeparator)
            .Where(static path => Path.GetFileName(path) != "Drayline.Game.dll");
        return CSharpCompilation.Create("Game",
            [CSharpSyntaxTree.ParseText(UsualNamespaces, language), .. files.Select(path => CSharpSyntaxTree.ParseText(File.ReadAllText(path), language, path))],
            libraries.Select(static path => MetadataReference.CreateFromFile(path)));
    }

    /// <summary>
    /// Core/States/A.cs gives Core, and a file directly in the game folder gives its own name. The
    /// text of global usings has no path and gives an empty name, which matches no folder.
    /// </summary>
    static string FolderOf(SyntaxTree tree) =>
        tree.FilePath.Length == 0 ? "" : Path.GetRelativePath(gameFolder, tree.FilePath).Split(Path.DirectorySeparatorChar)[0];

    static IEnumerable<string> FoldersOf(INamedTypeSymbol type) => type.DeclaringSyntaxReferences.Select(static part => FolderOf(part.SyntaxTree));

    /// <summary>The game's own types that a file names, or whose static members it calls.</summary>
    static IEnumerable<INamedTypeSymbol> TypesIn(SyntaxTree tree, CSharpCompilation code)
    {
        var meaning = code.GetSemanticModel(tree);
        // Using directives are not entered, as importing a namespace is not yet a use. A type name
        // counts as itself, a static member or extension method as its containing type; instance
        // members and unresolved names become null and drop out.
        return tree.GetRoot(TestContext.Current.CancellationToken).DescendantNodes(static node => node is not UsingDirectiveSyntax).OfType<SimpleNameSyntax>()
            .Select(name => meaning.GetSymbolInfo(name).Symbol)
            .Select(static symbol => symbol as INamedTypeSymbol ?? (symbol is { IsStatic: true } or IMethodSymbol { IsExtensionMethod: true } ? symbol.ContainingType : null))
            .OfType<INamedTypeSymbol>()
            .Where(static type => type.DeclaringSyntaxReferences.Length > 0);
    }
}
