using Drayline.Config;
using Newtonsoft.Json;
using Velmora.Services;

namespace Drayline.Core;

/// <summary>The documents that come with the game and stand in for the backend's until those arrive.</summary>
public static class LocalDatabase
{
    static readonly Velmora.Services.Logging.ILogger _logger = LoggingService.GetLoggerExplicitly(typeof(LocalDatabase));

    /// <summary>The folder with the documents; the program sets it when its content lies elsewhere.</summary>
    public static string Folder { get; set; } = Path.Combine(ContentFolder.Path, "config");

    /// <summary>The game database as text.</summary>
    public static string ConfigJson => ReadText("config.json");

    public static string EconomyJson => ReadText("additional-config.json");

    public static HardwareConfig CurrentPlatformHardwareConfig => GetHardwareConfigByPlatform(Services.SystemInfoService.CurrentPlatform);

    /// <summary>A new copy each time. Phones have no settings of their own here: theirs come from the backend.</summary>
    public static HardwareConfig GetHardwareConfigByPlatform(PlatformTypeEnum platform) =>
        platform == PlatformTypeEnum.Standalone ? Read<HardwareConfig>("hardware") : new HardwareConfig();

    /// <summary>Nothing in the game uses it today.</summary>
    public static string CurrentPlatformHardwareConfigJson => GetHardwareConfigJsonByPlatform(Services.SystemInfoService.CurrentPlatform);

    public static string GetHardwareConfigJsonByPlatform(PlatformTypeEnum platform) =>
        Velmora.Json.JsonConverter.ForConfig.SerializeObjectRaw(GetHardwareConfigByPlatform(platform));

    /// <summary>A document of the folder. One that is missing or broken is logged and gives an empty record.</summary>
    public static T Read<T>(string document)
        where T : class, new()
    {
        try
        {
            return new DocumentReader(_logger.LogForced).Read<T>(ReadText(document + ".json"), document);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException or JsonException)
        {
            _logger.LogError($"Can not read {document}.json with reason: {e.Message}");
            return new T();
        }
    }

    static string ReadText(string file) => File.ReadAllText(Path.Combine(Folder, file));
}
