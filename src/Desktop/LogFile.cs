using Velmora.Engine;
using Velmora.Utils;

namespace Drayline.Desktop;

/// <summary>The log of this run among the player's files, and that of the run before: a player has no terminal to look at.</summary>
sealed class LogFile : IDisposable
{
    /// <summary>Letters. A fault that comes again in every frame must not fill the disk.</summary>
    const int Longest = 4 << 20;

    readonly StreamWriter writer;
    int length;

    LogFile(StreamWriter writer)
    {
        this.writer = writer;
        Log.Written += Write;
    }

    /// <returns>None where it cannot be written; the game runs all the same.</returns>
    public static LogFile? Open(string folder)
    {
        var file = Path.Combine(folder, "log.txt");
        try
        {
            Directory.CreateDirectory(folder);
            if (File.Exists(file))
                File.Move(file, Path.Combine(folder, "log-before.txt"), overwrite: true);
            return new(new(PrivateFolder.OpenFile(file, FileMode.Create, FileShare.Read)) { AutoFlush = true });
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            Log.Warn($"No log is kept in {folder}: {error.Message}");
            return null;
        }
    }

    void Write(LogLevel level, string text)
    {
        lock (writer)
        {
            if (length > Longest)
                return;
            length += text.Length;
            try
            {
                writer.WriteLine(level == LogLevel.Info ? Log.Plain(text) : $"{level}: {Log.Plain(text)}");
            }
            catch (IOException)
            {
                // The disk is full, and there is no other place to say so.
                length = int.MaxValue;
            }
        }
    }

    public void Dispose()
    {
        Log.Written -= Write;
        lock (writer)
        {
            length = int.MaxValue;
            writer.BaseStream.Dispose();
        }
    }
}
