namespace Velmora.Utils;

/// <summary>Where the game's content lies: beside the program, or in the project's folder above it while it is developed.</summary>
public static class ContentFolder
{
    const string Name = "content";

    public static string Path { get; } = Find();

    static string Find()
    {
        if (Environment.GetEnvironmentVariable("DRAYLINE_CONTENT") is { Length: > 0 } named)
            return System.IO.Path.GetFullPath(named);
        var beside = System.IO.Path.Combine(AppContext.BaseDirectory, Name);
        for (var folder = AppContext.BaseDirectory; folder != null; folder = System.IO.Path.GetDirectoryName(folder))
            if (System.IO.Path.Combine(folder, Name) is var found && Directory.Exists(System.IO.Path.Combine(found, "shaders")))
                return found;
        return beside;
    }
}
