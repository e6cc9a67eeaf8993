/*
 * Reads, writes and deletes whole files below one root folder, with PathOf resolving and checking
 * each name first.
 */
namespace Velmora.Engine.Data;

public sealed class FolderFiles(string folder) : IFiles
{
    /// <summary>
    /// The closing separator matters to the comparison: with "/saves/", the path "/saves2/a" does
    /// not match.
    /// </summary>
    readonly string root = Path.GetFullPath(folder) + Path.DirectorySeparatorChar;

    public async Task<byte[]?> Read(string name)
    {
        var path = PathOf(name);
        try
        {
            return await File.ReadAllBytesAsync(path);
        }
        catch (Exception error) when (error is FileNotFoundException or DirectoryNotFoundException)
        {
            return null;
        }
    }

    public Task Write(string name, ReadOnlyMemory<byte> bytes)
    {
        var path = PathOf(name);
        // The bytes are read only when the task runs, so the caller must leave them unchanged
        // until it ends.
        return Task.Run(() => SafeFile.Write(path, bytes.Span));
    }

    public Task Delete(string name)
    {
        var path = PathOf(name);
        return Task.Run(() =>
        {
            if (File.Exists(path))
                File.Delete(path);
        });
    }

    string PathOf(string name)
    {
        // Resolves ".." before the comparison.
        var path = Path.GetFullPath(Path.Combine(root, name));
        return path.StartsWith(root, StringComparison.Ordinal)
            ? path
            : throw new ArgumentException($"The file name \"{name}\" leads out of its folder.", nameof(name));
    }
}
