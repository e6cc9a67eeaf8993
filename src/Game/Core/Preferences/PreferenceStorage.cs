using Newtonsoft.Json;

namespace Drayline.Core;

/// <summary>
/// Makes values that are stored under their names at every change, each as one JSON text. Settings belong to the computer; progress
/// belongs to the career that is being played.
/// </summary>
public sealed class PreferenceStorage
{
    const string PREFS_KEY_NAME = "Drayline.PlayerPreferences";

    /// <summary>Holds the id of the first career that was played here. Its progress stands under the bare names.</summary>
    const string FirstProfileName = "FirstProfile";

    readonly ILogger _logger = LoggingService.GetLogger<PlayerPreferencesSingleton>();
    readonly List<Action> _resets = [], _reloads = [];

    /// <summary>What stands before the names of the present career's values.</summary>
    string _career = "";
    bool _isReloading;

    /// <summary>Debug and release builds on one computer never see each other's values.</summary>
    public static string DebugPrefix => Debug.IsDebugMode ? ".Debug." : ".Release.";

    /// <summary>Something was stored here before, whether or not it could be read.</summary>
    public bool IsAnyDataLoaded { get; set; }

    /// <summary>How the game is set up; outlives a reset.</summary>
    public Value<T> Setting<T>(string name, T standard) => Stored(() => name, standard);

    /// <summary>A setting that goes with the language until the player chooses.</summary>
    public Value<T> LanguageSetting<T>(string name, Func<T> standard)
    {
        var value = Setting(name, standard());
        Platform.Texts.TextsChanged += () => Reload([() => value.Value = Load(name, standard())]);
        return value;
    }

    /// <summary>What has happened on this computer, whoever played; a reset forgets it.</summary>
    public Value<T> DeviceProgress<T>(string name, T standard)
    {
        var value = Setting(name, standard);
        _resets.Add(() =>
        {
            value.Value = standard;
            Delete(name);
        });
        return value;
    }

    /// <summary>What the player has done or seen in this career; a reset forgets it.</summary>
    public Value<T> Progress<T>(string name, T standard)
    {
        var value = EventProgress(name, standard);
        _resets.Insert(0, () => value.Value = standard);
        return value;
    }

    /// <summary>A reset forgets it only for the next start; the running event goes on with it.</summary>
    public Value<T> EventProgress<T>(string name, T standard)
    {
        var value = Stored(() => _career + name, standard);
        _reloads.Add(() => value.Value = Load(_career + name, standard));
        _resets.Add(() => Delete(_career + name));
        return value;
    }

    /// <summary>Belongs to the career, and outlives a reset.</summary>
    public ReactiveList<T> CareerList<T>(string name)
    {
        var list = new ReactiveList<T>(Load<T[]>(_career + name, []));
        list.ObserveCount.Skip(1).Subscribe(_ => Save(_career + name, list.ToArray()));
        _reloads.Add(() =>
        {
            list.Clear();
            list.AddRange(Load<T[]>(_career + name, []));
        });
        return list;
    }

    public ReactiveList<T> ProgressList<T>(string name)
    {
        var list = CareerList<T>(name);
        _resets.Add(() =>
        {
            list.Clear();
            Delete(_career + name);
        });
        return list;
    }

    public ReactiveMap<TKey, TValue> ProgressMap<TKey, TValue>(string name) where TKey : notnull
    {
        var map = new ReactiveMap<TKey, TValue>(Load<Dictionary<TKey, TValue>>(_career + name, []));
        map.ObserveCount.Skip(1).AsUnitObservable().Merge(map.ObserveReplace.AsUnitObservable())
            .Subscribe(_ => Save(_career + name, map.ToDictionary()));
        _reloads.Add(() =>
        {
            map.Clear();
            foreach (var (key, value) in Load<Dictionary<TKey, TValue>>(_career + name, []))
                map.Add(key, value);
        });
        _resets.Add(() =>
        {
            map.Clear();
            Delete(_career + name);
        });
        return map;
    }

    /// <summary>From now on all progress is that of this profile. Nothing is moved, so the game may end at any moment.</summary>
    public void UseProfile(string profileId)
    {
        var first = Load(FirstProfileName, "");
        if (first.Length == 0)
            Save(FirstProfileName, first = profileId);
        var career = profileId == first ? "" : profileId + ".";
        if (career == _career)
            return;
        _career = career;
        Reload(_reloads);
    }

    /// <summary>Nothing is stored meanwhile.</summary>
    void Reload(List<Action> reloads)
    {
        _isReloading = true;
        try
        {
            foreach (var reload in reloads)
                reload();
        }
        finally
        {
            _isReloading = false;
        }
    }

    public void Reset()
    {
        foreach (var reset in _resets)
            reset();
        Platform.Store.Flush();
    }

    Value<T> Stored<T>(Func<string> name, T standard)
    {
        var value = new Value<T>(Load(name(), standard));
        value.Skip(1).Subscribe(changed => Save(name(), changed));
        return value;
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
        if (_isReloading)
            return;
        Platform.Store.Write(KeyOf(name), JsonConvert.SerializeObject(value));
        Platform.Store.Flush();
    }

    static void Delete(string name) => Platform.Store.Delete(KeyOf(name));

    static string KeyOf(string name) => PREFS_KEY_NAME + DebugPrefix + name;
}
