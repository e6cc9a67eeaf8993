/*
 * Keeps where and how the client reaches the backend: the address of the route document, the
 * document itself, and values derived from it. InitConfigUrl records the address, and InitAppSync
 * then checks the downloaded document and publishes it, after which IsReady turns true. The static
 * properties only read that shared state, giving empty text rather than null for what is not yet
 * known. Data file addresses come from the document's indexer.
 */
using System.Text.RegularExpressions;
using Newtonsoft.Json;

namespace AWS;

/// <summary>What the route document says: the one thing the client must find by itself.</summary>
public static partial class BackendSettings
{
    const string NoAnalyticsId = "NullAppSyncId";

    public sealed class ConfigDataStruct
    {
        public string appsyncHost = "";
        public string cognitoIdentityPoolId = "";
        public string appsyncUri = "";
        /// <summary>
        /// Maps a file key to an address template. ".minor." is replaced at each lookup, so with
        /// minor version 7 "cars.minor.json" becomes "cars.7.json"; a null map and an unknown key
        /// throw the same exception.
        /// </summary>
        public Dictionary<string, string>? dataFiles;

        /// <summary>The address of a data file.</summary>
        public string this[string key] => dataFiles != null && dataFiles.TryGetValue(key, out var url)
            ? url.Replace(".minor.", $".{GameVersion.Minor}.")
            : throw new BackendRouteConfigDataNotFountException($"key {key} not found in dataFiles");
    }

    sealed class State
    {
        public string serverConfigUrl = "";
        public string poolRegion = "";
        public string region = "";
        public string uri = "";
        public string analyticsId = NoAnalyticsId;
        public ConfigDataStruct? document;
    }

    static readonly PerHost<State> _state = new(() => new State());

    public static string ServerConfigUrl => _state.Value.serverConfigUrl;
    public static string CognitoIdentityPoolId => _state.Value.document?.cognitoIdentityPoolId ?? "";
    public static string CognitoIdentityPoolRegion => _state.Value.poolRegion;
    public static string AppsyncRegion => _state.Value.region;
    public static string AppsyncHost => _state.Value.document?.appsyncHost ?? "";
    public static string AppsyncUri => _state.Value.uri;
    public static ConfigDataStruct? RouteConfigData => _state.Value.document;
    public static string SlackErrorChanelWebHook => CloudSettings.Current.ErrorReportAddress;
    public static string AppSyncIdForAnalytics => _state.Value.analyticsId;

    /// <summary>Under these the console keeps a moderator's login; the password only in memory.</summary>
    public static string CognitoModeratorPreferencesLoginKey => "ModeratorLogin";
    public static string CognitoModeratorPreferencesPasswordKey => "ModeratorPassword";

    /// <summary>
    /// Holds only once InitAppSync has accepted a document, so RouteConfigData is not null when
    /// this is true.
    /// </summary>
    public static bool IsReady => AppsyncHost.Length > 0 && CognitoIdentityPoolId.Length > 0;

    public static void InitConfigUrl(string url)
    {
        _state.Value.serverConfigUrl = url;
        // The greedy pattern runs to the last slash and captures up to the next dot:
        // "a/b/main.json" gives "main". An address ending in a slash gives empty text, which
        // InitAppSync later replaces.
        if (DocumentName().Match(url) is { Success: true } match)
            _state.Value.analyticsId = match.Groups[1].Value;
    }

    public static void InitAppSync(string configText) => InitAppSync(JsonConvert.DeserializeObject<ConfigDataStruct>(configText));

    /// <summary>Takes a document whole or not at all, so that a bad one leaves the client asking again.</summary>
    public static void InitAppSync(ConfigDataStruct? document)
    {
        // The text "null" deserializes to a null document, which is refused here too.
        if (string.IsNullOrEmpty(document?.appsyncHost) || string.IsNullOrEmpty(document.cognitoIdentityPoolId))
            throw new Exception("Route config format error");
        // Exactly two parts are needed: "r1:abc" gives the pool region "r1".
        if (document.cognitoIdentityPoolId.Split(':') is not [var poolRegion, _])
            throw new Exception("cognitoIdentityPoolId format error");
        // Exactly five labels are needed: "a.b.c.d.e" gives the first label "a" and the region
        // "c".
        if (document.appsyncHost.Split('.') is not [var firstLabel, _, var region, _, _])
            throw new Exception("appsyncHost format error");

        // Nothing is written before the checks above have passed, so a refused document leaves the
        // earlier state whole.
        var state = _state.Value;
        state.document = document;
        state.poolRegion = poolRegion;
        state.region = region;
        state.uri = string.IsNullOrEmpty(document.appsyncUri) ? "/graphql" : document.appsyncUri;
        // The name from the config address has precedence; the host's first label serves only
        // while there is none, and a later document does not replace it.
        if (state.analyticsId is "" or NoAnalyticsId)
            state.analyticsId = firstLabel;
    }

    [GeneratedRegex(@".*\/([^\/\.]*)")]
    private static partial Regex DocumentName();
}
