using System.Security.Cryptography;
using System.Text;
using Velmora.Utils;

namespace Drayline.LocalBackend.Documents;

/// <param name="Body">The text as gzip in Base64.</param>
/// <param name="Tag">Clients keep the body and compare this with the hash of their copy.</param>
sealed record DataFile(string Body, string Tag)
{
    /// <summary>As it is sent: all downloads share it.</summary>
    public byte[] Bytes { get; } = Encoding.ASCII.GetBytes(Body);

    public static DataFile Pack(string text) => From(Compression.CompressBase64(text, Encoding.UTF8));

    public static DataFile From(string body) => new(body, $"\"{Convert.ToHexStringLower(MD5.HashData(Encoding.UTF8.GetBytes(body)))}\"");

    public string Unpack() => Compression.DecompressBase64(Body, Encoding.UTF8);
}
