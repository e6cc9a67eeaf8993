using Newtonsoft.Json;

namespace Drayline.Core;

/// <summary>Makes values that are stored under their names at every change, each as one JSON text.</summary>
public sealed class PreferenceStorage
{
    const string PREFS_KEY_NAME = "Drayline.PlayerPreferences";

    readonly ILogger _logger = LoggingService.GetLogger<PlayerPreferencesSingleton>();
    readonly List<Action> _resets = [];

    /// <summary>Debug and release builds on one computer never see each other's values.</summary>
    public static string DebugPrefix => Debug.IsDebugMode ? ".Debug." : ".Release.";

    /// <summary>Something was stored here before, whether or not it could be read.</summary>
    public bool IsAnyDataLoaded { get; set; }

    /// <summary>How the game is set up; outlives a reset.</summary>
    public Value<T> Setting<T>(string name, T standard)
    {
        var value = new Value<T>(Load(name, standard));
        value.Skip(1).Subscribe(changed => Save(name, changed));
        return value;
    }

    public ReactiveList<T> SettingList<T>(string name)
    {
        var list = new ReactiveList<T>(Load<T[]>(name, []));
        list.ObserveCount.Skip(1).Subscribe(_ => Save(name, list.ToArray()));
        return list;
    }

    /// <summary>What the player has done or seen; a reset forgets it.</summary>
    public Value<T> Progress<T>(string name, T standard)
    {
        var value = Setting(name, standard);
        _resets.Add(() =>
        {
            value.Value = standard;
            Delete(name);
        });
        return value;
    }

    public ReactiveList<T> ProgressList<T>(string name)
    {
        var list = SettingList<T>(name);
        _resets.Add(() =>
        {
            list.Clear();
            Delete(name);
        });
        return list;
    }

    public ReactiveMap<TKey, TValue> ProgressMap<TKey, TValue>(string name) where TKey : notnull
    {
        var map = new ReactiveMap<TKey, TValue>(Load<Dictionary<TKey, TValue>>(name, []));
        map.ObserveCount.Skip(1).AsUnitObservable().Merge(map.ObserveReplace.AsUnitObservable())
            .Subscribe(_ => Save(name, map.ToDictionary()));
        _resets.Add(() =>
        {
            map.Clear();
            Delete(name);
        });
        return map;
    }

    /// <summary>A reset forgets it only for the next start; the running event goes on with it.</summary>
    public Value<T> EventProgress<T>(string name, T standard)
    {
        var value = Setting(name, standard);
        _resets.Add(() => Delete(name));
        return value;
    }

    public void Reset()
    {
        foreach (var reset in _resets)
            reset();
        Platform.Store.Flush();
    }

    T Load<T>(string name, T standard)
    {
        var text = Platform.Store.Read(KeyOf(name));
        if (string.IsNullOrEmpty(text))
            return standard;
        IsAnyDataLoaded = true;
        try
        {
            return JsonConvert.DeserializeObject<T>(text) ?? standard;
        }
        catch (Exception e) when (e is JsonException or FormatException or ArgumentException or OverflowException)
        {
            _logger.LogException(new InvalidDataException($"The preference {name} cannot be read and starts anew", e));
            return standard;
        }
    }

    void Save(string name, object? value)
    {
        Platform.Store.Write(KeyOf(name), JsonConvert.SerializeObject(value));
        Platform.Store.Flush();
    }

    static void Delete(string name) => Platform.Store.Delete(KeyOf(name));

    static string KeyOf(string name) => PREFS_KEY_NAME + DebugPrefix + name;
}
