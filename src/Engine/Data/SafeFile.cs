using Velmora.Utils;

namespace Velmora.Engine.Data;

public static class SafeFile
{
    const string Unfinished = ".new";

    /// <summary>
    /// Writes beside the old file and then takes its name, so that a crash, a power cut or a full disk at any moment
    /// leaves either the old content or the new one.
    /// </summary>
    public static void Write(string path, ReadOnlySpan<byte> bytes)
    {
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        var written = path + Unfinished;
        try
        {
            using (var file = PrivateFolder.OpenFile(written, FileMode.Create))
            {
                file.Write(bytes);
                file.Flush(flushToDisk: true);
            }
            File.Move(written, path, overwrite: true);
        }
        catch
        {
            // On a full disk the half file would keep taking the space that the next try needs.
            try { File.Delete(written); }
            catch (IOException) { }
            throw;
        }
    }
}
