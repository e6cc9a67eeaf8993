using System.Buffers.Binary;
using Microsoft.Win32.SafeHandles;

namespace Drayline.LocalBackend.Store;

/// <summary>
/// Says beside the database how far it had come. SQLite takes a log that is cut, damaged or gone for changes that were never
/// finished, and drops them without a word; only this tells. It is written after a commit and never forced to the disk, so it
/// may lag behind but is never ahead.
/// </summary>
sealed class RevisionFile(string path) : IDisposable
{
    // The number, and its complement as a check.
    const int Length = 2 * sizeof(long);

    SafeFileHandle? file;

    /// <summary>Null when the file is gone or damaged.</summary>
    public long? Read()
    {
        if (!File.Exists(path) || File.ReadAllBytes(path) is not { Length: Length } bytes)
            return null;
        var revision = BinaryPrimitives.ReadInt64LittleEndian(bytes);
        return ~revision == BinaryPrimitives.ReadInt64LittleEndian(bytes.AsSpan(sizeof(long))) ? revision : null;
    }

    public void Write(long revision)
    {
        Span<byte> bytes = stackalloc byte[Length];
        BinaryPrimitives.WriteInt64LittleEndian(bytes, revision);
        BinaryPrimitives.WriteInt64LittleEndian(bytes[sizeof(long)..], ~revision);
        try
        {
            file ??= File.OpenHandle(path, FileMode.Create, FileAccess.Write);
            RandomAccess.Write(file, bytes, 0);
        }
        catch (Exception problem) when (problem is IOException or UnauthorizedAccessException)
        {
            // A full disk. The change itself is safe and must not be reported as failed; the next one writes here again.
        }
    }

    public void Dispose() => file?.Dispose();
}
