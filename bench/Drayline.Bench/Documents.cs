/*
 * Finds the content/config folder by climbing from the program's own directory, and reads the two
 * JSON documents of the game from it once, for all benches.
 */
using Drayline.Config;

namespace Drayline.Bench;

/// <summary>The documents that come with the game.</summary>
static class Documents
{
    /// <summary>
    /// Has to stay above the documents: static initializers run in the order of the text, and both
    /// of them read through Text, which needs this path.
    /// </summary>
    public static string Folder { get; } = Find();

    public static Config.Config Config { get; } = new DocumentReader(Console.WriteLine).ReadConfig(Text("config"));

    public static AdditionalConfig Economy { get; } = new DocumentReader(Console.WriteLine).ReadEconomy(Text("additional-config"));

    public static string Text(string name) => File.ReadAllText(Path.Combine(Folder, name + ".json"));

    static string Find()
    {
        for (var folder = new DirectoryInfo(AppContext.BaseDirectory); folder is not null; folder = folder.Parent)
        {
            var documents = Path.Combine(folder.FullName, "content", "config");
            if (Directory.Exists(documents) && File.Exists(Path.Combine(documents, "config.json")))
                return documents;
        }
        throw new DirectoryNotFoundException("There is no content folder above " + AppContext.BaseDirectory);
    }
}
