using System.Security.Cryptography;
using System.Text;

namespace AWS;

/// <summary>Copies of the data files on this device. The text's own hash tells whether the server still has the same.</summary>
public sealed class PreferencesCache
{
    const string Prefix = "AppSync.PlayerPreferences.";

    static readonly PerHost<PreferencesCache> _instance = new(() => new PreferencesCache());
    readonly Dictionary<string, Value<(string? Text, string? Tag)>> _entries = [];

    public static PreferencesCache Instance => _instance.Value;

    /// <summary>Writing to the value stores it.</summary>
    public Value<(string? Text, string? Tag)> this[string key] => GetDataWithMd5(key);

    public Value<(string? Text, string? Tag)> GetDataWithMd5(string key) =>
        _entries.TryGetValue(key, out var entry) ? entry : Load(key);

    public Value<(string? Text, string? Tag)> Load(string key)
    {
        ArgumentException.ThrowIfNullOrEmpty(key);
        var text = Platform.Store.Read(Prefix + key);
        var entry = new Value<(string? Text, string? Tag)>((text, text is null ? null : TagOf(text)));
        _entries[key] = entry;
        entry.Skip(1).Subscribe(value => Save(key, value.Text));
        return entry;
    }

    public void Save(string key, string? data)
    {
        if (string.IsNullOrEmpty(key))
            return;
        if (data is not null)
            Platform.Store.Write(Prefix + key, data);
        else
        {
            Platform.Store.Delete(Prefix + key);
            if (_entries.Remove(key, out var entry))
                entry.Dispose();
        }
        Platform.Store.Flush();
    }

    /// <summary>Forgets every file that this run has touched, so that it is downloaded again.</summary>
    public bool ClearAllUsed()
    {
        var wasUsed = _entries.Count > 0;
        foreach (var key in _entries.Keys.ToArray())
            Save(key, null);
        return wasUsed;
    }

    static string TagOf(string text) => Convert.ToHexString(MD5.HashData(Encoding.UTF8.GetBytes(text)));
}
