using System.Text;
using Velmora.Engine.Data;
using Velmora.Utils;

namespace Velmora.Engine.Hosts;

/// <summary>A random name for this computer, made once and kept among the player's files. It says nothing about the machine.</summary>
public static class DeviceId
{
    /// <summary>The one that the game's own backend hears.</summary>
    public static string Own(string dataFolder) =>
        dataFolder.Length == 0 ? NewId() : ReadOrMake(Path.Combine(dataFolder, "device-id"), DeviceAlias.IsOwnId, NewId);

    /// <param name="outsideBackend">Empty for the game's own backend; each other one hears a name of its own.</param>
    internal static string For(string own, string dataFolder, string outsideBackend)
    {
        if (outsideBackend.Length == 0 || dataFolder.Length == 0)
            return own;
        // Kept, so that it outlives the device's own id and can follow a backend to a new address. Twice, so that damage shows.
        var file = Path.Combine(dataFolder, "device-ids", string.Concat(outsideBackend.Select(AsFileLetter)));
        return ReadOrMake(file, IsDoubled, () => Doubled(DeviceAlias.For(own, outsideBackend))).Split(' ')[0];
    }

    static string NewId() => Guid.NewGuid().ToString("N");

    static string Doubled(string id) => $"{id} {id}";

    static bool IsDoubled(string text) => text.Split(' ') is [var id, var again] && id == again;

    static char AsFileLetter(char letter) => char.IsAsciiLetterOrDigit(letter) || letter is '.' or '-' ? letter : '_';

    static string ReadOrMake(string file, Predicate<string> isSound, Func<string> make)
    {
        var fresh = make();
        try
        {
            if (File.Exists(file) && File.ReadAllText(file).Trim() is var kept && isSound(kept))
                return kept;
            SafeFile.Write(file, Encoding.ASCII.GetBytes(fresh));
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            Log.Warn($"The device's name could not be kept, so the next start may have another one: {error.Message}");
        }
        return fresh;
    }
}
