using System.IO.Compression;
using System.Text;

namespace Velmora.Utils;

/// <summary>Text as gzip, and as Base64 of that: the form in which replays, truck looks and data files travel.</summary>
public static class Compression
{
    /// <summary>Far above every text of our own, and small enough that a stranger's text cannot fill the memory.</summary>
    public const int MaxTextBytes = 64 << 20;

    // The platform's writer gives no bytes at all for an empty text, which no reader takes.
    static readonly byte[] PackedNothing = [0x1F, 0x8B, 8, 0, 0, 0, 0, 0, 0, 0xFF, 3, 0, 0, 0, 0, 0, 0, 0, 0, 0];

    public static byte[] CompressGZip(byte[] bytes)
    {
        ArgumentNullException.ThrowIfNull(bytes);
        if (bytes.Length == 0)
            return [.. PackedNothing];

        using var packed = new MemoryStream();
        using (var gzip = new GZipStream(packed, CompressionLevel.Optimal))
            gzip.Write(bytes);
        return packed.ToArray();
    }

    public static byte[] CompressGZip(string text, Encoding encoding) => CompressGZip(encoding.GetBytes(text));

    public static string CompressBase64(string text, Encoding encoding) => Convert.ToBase64String(CompressGZip(text, encoding));

    /// <summary>Fails with <see cref="InvalidDataException"/> when the bytes are no gzip or unpack to more than <paramref name="maxBytes"/>.</summary>
    public static string DecompressGZip(byte[] bytes, Encoding encoding, int maxBytes = MaxTextBytes)
    {
        ArgumentNullException.ThrowIfNull(bytes);
        // The platform's reader would take this for an empty text.
        if (bytes.Length == 0)
            throw new InvalidDataException("There are no packed bytes");

        using var gzip = new GZipStream(new MemoryStream(bytes), CompressionMode.Decompress);
        using var unpacked = new MemoryStream();
        var buffer = new byte[81920];
        for (int count; (count = gzip.Read(buffer)) > 0;)
        {
            if (unpacked.Length + count > maxBytes)
                throw new InvalidDataException($"The packed text is longer than {maxBytes} bytes");
            unpacked.Write(buffer, 0, count);
        }
        unpacked.Position = 0;
        using var reader = new StreamReader(unpacked, encoding, detectEncodingFromByteOrderMarks: true);
        return reader.ReadToEnd();
    }

    public static string DecompressGZip(string text, Encoding encoding) => DecompressGZip(encoding.GetBytes(text), encoding);

    public static string DecompressBase64(string text, Encoding encoding, int maxBytes = MaxTextBytes) =>
        DecompressGZip(Convert.FromBase64String(text), encoding, maxBytes);
}
