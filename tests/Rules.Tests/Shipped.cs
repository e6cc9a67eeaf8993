/*
 * Finds the content folder and reads its documents once for the tests. Assert.Fail as callback
 * turns a complaint of the reader into a failure.
 */
using Drayline.Config;

namespace Drayline.Rules.Tests;

/// <summary>The documents that come with the game.</summary>
static class Shipped
{
    /// <summary>
    /// Must stay above Config and Economy: static initialisers run in textual order, and both read
    /// Folder through Text.
    /// </summary>
    public static string Folder { get; } = FindFolder();

    public static Config.Config Config { get; } = new DocumentReader(Assert.Fail).ReadConfig(Text("config.json"));

    public static AdditionalConfig Economy { get; } = new DocumentReader(Assert.Fail).ReadEconomy(Text("additional-config.json"));

    public static string Text(string file) => File.ReadAllText(Path.Combine(Folder, "config", file));

    static string FindFolder()
    {
        // Climbs from the test binaries towards the root until a folder holds
        // content/config/config.json.
        for (var folder = new DirectoryInfo(AppContext.BaseDirectory); folder is not null; folder = folder.Parent)
        {
            var content = Path.Combine(folder.FullName, "content");
            if (File.Exists(Path.Combine(content, "config", "config.json")))
                return content;
        }
        throw new DirectoryNotFoundException("There is no content folder above " + AppContext.BaseDirectory);
    }
}
