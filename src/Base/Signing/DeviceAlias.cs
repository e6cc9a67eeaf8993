using System.Security.Cryptography;
using System.Text;

namespace Velmora.Utils;

/// <summary>A device's id opens its account, so each outside backend hears another one, from which the others cannot be worked out.</summary>
public static class DeviceAlias
{
    /// <summary>The form of the id that a device makes for itself. An alias is twice as long.</summary>
    public static bool IsOwnId(string text) => text.Length == 32 && text.All(char.IsAsciiHexDigitLower);

    /// <param name="backend">Its address as the player names it, like 10.0.0.2:5080.</param>
    public static string For(string ownId, string backend) =>
        Convert.ToHexStringLower(HMACSHA256.HashData(Encoding.UTF8.GetBytes(ownId), Encoding.UTF8.GetBytes(backend)));
}
