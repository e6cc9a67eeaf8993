using System.Globalization;
using System.Numerics;
using System.Security.Cryptography;
using System.Text;

namespace AWS;

/// <summary>Hashes and hexadecimal texts, shared by request signatures and the password sign-in.</summary>
public static class AwsUtils
{
    /// <summary>Two digits a byte; <paramref name="sized64"/> fills up with zeros to 64 digits, the size of a SHA-256 value.</summary>
    public static string ToHex(byte[] bytes, bool lowercase, bool sized64 = false)
    {
        var hex = lowercase ? Convert.ToHexStringLower(bytes) : Convert.ToHexString(bytes);
        return sized64 ? hex.PadLeft(64, '0') : hex;
    }

    public static string SHA256_from_utf8_string(string text) => Sha256(Encoding.UTF8.GetBytes(text));

    public static string SHA256_from_hex_string(string hex) => Sha256(FromHexToBytes(hex));

    public static string Sha256(ReadOnlySpan<byte> bytes) => Convert.ToHexStringLower(SHA256.HashData(bytes));

    public static byte[] HmacSha256(string data, byte[] key) => HmacSha256(Encoding.UTF8.GetBytes(data), key);

    public static byte[] HmacSha256(byte[] data, byte[] key) => HMACSHA256.HashData(key, data);

    public static byte[] FromHexToBytes(string hex) => Convert.FromHexString(hex);

    /// <summary>Whole bytes, and a first byte below 0x80, so that a reader takes the number as positive.</summary>
    public static string ToPadHex(string hex) =>
        hex.Length % 2 == 1 ? "0" + hex
        : hex.Length > 0 && hex[0] is not (>= '0' and <= '7') ? "00" + hex
        : hex;

    public static BigInteger HexToPositiveBigInteger(string hex) =>
        BigInteger.Parse("0" + hex, NumberStyles.AllowHexSpecifier, CultureInfo.InvariantCulture);

    /// <summary>The sign is random too.</summary>
    public static BigInteger GetRandomBigIntegers(int byteCount) => new(RandomNumberGenerator.GetBytes(byteCount));

    /// <summary>x to the power y modulo z, never negative.</summary>
    public static BigInteger Pow(BigInteger x, BigInteger y, BigInteger z)
    {
        var remainder = BigInteger.ModPow(x, y, z);
        return remainder.Sign < 0 ? remainder + z : remainder;
    }
}
