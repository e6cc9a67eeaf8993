namespace Velmora.Utils;

/// <summary>Folders and files that open an account: nobody else who uses this computer may read them. Windows keeps its folders of players so by itself.</summary>
public static class PrivateFolder
{
    const UnixFileMode Owner = UnixFileMode.UserRead | UnixFileMode.UserWrite | UnixFileMode.UserExecute;

    /// <summary>Makes the folder, or closes the one that is there. Where other things lie in it too, only what is ours is closed.</summary>
    /// <param name="isOurs">Knows a file or folder by its name.</param>
    public static void Prepare(string folder, Predicate<string> isOurs)
    {
        if (OperatingSystem.IsWindows())
        {
            Directory.CreateDirectory(folder);
            return;
        }
        Directory.CreateDirectory(folder, Owner);
        var entries = Directory.GetFileSystemEntries(folder);
        var ours = Array.FindAll(entries, entry => isOurs(Path.GetFileName(entry)));
        if (ours.Length == entries.Length && Close(folder))
            return;
        foreach (var entry in ours)
            Close(entry);
    }

    /// <summary>Opens a file that is closed to others when it is made here.</summary>
    public static FileStream OpenFile(string path, FileMode mode, FileShare share = FileShare.None)
    {
        var options = new FileStreamOptions { Mode = mode, Access = FileAccess.ReadWrite, Share = share, BufferSize = 0 };
        if (!OperatingSystem.IsWindows())
            options.UnixCreateMode = UnixFileMode.UserRead | UnixFileMode.UserWrite;
        return new FileStream(path, options);
    }

    /// <returns>False when it belongs to somebody else, who alone can close it.</returns>
    static bool Close(string path)
    {
        if (OperatingSystem.IsWindows())
            return true;
        try
        {
            var mode = File.GetUnixFileMode(path);
            if ((mode & ~Owner) != 0)
                File.SetUnixFileMode(path, mode & Owner);
            return true;
        }
        catch (Exception problem) when (problem is UnauthorizedAccessException or IOException)
        {
            return false;
        }
    }
}
