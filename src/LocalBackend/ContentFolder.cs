namespace Drayline.LocalBackend;

static class ContentFolder
{
    /// <summary>Beside the program, or above it while it is run from the source tree.</summary>
    public static string Find()
    {
        for (var folder = new DirectoryInfo(AppContext.BaseDirectory); folder is not null; folder = folder.Parent)
        {
            var content = Path.Combine(folder.FullName, "content");
            if (File.Exists(Path.Combine(content, "config", "config.json")))
                return content;
        }
        throw new DirectoryNotFoundException("The game's content folder was not found; name it with --content.");
    }
}
