using System.Security.Cryptography;
using System.Text;

namespace Drayline.LocalBackend.Identity;

/// <summary>
/// Issues and validates the tokens of the backend. A token carries its own signature, so no list of sessions is kept
/// and credentials outlive a restart of the backend.
/// </summary>
sealed class TokenService(byte[] key)
{
    const string Guest = "guest";
    const string Player = "player";
    const string Login = "login";

    static readonly TimeSpan SessionTime = TimeSpan.FromHours(1);
    static readonly TimeSpan LoginTime = TimeSpan.FromMinutes(15);

    // A client may still be using credentials that it was about to renew.
    static readonly TimeSpan Grace = TimeSpan.FromMinutes(5);

    /// <summary>Proves to the identity service that its bearer is the player of this identity.</summary>
    public string LoginToken(string identity, DateTimeOffset now) => Sign(Login, identity, (now + LoginTime).ToUnixTimeSeconds());

    public bool IsLoginFor(string identity, string token, DateTimeOffset now) =>
        Verify(token) is { Kind: Login } claims && claims.Identity == identity && now.ToUnixTimeSeconds() < claims.End;

    public SigningKeys Issue(Caller caller, DateTimeOffset now)
    {
        var end = (now + SessionTime).ToUnixTimeSeconds();
        var token = Sign(caller.IsGuest ? Guest : Player, caller.Identity, end);
        return KeysOf(token, end);
    }

    /// <summary>Null for a token that this backend never gave out.</summary>
    public (Caller Caller, SigningKeys Keys, bool HasEnded)? Validate(string? token, DateTimeOffset now)
    {
        if (token is null || Verify(token) is not { Kind: Guest or Player } claims)
            return null;
        return (new Caller(claims.Identity, claims.Kind == Guest), KeysOf(token, claims.End), now >= DateTimeOffset.FromUnixTimeSeconds(claims.End) + Grace);
    }

    SigningKeys KeysOf(string token, long end) =>
        new("DRAY" + Convert.ToHexString(Hash("access " + token), 0, 8), Convert.ToBase64String(Hash("secret " + token)), token, end);

    string Sign(string kind, string identity, long end)
    {
        var claims = $"{kind}/{identity}/{end}";
        return $"{claims}/{Convert.ToHexStringLower(Hash("pass " + claims))}";
    }

    (string Kind, string Identity, long End)? Verify(string token)
    {
        var slash = token.LastIndexOf('/');
        if (slash < 0 || !CryptographicOperations.FixedTimeEquals(
            Encoding.UTF8.GetBytes(token[(slash + 1)..]), Encoding.UTF8.GetBytes(Convert.ToHexStringLower(Hash("pass " + token[..slash])))))
            return null;
        return token.Split('/') is [var kind, var identity, var end, _] ? (kind, identity, long.Parse(end)) : null;
    }

    byte[] Hash(string text) => HMACSHA256.HashData(key, Encoding.UTF8.GetBytes(text));
}
