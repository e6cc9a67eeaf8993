using Newtonsoft.Json.Linq;
using Velmora.Engine.Data;

namespace AWS;

/// <summary>
/// The player's identity. Each installation has an identity of its own, which only asks the backend who plays here; the backend
/// answers with the player's identity and a token for it, and that gives the credentials that sign everything else.
/// </summary>
public static partial class Credential
{
    /// <summary>Twice as long as any. Damaged preferences can hold more than a service would read.</summary>
    const int LongestIdentity = 128;

    static readonly TimeSpan _routeTime = TimeSpan.FromSeconds(30);

    sealed class State
    {
        public ImmutableCredentials? player;
        public ImmutableCredentials? installation;
        public readonly SemaphoreSlim signIn = new(1, 1);

        public readonly string platform = Velmora.Engine.Platform.Application.Platform;
        public readonly string device = Velmora.Engine.Platform.Device.Id;
        public readonly string hardware = SystemInfoUtils.GetShortSystemInfoDictionaryJson();

        /// <summary>The other accounts that the last connects have found, with the social tokens that lead to them.</summary>
        public readonly Dictionary<ProfileMergeSource, (ImmutableCredentials Credentials, string SocialToken)> others = [];
    }

    static readonly PerHost<State> _state = new(() => new State());

    public static string Platform => _state.Value.platform;
    public static string Device => _state.Value.device;

    /// <summary>A quoted text already.</summary>
    public static string Hardware => _state.Value.hardware;

    static string UserIdPreferencesKey => BackendSettings.CognitoIdentityPoolId;
    static string UnauthUserIdPreferencesKey => BackendSettings.CognitoIdentityPoolId + "_unauth";

    /// <summary>The player's credentials; signs in when there are none or their end is near. One sign-in at a time.</summary>
    public static async Task<ImmutableCredentials> Get(CancellationToken cancellationToken)
    {
        var state = _state.Value;
        await state.signIn.WaitAsync(cancellationToken);
        try
        {
            if (state.player is { IsExpired: false } cached)
                return cached;
            if (!BackendSettings.IsReady && BackendSettings.ServerConfigUrl.Length > 0)
                await RouteConfigDownload(null, cancellationToken);
            if (!BackendSettings.IsReady)
                throw new Exception("Backend settings not initialized");

            var logins = new Dictionary<string, string>();
            var identityId = await DeviceLoginUnauthTask(logins, cancellationToken);
            return _CredentialsCaching(await CognitoCredentialsForIdentity(identityId, logins, cancellationToken));
        }
        finally
        {
            state.signIn.Release();
        }
    }

    public static ImmutableCredentials _CredentialsCaching(ImmutableCredentials credentials) => _state.Value.player = credentials;

    /// <summary>The service no longer takes them, so the next request must sign in anew.</summary>
    public static void DropCachedCredentials()
    {
        _state.Value.player = null;
        _state.Value.installation = null;
    }

    /// <summary>Asks the backend who plays on this device.</summary>
    public static async Task<string> DeviceLoginUnauthTask(Dictionary<string, string> logins, CancellationToken cancellationToken)
    {
        var store = Velmora.Engine.Platform.Store;
        var knownId = KnownIdentity(UserIdPreferencesKey);
        var installation = await GetUnauthCredentials(cancellationToken);
        var previous = knownId is null ? "" : $", PrevUserId: {GraphQLText.Quote(knownId)}";
        var answer = await Mutate("auth", $"{DeviceArguments}, Hardware: {Hardware}{previous}", "{ IdentityId Token }",
            installation, cancellationToken);
        var identityId = TextOf(answer, "IdentityId");
        if (identityId.Length == 0)
            throw new Exception("DeviceLoginUnauthTask identityId is empty");
        if (knownId is not null && knownId != identityId)
        {
            store.Write(UserIdPreferencesKey, identityId);
            store.Flush();
        }
        logins.Add(CloudSettings.Current.IdentityProvider, TextOf(answer, "Token"));
        return identityId;
    }

    public static async Task<ImmutableCredentials> GetUnauthCredentials(CancellationToken cancellationToken)
    {
        var state = _state.Value;
        if (state.installation is { IsExpired: false } cached)
            return cached;
        var wasStored = KnownIdentity(UnauthUserIdPreferencesKey) is not null;
        try
        {
            return state.installation = await Fetch();
        }
        catch (BackendDesyncException) when (wasStored)
        {
            // It came from another backend, or from before a restore. It owns nothing, so a new one does as well.
            return state.installation = await Fetch();
        }

        Task<ImmutableCredentials> Fetch() => StoredIdentity(UnauthUserIdPreferencesKey, null,
            "Cognito unauth user has been deleted. Clear user identifier.", cancellationToken);
    }

    /// <summary>Credentials of the identity whose id stands under the key; a missing one is made.</summary>
    public static Task<ImmutableCredentials> GetCredentials(
        string userIdPreferencesKey, Dictionary<string, string>? logins, CancellationToken cancellationToken) =>
        StoredIdentity(userIdPreferencesKey, logins, "Cognito user has been deleted. Clear user identifier.", cancellationToken);

    static string? KnownIdentity(string key) =>
        Velmora.Engine.Platform.Store.Read(key) is { Length: > 0 and <= LongestIdentity } identity ? identity : null;

    static async Task<ImmutableCredentials> StoredIdentity(
        string key, Dictionary<string, string>? logins, string messageWhenDeleted, CancellationToken cancellationToken)
    {
        var store = Velmora.Engine.Platform.Store;
        var identityId = KnownIdentity(key);
        if (identityId is null)
        {
            identityId = await CognitoGetId(logins, cancellationToken);
            store.Write(key, identityId);
            store.Flush();
        }
        try
        {
            return await CognitoCredentialsForIdentity(identityId, logins, cancellationToken);
        }
        catch (CognitoResourceNotFoundException)
        {
            store.Delete(key);
            store.Flush();
            throw new BackendDesyncException(messageWhenDeleted);
        }
    }

    public static async Task RouteConfigDownload(IProgress<float>? progress, CancellationToken cancellationToken)
    {
        var call = new HttpCall("GET", BackendSettings.ServerConfigUrl) { TimeOut = _routeTime };
        var answer = await Transfer.Send(call, nameof(RouteConfigDownload), cancellationToken, progress);
        if (answer.Status == 403)
            throw new BackendConfigNotFoundException();
        if (answer.Outcome != HttpOutcome.Success)
            throw BackendNetworkErrorException.Logged(answer);
        Logging.Logger.Log("Route config: " + answer.Text);
        BackendSettings.InitAppSync(answer.Text);
    }

    static string DeviceArguments => $"Platform: {GraphQLText.Quote(Platform)}, DeviceId: {GraphQLText.Quote(Device)}";

    /// <summary>Signed and sent once. Nothing of it is logged, as it carries tokens.</summary>
    static async Task<JToken?> Mutate(
        string operation, string arguments, string selection, ImmutableCredentials credentials, CancellationToken cancellationToken)
    {
        var query = GraphQL.NormalizeQuery($"mutation {{ {operation}({arguments}) {selection} }}");
        var answer = await GraphQL.GraphQlWebRequestWithCredentials(query, credentials, null, cancellationToken);
        return JObject.Parse(answer)["data"]?[operation];
    }

    static string TextOf(JToken? answer, string member) => answer is JObject record && record.TryGetValue(member, out var text)
        ? (string?)text ?? ""
        : throw new Exception($"The answer lacks {member}");
}
