namespace Drayline.LocalBackend.Documents;

/// <summary>
/// The documents that clients download before they sign in. A developer can replace one; the replacement lies in the
/// data folder and holds until the game's own document changes.
/// </summary>
sealed class DataFiles(string contentFolder, string dataFolder, Action<string> log)
{
    static readonly Dictionary<string, string> Sources = new()
    {
        ["config"] = "config/config.json",
        ["hardware"] = "config/hardware.json",
        ["hardware_ios"] = "config/hardware.json",
        ["badwords"] = "config/badwords.txt",
        ["localization"] = "texts/localization.csv",
    };

    readonly Dictionary<string, DataFile> packed = [];
    string[]? badWords;

    public static IEnumerable<string> Names => Sources.Keys;

    /// <exception cref="FileNotFoundException">One is missing, without which nobody could sign in.</exception>
    public static void RequireAll(string contentFolder)
    {
        foreach (var file in Sources.Values.Select(source => Path.Combine(contentFolder, source)))
            if (!File.Exists(file))
                throw new FileNotFoundException($"There is no {file}.");
    }

    /// <summary>Words that no nickname may hold.</summary>
    public IReadOnlyList<string> BadWords => badWords ??= Find("badwords")!.Unpack().Split('\n');

    public DataFile? Find(string name)
    {
        if (!Sources.TryGetValue(name, out var source))
            return null;
        lock (packed)
        {
            if (!packed.TryGetValue(name, out var file))
                packed[name] = file = ReadReplacement(name) ?? DataFile.Pack(File.ReadAllText(Path.Combine(contentFolder, source)).ReplaceLineEndings("\n"));
            return file;
        }
    }

    /// <summary>Fails with <see cref="InvalidDataException"/> or <see cref="FormatException"/> when the body does not unpack.</summary>
    public void Replace(string name, string body)
    {
        if (!Sources.ContainsKey(name))
            throw Refusal.OutOfStep($"there is no data file {name}");
        var file = DataFile.From(body);
        file.Unpack();
        var path = ReplacementOf(name);
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        File.WriteAllText(path + ".new", body);
        File.Move(path + ".new", path, overwrite: true);
        lock (packed)
            packed[name] = file;
        badWords = null;
    }

    DataFile? ReadReplacement(string name)
    {
        var path = ReplacementOf(name);
        if (!File.Exists(path) || File.GetLastWriteTimeUtc(path) < File.GetLastWriteTimeUtc(Path.Combine(contentFolder, Sources[name])))
            return null;
        try
        {
            var file = DataFile.From(File.ReadAllText(path));
            file.Unpack();
            return file;
        }
        catch (Exception problem) when (problem is FormatException or InvalidDataException or IOException)
        {
            log($"The replaced document {name} is broken and was set aside: {problem.Message}");
            File.Move(path, path + ".broken", overwrite: true);
            return null;
        }
    }

    string ReplacementOf(string name) => Path.Combine(dataFolder, "documents", name + ".packed");
}
