namespace Drayline.Visuals;

/// <summary>Keeps the files of trucks that are shown, and of the last few that were, so that a rematch starts at once.</summary>
static class TruckModels
{
    const int KeptUnused = 2;

    sealed class Entry
    {
        public required TruckModel Model;
        public int Users;
    }

    static readonly Dictionary<(string, bool), Entry> _entries = [];
    static readonly List<(string Name, bool IsNear)> _unused = [];

    public static bool Exists(string name) => Platform.Content.Find($"trucks/models/{name}", ".glb") != null;

    public static TruckModel Take(string name, bool isNear) => Use((name, isNear)) ?? Keep((name, isNear), TruckModel.Load(Platform.Content, name, isNear));

    /// <summary>Reads the files beside the loop.</summary>
    public static async Task<TruckModel> TakeAsync(string name, bool isNear, CancellationToken token)
    {
        if (Use((name, isNear)) is { } known)
            return known;
        var files = Platform.Content;
        var model = await Platform.Loop.Beside(() => TruckModel.Load(files, name, isNear), token);
        if (Use((name, isNear)) is not { } meanwhile)
            return Keep((name, isNear), model);
        model.Dispose();
        return meanwhile;
    }

    static TruckModel? Use((string, bool) key)
    {
        if (!_entries.TryGetValue(key, out var entry))
            return null;
        entry.Users++;
        _unused.Remove(key);
        return entry.Model;
    }

    static TruckModel Keep((string, bool) key, TruckModel model)
    {
        _entries[key] = new() { Model = model, Users = 1 };
        return model;
    }

    public static void GiveBack(TruckModel model, bool isNear)
    {
        var key = (model.Name, isNear);
        if (!_entries.TryGetValue(key, out var entry) || entry.Model != model || --entry.Users > 0)
            return;
        _unused.Add(key);
        if (_unused.Count > KeptUnused)
            Forget(_unused[0]);
    }

    /// <summary>The trucks of the garage are of no use on a track, nor those of a track in the garage.</summary>
    public static void ForgetUnused(bool isNear) => _unused.FindAll(key => key.IsNear == isNear).ForEach(Forget);

    static void Forget((string, bool) key)
    {
        _unused.Remove(key);
        if (_entries.Remove(key, out var entry))
            entry.Model.Dispose();
    }
}
