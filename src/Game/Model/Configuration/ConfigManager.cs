using Drayline.Config;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;
using JsonConverter = Velmora.Json.JsonConverter;

namespace Drayline.Core;

/// <summary>
/// The configuration documents in force. Each reader logs what is wrong and says whether it could read; a document that
/// cannot be read leaves the one before in place, and a broken row costs only itself.
/// </summary>
public static class ConfigManager
{
    static Config.Config? _local;
    static Config.Config? _server;
    static AdditionalConfig _additionalConfig = new();
    static HardwareConfig _hardwareConfig = new();
    static BadWordsConfig _badWordsConfig = new();
    static readonly ILogger _logger = LoggingService.GetLoggerExplicitly(typeof(ConfigManager));

    /// <summary>The backend's game database, and the game's own one until it has come.</summary>
    public static Config.Config Config =>
        (Debug.UseLocalConfig ? _local : _server ?? _local) ?? throw new InvalidOperationException("No configuration has been read yet.");

    public static Config.Config? LocalConfig => _local;

    public static AdditionalConfig AdditionalConfig => _additionalConfig;

    public static HardwareConfig HardwareConfig => _hardwareConfig;

    public static BadWordsConfig BadWordsConfig => _badWordsConfig;

    public static FuelConfigServerData FuelConfig => AdditionalConfig.Fuel;

    public static InAppsConfig InAppsConfig { get; set; } = new([]);

    public static List<TruckStoreConfigServerData> StoreTrucks => AdditionalConfig.ShopTrucks;

    public static Dictionary<string, TruckConfigServerData> Trucks => AdditionalConfig.TruckConfigServerDataMap;

    public static void LoadLocalConfig()
    {
        _logger.Log("Loading local config");
        SetLocalConfigFromJson(LocalDatabase.ConfigJson);
        SetHardwareConfig(LocalDatabase.CurrentPlatformHardwareConfig);
        SetBadWordConfig(new BadWordsConfig());
    }

    public static bool SetLocalConfigFromJson(string json)
    {
        _logger.Log("Setting local config from json");
        if (!_SetConfigFromJson(ref _local, json))
            return false;
        _logger.Log("Config changed: Local");
        return true;
    }

    public static bool SetServerConfigFromJson(string json)
    {
        _logger.Log("Setting server config from json");
        var isRead = _SetConfigFromJson(ref _server, json);
        _logger.Log(isRead && !Debug.UseLocalConfig ? "Config changed: Server" : "Config won`t change. Using only local config");
        return isRead;
    }

    public static bool SetAdditionalConfigFromJson(string staticJsonPart, string dynamicJsonPart)
    {
        _logger.Log("Setting additional config from json");
        return TryRead("AdditionalConfig", "additional config", () =>
        {
            var economy = ConfigMerge.Merge(JObject.Parse(staticJsonPart), JObject.Parse(dynamicJsonPart));
            _additionalConfig = Deserialize<AdditionalConfig>(economy, "additional config");
            InAppsConfig = new InAppsConfig(_additionalConfig.IAP);
            if (_additionalConfig.TrucksData.Count == 0)
                _logger.LogError("The additional config has no TrucksData: trucks go without names, paints and parts");
            _additionalConfig.MapTrucks();
        });
    }

    public static bool SetHardwareConfigFromJson(string json)
    {
        _logger.Log("Setting hardware config from json");
        return TryRead("HardwareConfig", "hardware config", () => SetHardwareConfig(Deserialize<HardwareConfig>(json, "hardware config")));
    }

    /// <param name="json">Plain text in spite of the name: one word a line.</param>
    public static bool SetBadWordConfigFromJson(string json)
    {
        _logger.Log("Setting BadWords config from json");
        return TryRead(
            "BadWordsConfig", "BadWordsConfig config", () => _badWordsConfig = new BadWordsConfig { BadWordsList = [.. json.Split('\n')] });
    }

    public static bool SetHardwareConfig(HardwareConfig config)
    {
        _hardwareConfig = config;
        Visuals.QualityManager.Current?.ApplyConfig(config);
        return true;
    }

    public static bool SetBadWordConfig(BadWordsConfig config)
    {
        _badWordsConfig = config;
        return true;
    }

    static bool _SetConfigFromJson(ref Config.Config? slot, string json)
    {
        Config.Config? config = null;
        if (!TryRead("Config", "config", () => config = Deserialize<Config.Config>(json, "config")))
            return false;
        slot = config;
        return true;
    }

    static bool TryRead(string type, string name, Action read)
    {
        _logger.Log("DeserializeObject {0} start", type);
        try
        {
            read();
        }
        catch (Exception e)
        {
            _logger.LogError("Can not read {0} json with reason: {1}", name, e.Message);
            return false;
        }
        _logger.Log("DeserializeObject {0} finish", type);
        return true;
    }

    static T Deserialize<T>(string json, string name)
    {
        try
        {
            return JsonConverter.ForConfig.DeserializeObject<T>(json) ?? throw new JsonException("The text is empty");
        }
        catch (JsonException)
        {
            // Sound text with a value that this version does not know: worth a second, slower look.
            return DeserializeRest<T>(JToken.Parse(json), name);
        }
    }

    static T Deserialize<T>(JToken json, string name)
    {
        try
        {
            return ((JsonConverter)JsonConverter.ForConfig).DeserializeObject<T>(json)!;
        }
        catch (JsonException)
        {
            return DeserializeRest<T>(json, name);
        }
    }

    static T DeserializeRest<T>(JToken json, string name)
    {
        var settings = JsonConverter.ConfigSettings();
        settings.Error = (_, failure) =>
        {
            _logger.LogWarning("Left out of the {0}: {1}", name, failure.ErrorContext.Error.Message);
            failure.ErrorContext.Handled = true;
        };
        return json.ToObject<T>(JsonSerializer.CreateDefault(settings)) ?? throw new JsonException("Nothing of the text can be read");
    }
}
