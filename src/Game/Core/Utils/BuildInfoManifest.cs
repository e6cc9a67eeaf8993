using System.Globalization;
using Newtonsoft.Json;

namespace Velmora.Utils;

/// <summary>
/// Which build this is. <c>scripts/publish.sh</c> writes the file for a release; without it the manifest says what the program
/// itself knows.
/// </summary>
public sealed class BuildInfoManifest
{
    const string Resource = "BuildInfoManifest";

    static BuildInfoManifest? _loadedInstance;

    public string scmCommitId = "";
    public string scmBranch = "";
    public string buildNumber = "";

    /// <summary>Seconds since 1970, UTC.</summary>
    public string buildStartTime = "";
    public string projectId = "";
    public string bundleId = "";
    public string engineVersion = "";
    public string xcodeVersion = "";
    public string cloudBuildTargetName = "";

    public static BuildInfoManifest LoadedInstance => _loadedInstance ??= Load();

    public static BuildInfoManifest DefaultManifest => new()
    {
        projectId = Platform.Application.ProductName,
        bundleId = Platform.Application.Identifier,
        engineVersion = Platform.Application.Version,
        buildStartTime = Platform.Clock.Now.ToUnixTimeSeconds().ToString(CultureInfo.InvariantCulture),
    };

    /// <summary>The start of the build in the player's own time; empty when it is unknown.</summary>
    public static string StartTimeInLocalTimeFormatted =>
        long.TryParse(LoadedInstance.buildStartTime, CultureInfo.InvariantCulture, out var seconds)
            ? DateTimeOffset.FromUnixTimeSeconds(seconds).LocalDateTime.ToString("yyyy-MM-dd HH:mm:ss", CultureInfo.InvariantCulture)
            : "";

    /// <summary>"7.8.0.412"; without a build number only the version.</summary>
    public static string FullVersion => $"{Platform.Application.Version}.{LoadedInstance.buildNumber}".TrimEnd('.');

    public static BuildInfoManifest Load()
    {
        if (Platform.Resources.Load<string>(Resource) is not { } text)
            return DefaultManifest;
        try
        {
            return JsonConvert.DeserializeObject<BuildInfoManifest>(text) ?? DefaultManifest;
        }
        catch (JsonException e)
        {
            Log.Error(e, $"{Resource} cannot be read");
            return DefaultManifest;
        }
    }
}
