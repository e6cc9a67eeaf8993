namespace Velmora.Engine.Hosts;

/// <summary>A random name for this computer, made once and kept among the player's files. It says nothing about the machine.</summary>
static class DeviceId
{
    static readonly Dictionary<string, string> Known = [];

    public static string Of(string dataFolder)
    {
        lock (Known)
            return Known.TryGetValue(dataFolder, out var id) ? id : Known[dataFolder] = Read(dataFolder);
    }

    static string Read(string dataFolder)
    {
        var fresh = Guid.NewGuid().ToString("N");
        if (dataFolder.Length == 0)
            return fresh;
        var file = Path.Combine(dataFolder, "device-id");
        try
        {
            if (File.Exists(file) && File.ReadAllText(file).Trim() is { Length: 32 } kept)
                return kept;
            Directory.CreateDirectory(dataFolder);
            File.WriteAllText(file, fresh);
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            Log.Warn($"The device's name could not be kept, so the next start has another one: {error.Message}");
        }
        return fresh;
    }
}
