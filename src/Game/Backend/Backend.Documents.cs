/*
 * Loads the documents that the game needs from outside, after Init has set the address of the
 * routes. The hardware, forbidden word and localization loaders each pass a name to
 * _GetCustomDataFile, which takes the text from the cache or the network and unpacks it. Config
 * gets the main document in the same way and adds two parts from a GraphQL query. When loading
 * fails, the shared handler _cb is told and the caller gets null, unless the handler itself
 * throws.
 */
using System.Text;
using AWS;
using Velmora.Services;

namespace Drayline.Server;

// Versioned documents: configuration, texts, forbidden words.
public static partial class Backend
{
    const string HARDWARE_CONFIG_NAME = "hardware";
    const string BADWORDS_CONFIG_NAME = "badwords";
    const string LOCALIZATION_CONFIG_NAME = "localization";
    const string MainConfigName = "config";
    /// <summary>
    /// Counts the first try too: three failures are followed by a new load, the fourth is reported.
    /// </summary>
    const int MostDecompressions = 4;

    /// <summary>
    /// The property names match the aliases Static and Dynamic in the query of Config, so both
    /// sides must be renamed together.
    /// </summary>
    sealed class ConfigSeparated
    {
        /// <summary>
        /// Gzip in Base64, while Dynamic is plain text.
        /// </summary>
        public string? Static { get; set; }
        public string? Dynamic { get; set; }
    }

    /// <summary>Sets where the client finds everything else. Once, before the first request.</summary>
    public static void Init()
    {
        Logging.SetLogger(_loggerAWS);
        // Host and suffix are chosen together, so that a debug game never asks for the production
        // routes.
        var (host, kind) = Debug.IsDebugMode
            ? (CloudSettings.Current.DebugRouteHost, "dev")
            : (CloudSettings.Current.ProductionRouteHost, "prod");
        // Version 3 with minor version 7 in debug mode gives a file named v3.7-dev.json.
        var address = $"https://{host}/v{ConfigVersion}.{ConfigMinorVersion}-{kind}.json";
        _Log($"Init {(Debug.IsDebugMode ? "Debug" : "Production")} Backend Configuration - ({address})", "Init");
        BackendSettings.InitConfigUrl(address);
    }

    public static string GetHardwareConfigNameByPlatform(PlatformTypeEnum platformType) =>
        platformType == PlatformTypeEnum.Android ? HARDWARE_CONFIG_NAME : $"{HARDWARE_CONFIG_NAME}_{platformType.ToString().ToLowerInvariant()}";

    public static Task<string?> HardwareConfig(PlatformTypeEnum platformType, IProgress<float>? progress,
        CancellationToken cancellationToken) =>
        _GetCustomDataFile(GetHardwareConfigNameByPlatform(platformType), progress, cancellationToken);

    public static Task<string?> BadWordsConfig(IProgress<float>? progress, CancellationToken cancellationToken) =>
        _GetCustomDataFile(BADWORDS_CONFIG_NAME, progress, cancellationToken);

    public static Task<string?> LoadLocalizationCSV(IProgress<float>? progress, CancellationToken cancellationToken) =>
        _GetCustomDataFile(LOCALIZATION_CONFIG_NAME, progress, cancellationToken);

    /// <summary>The next load downloads every data file again.</summary>
    public static void ClearCache() => PreferencesCache.Instance.ClearAllUsed();

    static async Task<string?> _GetCustomDataFile(string dataFileName, IProgress<float>? progress,
        CancellationToken cancellationToken)
    {
        try
        {
            _Log($"Getting data file: \"{dataFileName}\"", dataFileName);
            // Has no end condition of its own: it is left by the return, or by an exception that
            // the inner filter lets through.
            for (var decompressions = 1; ; decompressions++)
            {
                var (isDownloaded, text) = await RouteDataHelper.LoadOrDownloadData(dataFileName, _cb, progress,
                    cancellationToken);
                _Log($"Data file loaded: \"{dataFileName}\" cache used: \"{!isDownloaded}\"", dataFileName);
                try
                {
                    return Compression.DecompressBase64(text, Encoding.UTF8);
                }
                catch (Exception e) when (e is FormatException or InvalidDataException && decompressions < MostDecompressions)
                {
                    // The text may have come damaged from the cache, and without this the next
                    // round could read the same one again. It clears the other data files as well.
                    ClearCache();
                }
            }
        }
        catch (Exception e)
        {
            // Cancellation arrives here too, like any other failure.
            await _cb.HandleException(e, cancellationToken);
            return null;
        }
    }

    /// <summary>The game's database, and the economy in its two parts.</summary>
    public static async Task<ConfigsResult?> Config(IProgress<float>? progress, CancellationToken cancellationToken)
    {
        // Stands outside the try because it reports its own failures. A null does not stop the
        // rest, it is passed on in the result.
        var main = await _GetCustomDataFile(MainConfigName, progress, cancellationToken);
        try
        {
            _Log("Getting additional config", "AdditionalConfig");
            var parts = await GraphQL.Request("",
                $"query {{ Static: config_static_gz_base64 Dynamic: config_dynamic(Platform: {Quote(Platform.Application.Platform)}) }}",
                _cb, new ConfigSeparated(), cancellationToken);
            // Both parts or none: if one is null, the exception goes to the catch below and the
            // whole result is null. An empty text passes this test.
            if (parts is not { Static: { } packed, Dynamic: { } dynamicPart })
                throw new InvalidDataException("The additional config is not whole");
            var staticPart = Compression.DecompressBase64(packed, Encoding.UTF8);
            _logger.Log("Additional static config loaded: {0}", staticPart);
            _logger.Log("Additional dynamic config loaded: {0}", dynamicPart);
            return new ConfigsResult(main, staticPart, dynamicPart);
        }
        catch (Exception e)
        {
            await _cb.HandleException(e, cancellationToken);
            return null;
        }
    }

    /// <summary>For developers: replaces a document on the backend. Nothing in the game uses it today.</summary>
    public static async Task<string?> UploadConfig(string configBase64, string configName, CancellationToken cancellationToken)
    {
        _Log("Uploading config to server");
        // The config is sent as it was given: nothing here packs it or checks that it is Base64.
        var answer = await Request<string>(
            $"mutation {{ admin_dev_config_upload(Name: {Quote(configName)}, MinorVersion: {Quote(ConfigMinorVersion)}, "
            + $"Config: {Quote(configBase64)}) }}",
            checkUserId: false, SilenceDelegates.Default, CancellationToken.None);
        _Log("Config uploaded");
        return answer;
    }
}
