using System.Security.Cryptography;
using System.Text;

namespace AWS;

/// <summary>The receiver's side of <see cref="RequestSignature"/>.</summary>
public static class SignatureCheck
{
    /// <summary>A request may be this much older or newer than the service's clock.</summary>
    public static readonly TimeSpan Tolerance = TimeSpan.FromMinutes(5);

    public const string WrongSignature = "The request signature does not match the signature of the service.";

    /// <summary>
    /// Null when the request is signed with these keys and fresh; otherwise the message of the refusal.
    /// The client reads the service's time out of the message for a wrong time, so its form is fixed.
    /// </summary>
    public static string? Refusal(SignedEndpoint endpoint, string accessKey, string secretKey,
        string? authorization, string? requestDate, ReadOnlySpan<byte> body, DateTime now)
    {
        // The signature first: a stranger learns nothing about the clock.
        if (authorization is null || !RequestSignature.TryParseDate(requestDate, out var signedAt)
            || !IsSame(RequestSignature.Authorization(endpoint, accessKey, secretKey, requestDate!, body), authorization))
            return WrongSignature;
        return TimeRefusal(signedAt, now);
    }

    /// <summary>Compares in a time that does not tell how many characters were right.</summary>
    public static bool IsSame(string expected, string given) =>
        CryptographicOperations.FixedTimeEquals(Encoding.UTF8.GetBytes(expected), Encoding.UTF8.GetBytes(given));

    public static string? TimeRefusal(DateTime signedAt, DateTime now)
    {
        var signed = RequestSignature.FormatDate(signedAt);
        var service = RequestSignature.FormatDate(now);
        if (signedAt < now - Tolerance)
            return $"Signature expired: {signed} is now earlier than {RequestSignature.FormatDate(now - Tolerance)} ({service} - 5 min.)";
        if (signedAt > now + Tolerance)
            return $"Signature not yet current: {signed} is still later than {RequestSignature.FormatDate(now + Tolerance)} ({service} + 5 min.)";
        return null;
    }
}
