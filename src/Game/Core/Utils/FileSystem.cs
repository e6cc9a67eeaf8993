using System.Text;
using Velmora.Engine.Data;

namespace Velmora.FileSystem;

/// <summary>Whole files at any path, for tools; what the game keeps goes through <c>Platform.Files</c>. No write leaves half a file.</summary>
public static class FileSystem
{
    /// <summary>Nothing in the game uses it today.</summary>
    public static string LoadText(string path) => File.ReadAllText(path);

    /// <summary>Nothing in the game uses it today.</summary>
    public static void SaveText(string path, string text) => SaveBytes(path, Encoding.UTF8.GetBytes(text));

    public static void SaveBytes(string path, byte[] bytes) => SafeFile.Write(Path.GetFullPath(path), bytes);
}
