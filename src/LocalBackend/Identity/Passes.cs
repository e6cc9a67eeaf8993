using System.Security.Cryptography;
using System.Text;

namespace Drayline.LocalBackend.Identity;

/// <summary>Who sent a signed request.</summary>
/// <param name="IsGuest">An installation that has not said yet which player it belongs to.</param>
readonly record struct Caller(string Identity, bool IsGuest);

/// <summary>The temporary keys with which a client signs its requests.</summary>
readonly record struct SigningKeys(string AccessKey, string SecretKey, string SessionToken, long Expiration);

/// <summary>
/// Makes and reads the passes of the backend. A pass carries its own proof, so no list of sessions is kept
/// and credentials outlive a restart of the backend.
/// </summary>
sealed class Passes(byte[] key)
{
    const string Guest = "guest";
    const string Player = "player";
    const string Login = "login";

    static readonly TimeSpan SessionTime = TimeSpan.FromHours(1);
    static readonly TimeSpan LoginTime = TimeSpan.FromMinutes(15);

    // A client may still be using credentials that it was about to renew.
    static readonly TimeSpan Grace = TimeSpan.FromMinutes(5);

    /// <summary>Proves to the identity service that its bearer is the player of this identity.</summary>
    public string LoginToken(string identity, DateTimeOffset now) => Seal(Login, identity, (now + LoginTime).ToUnixTimeSeconds());

    public bool IsLoginFor(string identity, string token, DateTimeOffset now) =>
        Open(token) is { Kind: Login } pass && pass.Identity == identity && now.ToUnixTimeSeconds() < pass.End;

    public SigningKeys Issue(Caller caller, DateTimeOffset now)
    {
        var end = (now + SessionTime).ToUnixTimeSeconds();
        var token = Seal(caller.IsGuest ? Guest : Player, caller.Identity, end);
        return KeysOf(token, end);
    }

    /// <summary>Null for a token that this backend never gave out.</summary>
    public (Caller Caller, SigningKeys Keys, bool HasEnded)? Recognise(string? token, DateTimeOffset now)
    {
        if (token is null || Open(token) is not { Kind: Guest or Player } pass)
            return null;
        return (new Caller(pass.Identity, pass.Kind == Guest), KeysOf(token, pass.End), now >= DateTimeOffset.FromUnixTimeSeconds(pass.End) + Grace);
    }

    SigningKeys KeysOf(string token, long end) =>
        new("DRAY" + Convert.ToHexString(Hash("access " + token), 0, 8), Convert.ToBase64String(Hash("secret " + token)), token, end);

    string Seal(string kind, string identity, long end)
    {
        var pass = $"{kind}/{identity}/{end}";
        return $"{pass}/{Convert.ToHexStringLower(Hash("pass " + pass))}";
    }

    (string Kind, string Identity, long End)? Open(string token)
    {
        var seal = token.LastIndexOf('/');
        if (seal < 0 || !CryptographicOperations.FixedTimeEquals(
            Encoding.UTF8.GetBytes(token[(seal + 1)..]), Encoding.UTF8.GetBytes(Convert.ToHexStringLower(Hash("pass " + token[..seal])))))
            return null;
        return token.Split('/') is [var kind, var identity, var end, _] ? (kind, identity, long.Parse(end)) : null;
    }

    byte[] Hash(string text) => HMACSHA256.HashData(key, Encoding.UTF8.GetBytes(text));
}
