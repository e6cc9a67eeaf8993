/*
 * Computes the client's half of the Secure Remote Password exchange. The constructor draws the
 * secret exponent a and derives the public value A from it; get_auth_params puts A into the
 * opening message. When the server has answered with its salt, its value B and a secret block,
 * process_challenge derives the shared key and signs the reply with it. Both steps need the same
 * instance, as the key only comes out right with the a behind the A that was sent.
 */
using System.Globalization;
using System.Numerics;
using System.Text;

namespace AWS;

/// <summary>
/// The client's side of a password sign-in at a user pool: the password itself never leaves the device. It makes the texts to
/// send and sends nothing.
/// Nothing in the game uses it today.
/// </summary>
public sealed class SRP
{
    const string _g_hex = "2";

    /// <summary>The 3072-bit group of RFC 3526.</summary>
    public const string Prime =
        "FFFFFFFFFFFFFFFFC90FDAA22168C234C4C6628B80DC1CD129024E088A67CC74020BBEA63B139B22514A08798E3404DD" +
        "EF9519B3CD3A431B302B0A6DF25F14374FE1356D6D51C245E485B576625E7EC6F44C42E9A637ED6B0BFF5CB6F406B7ED" +
        "EE386BFB5A899FA5AE9F24117C4B1FE649286651ECE45B3DC2007CB8A163BF0598DA48361C55D39A69163FA8FD24CF5F" +
        "83655D23DCA3AD961C62F356208552BB9ED529077096966D670C354E4ABC9804F1746C08CA18217C32905E462E36CE3B" +
        "E39E772C180E86039B2783A2EC07A28FB5C55DF06F4C52C9DE2BCBF6955817183995497CEA956AE515D2261898FA0510" +
        "15728E5A8AAAC42DAD33170D04507A33A85521ABDF1CBA64ECFB850458DBEF0A8AEA71575D060C7DB3970F85A6E1E4C7" +
        "ABF5AE8CDB0933D71E8C94E04A25619DCEE3D2261AD2EE6BF12FFA06D98A0864D87602733EC86A64521F2B18177B200C" +
        "BBE117577A615D6C770988C0BAD946E208E24FA074E5AB3143DB5BFCE0FD108E4B82D120A93AD2CAFFFFFFFFFFFFFFFF";

    const int SmallABytes = 128;
    /// <summary>
    /// The first 16 of the 32 bytes of an HMAC-SHA256 become the key.
    /// </summary>
    const int KeyBytes = 16;

    readonly string _username;
    readonly string _password;
    readonly string _client_id;
    readonly string _client_secret;
    readonly BigInteger _big_n = AwsUtils.HexToPositiveBigInteger(Prime);
    readonly BigInteger _g = AwsUtils.HexToPositiveBigInteger(_g_hex);
    /// <summary>
    /// k is the hash of N followed by g, as bytes. The "00" is there because the prime starts with
    /// F and would read as negative with a sign; the "0" makes g the full byte 02.
    /// </summary>
    readonly BigInteger _k = AwsUtils.HexToPositiveBigInteger(AwsUtils.SHA256_from_hex_string("00" + Prime + "0" + _g_hex));
    readonly BigInteger _small_a_value;
    readonly BigInteger _large_a_value;

    /// <param name="client_secret">May be empty.</param>
    public SRP(string username, string password, string pool_id, string client_id, string client_secret)
    {
        _username = username;
        _password = password;
        this.pool_id = pool_id;
        _client_id = client_id;
        _client_secret = client_secret;
        // Must come before calculate_a, which reads it.
        _small_a_value = generate_random_small_a();
        _large_a_value = calculate_a();
    }

    public string pool_id { get; }

    /// <summary>
    /// Takes the part after the first underscore: "region_Ab" gives "Ab". An id without an
    /// underscore passes the constructor and throws only when a challenge is processed.
    /// </summary>
    string PoolName =>
        pool_id.Split('_') is [_, var name, ..] ? name : throw new Exception("The pool id has no name behind its region");

    /// <summary>
    /// Abs and the remainder bring the number into the range 0 to N - 1, whatever its sign was.
    /// </summary>
    BigInteger generate_random_small_a() => BigInteger.Abs(AwsUtils.GetRandomBigIntegers(SmallABytes)) % _big_n;

    BigInteger calculate_a()
    {
        var a = AwsUtils.Pow(_g, _small_a_value, _big_n);
        // An A that is a multiple of N would make the server's shared secret zero whatever the
        // password is.
        return a % _big_n != 0 ? a : throw new Exception("SPR: Safety check for A failed");
    }

    /// <summary>
    /// Base64 of an HMAC-SHA256 over user name and client id, joined without a separator, with the
    /// client secret as key.
    /// </summary>
    public static string get_secret_hash(string username, string client_id, string client_secret) =>
        Convert.ToBase64String(AwsUtils.HmacSha256(username + client_id, Encoding.UTF8.GetBytes(client_secret)));

