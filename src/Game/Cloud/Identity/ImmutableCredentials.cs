namespace AWS;

/// <summary>One set of temporary credentials. The secret key derives signing keys and is never stored or logged.</summary>
public sealed class ImmutableCredentials
{
    static readonly TimeSpan _renewedBefore = TimeSpan.FromMinutes(5);

    public ImmutableCredentials(string? identityId, string? accessKey, string? secretKey, string? token, DateTime expiration,
        bool authenticated)
    {
        if (string.IsNullOrEmpty(accessKey) || string.IsNullOrEmpty(secretKey) || string.IsNullOrEmpty(token))
            throw new Exception("ImmutableCredentials initialize failed");
        IdentityId = identityId ?? "";
        AccessKey = accessKey;
        SecretKey = secretKey;
        Token = token;
        Expiration = expiration;
        Authenticated = authenticated;
    }

    public string IdentityId { get; }
    public string AccessKey { get; }
    public string SecretKey { get; }
    public string Token { get; }
    public DateTime Expiration { get; }

    /// <summary>They belong to the player, not just to this installation.</summary>
    public bool Authenticated { get; }

    /// <summary>Early enough that no request on its way meets the real end.</summary>
    public bool IsExpired => SigningDateTime.Get >= Expiration - _renewedBefore;
}
