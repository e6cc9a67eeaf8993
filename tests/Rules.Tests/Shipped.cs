using Drayline.Config;
using Velmora.Json;

namespace Drayline.Rules.Tests;

/// <summary>The documents that come with the game.</summary>
static class Shipped
{
    public static string Folder { get; } = FindFolder();

    public static Config.Config Config { get; } = Read<Config.Config>("config");

    public static AdditionalConfig Economy { get; } = Read<AdditionalConfig>("additional-config");

    public static T Read<T>(string document) => JsonConverter.ForConfig.DeserializeObject<T>(Text(document + ".json"))!;

    public static string Text(string file) => File.ReadAllText(Path.Combine(Folder, "config", file));

    static string FindFolder()
    {
        for (var folder = new DirectoryInfo(AppContext.BaseDirectory); folder is not null; folder = folder.Parent)
        {
            var content = Path.Combine(folder.FullName, "content");
            if (File.Exists(Path.Combine(content, "config", "config.json")))
                return content;
        }
        throw new DirectoryNotFoundException("There is no content folder above " + AppContext.BaseDirectory);
    }
}
