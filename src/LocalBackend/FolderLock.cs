namespace Drayline.LocalBackend;

/// <summary>Two backends on one folder would each undo what the other one keeps.</summary>
sealed class FolderLock : IDisposable
{
    readonly FileStream file;

    public FolderLock(string folder)
    {
        // The key of all credentials lies here.
        if (OperatingSystem.IsWindows())
            Directory.CreateDirectory(folder);
        else
            Directory.CreateDirectory(folder, UnixFileMode.UserRead | UnixFileMode.UserWrite | UnixFileMode.UserExecute);
        var path = Path.Combine(folder, "backend.lock");
        try
        {
            file = new FileStream(path, FileMode.OpenOrCreate, FileAccess.ReadWrite, FileShare.None);
        }
        catch (IOException problem) when (File.Exists(path))
        {
            throw new FolderInUseException(folder, problem);
        }
    }

    public void Dispose() => file.Dispose();
}