    public Dictionary<string, object> get_auth_params() => new()
    {
        ["AuthParameters"] = new Dictionary<string, string>
        {
            ["USERNAME"] = _username,
            ["SRP_A"] = HexOf(_large_a_value),
            ["SECRET_HASH"] = _client_secret.Length > 0 ? get_secret_hash(_username, _client_id, _client_secret) : "",
        },
        ["ClientId"] = _client_id,
        ["AuthFlow"] = "USER_SRP_AUTH",
    };

    /// <summary>A leading zero keeps the number positive for whoever reads it with a sign.</summary>
    static string HexOf(BigInteger value)
    {
        // Zeros are trimmed first so that exactly one is put back where needed: 127 gives "7f",
        // 255 gives "0ff" and 0 gives "0". The number of digits may be odd, so hashing goes
        // through PaddedHexOf.
        var hex = value.ToString("x", CultureInfo.InvariantCulture).TrimStart('0');
        return hex.Length == 0 || hex[0] >= '8' ? "0" + hex : hex;
    }

    static string PaddedHexOf(BigInteger value) => AwsUtils.ToPadHex(HexOf(value));

    /// <summary>
    /// Hashes A before B. The server does the same, so another order or padding would give another
    /// key.
    /// </summary>
    public static BigInteger calculate_u(BigInteger big_a, BigInteger big_b) =>
        AwsUtils.HexToPositiveBigInteger(AwsUtils.SHA256_from_hex_string(PaddedHexOf(big_a) + PaddedHexOf(big_b)));

    /// <summary>
    /// HKDF with a single round: the salt keys the extraction, then the label and the counter byte
    /// 1 are expanded. One block of 32 bytes is enough for KeyBytes.
    /// </summary>
    public static byte[] compute_hkdf(byte[] ikm, byte[] salt)
    {
        var prk = AwsUtils.HmacSha256(ikm, salt);
        return AwsUtils.HmacSha256([.. "Caldera Derived Key"u8, 1], prk)[..KeyBytes];
    }

    public byte[] get_password_authentication_key(string username, string password, string server_b_value, string salt)
    {
        var big_b = AwsUtils.HexToPositiveBigInteger(server_b_value);
        var u = calculate_u(_large_a_value, big_b);
        // With u at 0 the exponent a + u * x would lose its password part.
        if (u == 0)
            throw new Exception("SRP: U cannot be zero.");
        // For pool name "Ab" and user "joe" the hashed text starts with "Abjoe:"; nothing
        // separates pool and user.
        var identity = AwsUtils.SHA256_from_utf8_string($"{PoolName}{username}:{password}");
        var x = AwsUtils.HexToPositiveBigInteger(AwsUtils.SHA256_from_hex_string(AwsUtils.ToPadHex(salt) + identity));
        // B holds k * g^x plus the server's own power of g, so the subtraction leaves that power.
        // The difference is normally negative, as k * g^x is not reduced; HexOf relies on Pow
        // giving a result from 0 to N - 1.
        var s = AwsUtils.Pow(big_b - _k * AwsUtils.Pow(_g, x, _big_n), _small_a_value + u * x, _big_n);
        return compute_hkdf(AwsUtils.FromHexToBytes(PaddedHexOf(s)), AwsUtils.FromHexToBytes(PaddedHexOf(u)));
    }

    public Dictionary<string, object> process_challenge(string user_id_for_srp, string salt_hex, string srp_b_hex,
        string secret_block_b64)
    {
        // Taken once, since the signed message and TIMESTAMP must hold the same text. The day has
        // no leading zero and the names are the invariant English ones.
        var timestamp = SigningDateTime.Get.ToString("ddd MMM d HH:mm:ss 'UTC' yyyy", CultureInfo.InvariantCulture);
        // The user id comes from the challenge, not from the constructor, and is used throughout
        // the reply; the password is the constructor's.
        var key = get_password_authentication_key(user_id_for_srp, _password, srp_b_hex, salt_hex);
        // The server rebuilds these bytes to check the signature, so the order counts and the
        // secret block goes in decoded, though it is returned as Base64.
        byte[] message =
        [
            .. Encoding.UTF8.GetBytes(PoolName), .. Encoding.UTF8.GetBytes(user_id_for_srp),
            .. Convert.FromBase64String(secret_block_b64), .. Encoding.UTF8.GetBytes(timestamp),
        ];
        var responses = new Dictionary<string, string>
        {
            ["TIMESTAMP"] = timestamp,
            ["USERNAME"] = user_id_for_srp,
            ["PASSWORD_CLAIM_SECRET_BLOCK"] = secret_block_b64,
            ["PASSWORD_CLAIM_SIGNATURE"] = Convert.ToBase64String(AwsUtils.HmacSha256(message, key)),
        };
        if (_client_secret.Length > 0)
            responses["SECRET_HASH"] = get_secret_hash(user_id_for_srp, _client_id, _client_secret);
        return new()
        {
            ["ChallengeResponses"] = responses,
            ["ClientId"] = _client_id,
            ["ChallengeName"] = "PASSWORD_VERIFIER",
        };
    }
}
