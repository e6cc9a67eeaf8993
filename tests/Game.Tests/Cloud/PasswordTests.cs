/*
 * Checks the client's SRP login by computing the other side of the exchange. The client supplies
 * its public value, the test answers with a salt, a public value and a block, and both derive a
 * key without the password being sent. The client's signature matches the test's only if both
 * began with the same password.
 */
using System.Numerics;
using System.Security.Cryptography;
using System.Text;
using AWS;
using Velmora.Engine.Hosts;

namespace Drayline.Game.Tests.Cloud;

public class PasswordTests
{
    /// <summary>The pool's side: it knows a verifier of the password and a random number, and must come to the same key.</summary>
    [Theory]
    [InlineData("correct", true)]
    [InlineData("wrong", false)]
    public void ThePoolRecognisesThePassword(string typed, bool isRight)
    {
        using var host = HeadlessHost.Start();
        var client = new SRP("driver", typed, "region_Pool", "client", "");
        var parameters = (Dictionary<string, string>)client.get_auth_params()["AuthParameters"];
        var a = AwsUtils.HexToPositiveBigInteger(parameters["SRP_A"]);

        const string salt = "a1b2c3";
        var n = AwsUtils.HexToPositiveBigInteger(SRP.Prime);
        var k = AwsUtils.HexToPositiveBigInteger(AwsUtils.SHA256_from_hex_string("00" + SRP.Prime + "02"));
        // The hash covers the pool's name after the underscore, the user, a colon and the
        // password. It uses the right password in both cases, whatever was typed.
        var x = AwsUtils.HexToPositiveBigInteger(
            AwsUtils.SHA256_from_hex_string("00" + salt + AwsUtils.SHA256_from_utf8_string("Pooldriver:correct")));
        var verifier = BigInteger.ModPow(2, x, n);
        var secret = new BigInteger(RandomNumberGenerator.GetBytes(64), isUnsigned: true);
        // Contains the verifier, which the client can take out again only if it derives the same x
        // from its password.
        var b = (k * verifier + BigInteger.ModPow(2, secret, n)) % n;
        var u = SRP.calculate_u(a, b);
        // Both sides reach 2 to the power of secret * (a's exponent + u * x), modulo n. The bytes
        // need their sign byte, since they are hashed: 127 is 7f, but 128 is 00 80.
        var key = SRP.compute_hkdf(Bytes(BigInteger.ModPow(a * BigInteger.ModPow(verifier, u, n), secret, n)), Bytes(u));

        var block = "block"u8.ToArray();
        var answers = (Dictionary<string, string>)client.process_challenge(
            "driver", salt, b.ToString("x"), Convert.ToBase64String(block))["ChallengeResponses"];
        Assert.Equal("Tue Mar 5 09:00:00 UTC 2024", answers["TIMESTAMP"]);
        // The signature covers the decoded bytes of the block, although the challenge carries it
        // as Base64.
        byte[] signed = [.. "Pooldriver"u8, .. block, .. Encoding.UTF8.GetBytes(answers["TIMESTAMP"])];
        Assert.Equal(isRight, answers["PASSWORD_CLAIM_SIGNATURE"] == Convert.ToBase64String(AwsUtils.HmacSha256(signed, key)));
    }

    /// <summary>As in the protocol: big-endian, with a leading zero where the first bit would look like a sign.</summary>
    static byte[] Bytes(BigInteger value) => value.ToByteArray(isUnsigned: false, isBigEndian: true);
}
