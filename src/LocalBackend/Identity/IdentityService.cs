/*
 * Gives out identities and the keys to use them, as two operations that Handle tells apart by the
 * end of the target. A new installation calls GetId first, which stores a guest, and then
 * GetCredentialsForIdentity with the id it got; a player brings a login token as well. Nothing is
 * locked here: Router holds the store's lock around Handle. Bad requests come back as a status and
 * a JSON error instead of an exception.
 */
using System.Text.Json;
using System.Text.Json.Nodes;

namespace Drayline.LocalBackend.Identity;

/// <summary>Gives identities to installations, and temporary signing keys to identities.</summary>
sealed class IdentityService(BackendServices services)
{
    /// <summary>The pool of this game's identities.</summary>
    public const string Pool = Accounts.Region + ":3f0c9a52-6c1e-4d0b-8a57-2f6be1d94c70";

    /// <param name="target">Ends in the name of the operation.</param>
    /// <returns>The HTTP status and the JSON answer.</returns>
    public (int Status, JsonObject Answer) Handle(string target, byte[] body)
    {
        JsonNode? request;
        try
        {
            request = JsonNode.Parse(body);
            // Only what follows the last dot counts: Some.Service.GetId asks for GetId, as does
            // GetId alone.
            return target.Split('.')[^1] switch
            {
                "GetId" => GetId((string?)request?["IdentityPoolId"]),
                "GetCredentialsForIdentity" => GetCredentials((string?)request?["IdentityId"], request?["Logins"] as JsonObject),
                _ => Error("InvalidParameterException", "There is no such operation."),
            };
        }
        catch (Exception problem) when (problem is JsonException or InvalidOperationException or ArgumentException)
        {
            // A member of the wrong kind, such as a number for IdentityId, throws in the cast and
            // lands here too.
            return Error("InvalidParameterException", "The request cannot be read.");
        }
    }

    (int, JsonObject) GetId(string? pool)
    {
        if (pool != Pool)
            return Error("ResourceNotFoundException", "There is no such identity pool.");
        // Making a guest first deletes up to 20 old ones, so both changes belong in one
        // transaction.
        return (200, new JsonObject { ["IdentityId"] = services.Store.InTransaction(() => services.Accounts.NewIdentity(isPlayer: false)) });
    }

    (int, JsonObject) GetCredentials(string? identity, JsonObject? logins)
    {
        // IsPlayer has three results: null means unknown and is refused here, false is a guest,
        // and true is a player, who must prove it below.
        if (identity is null || services.Accounts.IsPlayer(identity) is not { } isPlayer)
            return Error("ResourceNotFoundException", "There is no such identity.");
        var now = services.Clock.GetUtcNow();
        // Players need the token that the sign-in gave them; the provider's name does not matter, there is only one.
        if (isPlayer && !(logins?.Any(login => login.Value is JsonValue token && token.TryGetValue(out string? text) && services.Tokens.IsLoginFor(identity, text, now)) ?? false))
            return Error("NotAuthorizedException", "The login token is not valid for this identity.");

        var keys = services.Tokens.Issue(new Caller(identity, IsGuest: !isPlayer), now);
        return (200, new JsonObject
        {
            ["IdentityId"] = identity,
            ["Credentials"] = new JsonObject
            {
                ["AccessKeyId"] = keys.AccessKey,
                ["SecretKey"] = keys.SecretKey,
                ["SessionToken"] = keys.SessionToken,
                ["Expiration"] = keys.Expiration,
            },
        });
    }

    static (int, JsonObject) Error(string type, string message) => (400, new JsonObject { ["__type"] = type, ["message"] = message });
}
