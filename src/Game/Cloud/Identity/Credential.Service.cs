/*
 * Fetches identities and temporary credentials from the identity service over HTTP. Both calls
 * build a small JSON request and pass it to Ask, which adds logins and headers and posts it
 * through CredentialsWebRequestHandler. An answer that is no success becomes an exception there,
 * and its type steers the callers: StoredIdentity deletes its stored id on
 * CognitoResourceNotFoundException. An id must exist before credentials can be asked for.
 */
using System.Text;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;
using Velmora.Engine.Data;

namespace AWS;

// The two calls of the identity service.
public static partial class Credential
{
    /// <summary>
    /// Refusal looks for this exact text anywhere in the body, upper and lower case included.
    /// </summary>
    const string ExpiredToken = "The security token included in the request is expired";

    static readonly TimeSpan _identityTime = TimeSpan.FromSeconds(30);

    /// <summary>Without logins the service makes a new identity.</summary>
    public static async Task<string> CognitoGetId(Dictionary<string, string>? logins, CancellationToken cancellationToken)
    {
        var answer = await Ask("GetId", new JObject { ["IdentityPoolId"] = BackendSettings.CognitoIdentityPoolId }, logins,
            cancellationToken);
        return (string?)answer["IdentityId"] ?? throw new Exception("The identity service gave no identity");
    }

    public static async Task<ImmutableCredentials> CognitoCredentialsForIdentity(
        string identityId, Dictionary<string, string>? logins, CancellationToken cancellationToken)
    {
        var answer = await Ask("GetCredentialsForIdentity", new JObject { ["IdentityId"] = identityId }, logins,
            cancellationToken);
        var credentials = answer["Credentials"];
        // A missing Credentials or Expiration member gives null and throws here, so the next
        // statement can use credentials without a check.
        var end = (long?)credentials?["Expiration"] ?? throw new Exception("The identity service gave no credentials");
        // Missing keys or a missing token are refused by the constructor. Only null logins count
        // as unauthenticated; an empty dictionary would not.
        return new ImmutableCredentials((string?)answer["IdentityId"], (string?)credentials!["AccessKeyId"],
            (string?)credentials["SecretKey"],
            (string?)credentials["SessionToken"], TimeHelpers.TimeStampToDataTime(end), authenticated: logins != null);
    }

    static async Task<JObject> Ask(string operation, JObject request, Dictionary<string, string>? logins,
        CancellationToken cancellationToken)
    {
        // With null logins the member is left out altogether, not sent empty.
        if (logins != null)
            request["Logins"] = JObject.FromObject(logins);
        var answer = await CredentialsWebRequestHandler(new HttpCall("POST", CloudSettings.Current.IdentityAddress)
        {
            Body = Encoding.UTF8.GetBytes(request.ToString(Formatting.None)),
            Headers =
            [
                new("Content-Type", "application/x-amz-json-1.1"),
                new("X-AMZ-TARGET", CloudSettings.Current.IdentityTarget + operation),
                new("X-Amz-Date", RequestSignature.FormatDate(SigningDateTime.Get)),
            ],
            TimeOut = _identityTime,
        }, cancellationToken);
        return JObject.Parse(answer.Text);
    }

    public static async Task<HttpAnswer> CredentialsWebRequestHandler(HttpCall request, CancellationToken cancellationToken)
    {
        var answer = await Transfer.Send(request, nameof(CredentialsWebRequestHandler), cancellationToken);
        return answer.Outcome switch
        {
            HttpOutcome.Success => answer,
            HttpOutcome.ConnectionError => throw BackendNetworkErrorException.Logged(answer),
            _ => throw Refusal(answer),
        };
    }

    static Exception Refusal(HttpAnswer answer)
    {
        // The order decides. A whole service error comes first, then the expired token text, then
        // a body that gave no error object: "" or an HTML page leaves error null and counts as a
        // network failure. JSON that is not whole ends as a plain exception carrying the body.
        var body = answer.Text;
        CognitoError? error = null;
        try
        {
            error = JsonConvert.DeserializeObject<CognitoError>(body);
        }
        catch (JsonException)
        {
            // Not the service's own form; the text decides.
        }
        return error is { IsWhole: true } ? error.ToException()
            : body.Contains(ExpiredToken) ? new BackendRetryHttpRequestException(body)
            // A gateway in trouble says nothing or a page: that is no answer of the service.
            : error is null ? BackendNetworkErrorException.Logged(answer)
            : new Exception(body);
    }
}
