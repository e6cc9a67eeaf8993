using Velmora.Utils;

namespace Drayline.LocalBackend;

/// <summary>Two programs on one folder would each undo what the other one keeps.</summary>
public sealed class FolderLock : IDisposable
{
    /// <summary>The system's number for a disk that is mounted read-only.</summary>
    const int ReadOnlyDisk = 30;

    readonly FileStream file;

    /// <param name="choice">How another folder is chosen, as the beginning of a sentence.</param>
    FolderLock(string folder, string name, string choice, Predicate<string> isOurs)
    {
        var path = Path.Combine(folder, name);
        try
        {
            PrivateFolder.Prepare(folder, isOurs);
            file = PrivateFolder.OpenFile(path, FileMode.OpenOrCreate);
        }
        catch (Exception problem) when (!Directory.Exists(folder) && problem is IOException or UnauthorizedAccessException)
        {
            throw new IOException($"The folder {folder}, for all that the game keeps, cannot be made. {choice} another one.", problem);
        }
        catch (UnauthorizedAccessException problem)
        {
            throw NotWritable(path, problem);
        }
        catch (IOException problem) when (problem.HResult == ReadOnlyDisk)
        {
            throw new IOException($"{path} cannot be written, as its disk is read-only. {choice} a folder on another disk.", problem);
        }
        catch (IOException problem) when (File.Exists(path))
        {
            throw new FolderInUseException(folder, problem);
        }
    }

    /// <summary>All that a game keeps. It comes before anything in the folder is read or written.</summary>
    /// <exception cref="FolderInUseException">Another window plays there.</exception>
    /// <exception cref="IOException">Its message is for the player.</exception>
    public static FolderLock OfGame(string folder) => new(folder, "game.lock", "DRAYLINE_HOME can name", static name =>
        name is "backend" or "server" or "preferences" or "files" or "cache" or "crashes" or "log.txt" or "log-before.txt" or "game.lock"
        || name.StartsWith("device-id", StringComparison.Ordinal));

    internal static FolderLock OfBackend(string folder) => new(folder, "backend.lock", "Choose", static name =>
        name == "documents" || name.StartsWith("backend.", StringComparison.Ordinal));

    internal static IOException NotWritable(string path, Exception problem) =>
        new($"{path} cannot be written. It may belong to another user of this computer, as after a start with sudo.", problem);

    public void Dispose() => file.Dispose();
}
