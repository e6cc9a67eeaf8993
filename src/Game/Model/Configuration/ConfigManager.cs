using Drayline.Config;

namespace Drayline.Core;

/// <summary>
/// The configuration documents in force. Each reader logs what is wrong and says whether it could read; a document that
/// cannot be read leaves the one before in place, and a broken row costs only itself.
/// </summary>
public static class ConfigManager
{
    static readonly PerHost<Documents> _documents = new(static () => new());
    static readonly ILogger _logger = LoggingService.GetLoggerExplicitly(typeof(ConfigManager));
    static readonly DocumentReader _reader = new(_logger.LogForced);

    /// <summary>The backend's game database, and the game's own one until it has come.</summary>
    public static Config.Config Config =>
        (Debug.UseLocalConfig ? null : InForce.Server) ?? LocalConfig ?? throw new InvalidOperationException("No configuration has been read yet.");

    public static Config.Config? LocalConfig => InForce.Local.Value;

    public static AdditionalConfig AdditionalConfig => InForce.Additional;

    public static HardwareConfig HardwareConfig => InForce.Hardware;

    public static BadWordsConfig BadWordsConfig => InForce.BadWords;

    public static FuelConfigServerData FuelConfig => AdditionalConfig.Fuel;

    public static InAppsConfig InAppsConfig { get => InForce.InApps; set => InForce.InApps = value; }

    public static List<TruckStoreConfigServerData> StoreTrucks => AdditionalConfig.ShopTrucks;

    public static Dictionary<string, TruckConfigServerData> Trucks => AdditionalConfig.TruckConfigServerDataMap;

    /// <summary>A new player can drive the first race, buy a truck and begin the career.</summary>
    public static bool CanBePlayed => AdditionalConfig is { Tutorial.Count: > 0, Story.Count: > 0, Series.Count: > 0, Fuel.FuelMax: > 0 }
        && StoreTrucks.Exists(static row => row.IsForNewUser && Config.Cars.ContainsKey(row.ConfigKey) && Trucks.ContainsKey(row.ConfigKey));

    static Documents InForce => _documents.Value;

    public static void LoadLocalConfig()
    {
        _logger.Log("Loading local config");
        // The largest document of all, and in most runs the backend's comes before anybody asks.
        InForce.Local = new(() => ReadConfig(() => LocalDatabase.ConfigJson));
        SetHardwareConfig(LocalDatabase.CurrentPlatformHardwareConfig);
        SetBadWordConfig(new BadWordsConfig());
    }

    /// <summary>Puts the documents that came with the game in the place of the backend's.</summary>
    public static bool UseShippedDocuments()
    {
        InForce.Server = null;
        return LocalConfig is not null && ReadEconomy(() => LocalDatabase.EconomyJson, "{}");
    }

    public static bool SetLocalConfigFromJson(string json)
    {
        _logger.Log("Setting local config from json");
        if (ReadConfig(() => json) is not { } config)
            return false;
        InForce.Local = new(config);
        _logger.Log("Config changed: Local");
        return true;
    }

    public static bool SetServerConfigFromJson(string json)
    {
        _logger.Log("Setting server config from json");
        var config = ReadConfig(() => json);
        InForce.Server = config ?? InForce.Server;
        _logger.Log(config is not null && !Debug.UseLocalConfig ? "Config changed: Server" : "Config won`t change. Using only local config");
        return config is not null;
    }

    public static bool SetAdditionalConfigFromJson(string staticJsonPart, string dynamicJsonPart)
    {
        _logger.Log("Setting additional config from json");
        return ReadEconomy(() => staticJsonPart, dynamicJsonPart);
    }

    public static bool SetHardwareConfigFromJson(string json)
    {
        _logger.Log("Setting hardware config from json");
        return TryRead("HardwareConfig", "hardware config", () => SetHardwareConfig(_reader.Read<HardwareConfig>(json, "hardware config")));
    }

    /// <param name="json">Plain text in spite of the name: one word a line.</param>
    public static bool SetBadWordConfigFromJson(string json)
    {
        _logger.Log("Setting BadWords config from json");
        return TryRead(
            "BadWordsConfig", "BadWordsConfig config", () => InForce.BadWords = new BadWordsConfig { BadWordsList = [.. json.Split('\n')] });
    }

    public static bool SetHardwareConfig(HardwareConfig config)
    {
        InForce.Hardware = config;
        return true;
    }

    public static bool SetBadWordConfig(BadWordsConfig config)
    {
        InForce.BadWords = config;
        return true;
    }

    static Config.Config? ReadConfig(Func<string> json)
    {
        Config.Config? config = null;
        TryRead("Config", "config", () => config = _reader.ReadConfig(json()));
        return config;
    }

    static bool ReadEconomy(Func<string> staticPart, string dynamicPart) => TryRead("AdditionalConfig", "additional config", () =>
    {
        InForce.Additional = _reader.ReadEconomy(staticPart(), dynamicPart);
        InAppsConfig = new InAppsConfig(InForce.Additional.IAP);
    });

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

    sealed class Documents
    {
        public Lazy<Config.Config?> Local { get; set; } = new(static () => null);
        public Config.Config? Server { get; set; }
        public AdditionalConfig Additional { get; set; } = new();
        public HardwareConfig Hardware { get; set; } = new();
        public BadWordsConfig BadWords { get; set; } = new();
        public InAppsConfig InApps { get; set; } = new([]);
    }
}
