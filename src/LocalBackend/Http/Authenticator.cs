/*
 * Checks AWS-style signatures for plain HTTP requests and for websocket messages. Both
 * Authenticate overloads collect the signed parts and pass Verify a check that returns null on
 * success or the reason for refusal. Verify finds the session by its token, runs the check with
 * that session's keys and returns its Caller.
 */
using System.Text.Json.Nodes;
using AWS;
using Drayline.LocalBackend.Documents;
using Drayline.LocalBackend.Identity;
using Microsoft.Net.Http.Headers;

namespace Drayline.LocalBackend.Http;

/// <summary>Says who sent a request, and refuses one whose signature is wrong, old or of a session that has ended.</summary>
sealed class Authenticator(TokenService tokens, TimeProvider clock)
{
    static readonly SignedEndpoint Endpoint = new(RouteDocument.GraphQlHost, RouteDocument.GraphQlPath, Accounts.Region);

    /// <summary>
    /// Lower case and in alphabetical order, as Signature Version 4 orders signed headers; another
    /// order would change the computed signature.
    /// </summary>
    static readonly string[] WebSocketHeaders = ["accept", "content-encoding", "content-type", "host", "x-amz-date", "x-amz-security-token"];

    public Caller Authenticate(HttpRequest request, byte[] body)
    {
        // Read once, so that token and signature date are judged at the same moment.
        var now = clock.GetUtcNow();
        return Verify(request.Headers["X-Amz-Security-Token"], now, keys => SignatureCheck.Refusal(
            Endpoint, keys.AccessKey, keys.SecretKey, request.Headers[HeaderNames.Authorization], request.Headers["X-Amz-Date"], body, now.UtcDateTime));
    }

    /// <summary>A websocket signs a request that is never sent; its headers come as members of a JSON object.</summary>
    public Caller Authenticate(JsonObject header, string path, ReadOnlyMemory<byte> body)
    {
        var now = clock.GetUtcNow();
        var headers = WebSocketHeaders.Select(name => KeyValuePair.Create(name, TextOf(header, name))).ToArray();
        var date = TextOf(header, "x-amz-date");
        // Host, date format and signature are tested before age, so an old request with a wrong
        // signature is reported as wrong, not as old.
        return Verify(TextOf(header, "x-amz-security-token"), now, keys =>
            TextOf(header, "host") == Endpoint.Host && RequestSignature.TryParseDate(date, out var signedAt)
            && SignatureCheck.IsSame(
                RequestSignature.Authorization(path, Endpoint.Region, keys.AccessKey, keys.SecretKey, date, headers, body.Span),
                TextOf(header, "Authorization"))
                ? SignatureCheck.TimeRefusal(signedAt, now.UtcDateTime)
                : SignatureCheck.WrongSignature);
    }

    /// <summary>
    /// The order matters: the keys come from the session, and only a caller who signed with them
    /// learns that it has ended. An unknown token gets the same answer as a wrong signature.
    /// </summary>
    Caller Verify(string? token, DateTimeOffset now, Func<SigningKeys, string?> check)
    {
        if (tokens.Validate(token, now) is not { } session)
            throw new Refusal("InvalidSignatureException", SignatureCheck.WrongSignature);
        if (check(session.Keys) is { } wrong)
            throw new Refusal("InvalidSignatureException", wrong);
        if (session.HasEnded)
            throw new Refusal("ExpiredTokenException", "The security token included in the request is expired");
        return session.Caller;
    }

    /// <summary>
    /// A member that is missing or no string, such as the number 5, counts as empty text and does
    /// not throw.
    /// </summary>
    static string TextOf(JsonObject header, string name) => header[name] is JsonValue value && value.TryGetValue(out string? text) ? text : "";
}
