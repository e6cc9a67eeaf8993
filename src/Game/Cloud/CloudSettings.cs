using Newtonsoft.Json;

namespace AWS;

/// <summary>
/// Where the cloud is. These values lead to the backend on this computer; with others, from config/cloud.json in the content
/// folder, the same client talks to the real services.
/// </summary>
public sealed record CloudSettings
{
    public static CloudSettings Current { get; set; } = Read(Path.Combine(ContentFolder.Path, "config", "cloud.json"));

    /// <summary>What the file does not name keeps its usual value. A missing file is none; a broken one is logged.</summary>
    public static CloudSettings Read(string file)
    {
        if (!File.Exists(file))
            return new CloudSettings();
        try
        {
            return JsonConvert.DeserializeObject<CloudSettings>(File.ReadAllText(file)) ?? new CloudSettings();
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException or JsonException)
        {
            Logging.Logger.LogError($"{file} cannot be read, so the game stays with the backend on this computer: {error.Message}");
            return new CloudSettings();
        }
    }

    /// <summary>Names of the backend on this computer end so.</summary>
    public const string LocalSuffix = ".drayline.localhost";

    /// <summary>Hosts of the document that names everything else.</summary>
    public string DebugRouteHost { get; init; } = "files" + LocalSuffix;
    public string ProductionRouteHost { get; init; } = "files" + LocalSuffix;

    /// <summary>Names the cloud that these settings lead to; empty for the backend on this computer.</summary>
    public string OutsideHost(bool isDebug) => (isDebug ? DebugRouteHost : ProductionRouteHost) is var host
        && !host.EndsWith(LocalSuffix, StringComparison.OrdinalIgnoreCase) ? host : "";

    /// <summary>The identity service of the region that holds the identity pool.</summary>
    public string IdentityAddress { get; init; } = "https://identity" + LocalSuffix + "/";
    public string IdentityTarget { get; init; } = "AWSCognitoIdentityService.";

    /// <summary>Under this name the identity service finds its own tokens again.</summary>
    public string IdentityProvider { get; init; } = "cognito-identity.amazonaws.com";

    /// <summary>Empty: this computer's clock is trusted.</summary>
    public string TimeServer { get; init; } = "";

    /// <summary>Gets a report of each fatal error. It holds a secret, so it is never logged. Empty: reports go to the log only.</summary>
    public string ErrorReportAddress { get; init; } = "";

    /// <summary>What the console fetches to try a certificate; empty for nothing.</summary>
    public string CertificateTestAddress { get; init; } = "";

    /// <summary>The backend is asked for the seasonal events. Unless the file says so, only the one on this computer is.</summary>
    public bool? AsksForEvents { get; init; }

    [JsonIgnore]
    public bool HasEvents => AsksForEvents ?? ProductionRouteHost.EndsWith(LocalSuffix, StringComparison.Ordinal);
}
