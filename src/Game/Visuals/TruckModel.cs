using Velmora.Engine.Rendering;
using Velmora.Engine.Resources;

namespace Drayline.Visuals;

/// <summary>A truck's files in memory: its node tree, its maker's decoration and what the file says about it.</summary>
sealed class TruckModel : IDisposable
{
    /// <summary>The materials of all trucks; a corner of a mesh carries the number of its own.</summary>
    public static readonly string[] Materials =
    [
        "Plain", "Paint", "Paint2", "Chrome", "Alloy", "Steel", "Frame", "Trim", "Rubber", "Glass", "Interior", "Seat", "Grille", "LampHead",
        "LampAmber", "LampRed", "Lens", "Soot", "Perf", "HoseA", "HoseB", "Mirror", "Plate", "Carbon", "Tyre", "Dial", "Cloth", "LampBlue",
    ];

    public const string HeadLamp = "LampHead", TailLamp = "LampRed";

    /// <summary>Those that shine, in the order of <see cref="LampGlows.Levels"/>.</summary>
    public static readonly string[] Lamps = [HeadLamp, "LampAmber", TailLamp, "LampBlue"];

    TruckModel(string name, ModelNode root, Texture? livery)
    {
        (Name, Root, Livery) = (name, root, livery);
        Paint = Text("paint");
        SecondPaint = Text("paint2");
        Tier = (int?)root.Extras?["tier"] ?? 1;

        string Text(string key) => (string?)root.Extras?[key] ?? "";
    }

    public string Name { get; }
    public ModelNode Root { get; }
    public Texture? Livery { get; }

    /// <summary>The factory's paint, such as "metallic 0c4a66 2c8c90": kind, colour, colour at grazing angles.</summary>
    public string Paint { get; }
    public string SecondPaint { get; }
    public int Tier { get; }

    /// <summary>Reads a truck from the content. Throws when there is none of that name.</summary>
    /// <param name="isNear">With all details, or with those that can be seen on a track.</param>
    public static TruckModel Load(ContentFiles files, string name, bool isNear)
    {
        var root = ModelFile.Load(files, $"trucks/models/{name}{(isNear ? "" : "_race")}", Materials, Lamps);
        var livery = files.Find($"trucks/liveries/{name}", ".png") == null
            ? null : new Texture(PictureFiles.Load(files, $"trucks/liveries/{name}")) { Wrap = TextureWrap.Clamp };
        return new(name, root, livery);
    }

    public void Dispose()
    {
        Livery?.Dispose();
        Free(Root);
    }

    static void Free(ModelNode node)
    {
        node.Mesh?.Dispose();
        node.Children.ForEach(Free);
    }
}

/// <summary>Keeps the files of trucks that are shown, and of the last few that were, so that a rematch starts at once.</summary>
static class TruckModels
{
    const int KeptUnused = 3;

    sealed class Entry
    {
        public required TruckModel Model;
        public int Users;
    }

    static readonly Dictionary<(string, bool), Entry> entries = [];
    static readonly List<(string Name, bool IsNear)> unused = [];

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
        if (!entries.TryGetValue(key, out var entry))
            return null;
        entry.Users++;
        unused.Remove(key);
        return entry.Model;
    }

    static TruckModel Keep((string, bool) key, TruckModel model)
    {
        entries[key] = new() { Model = model, Users = 1 };
        return model;
    }

    public static void GiveBack(TruckModel model, bool isNear)
    {
        var key = (model.Name, isNear);
        if (!entries.TryGetValue(key, out var entry) || entry.Model != model || --entry.Users > 0)
            return;
        unused.Add(key);
        if (unused.Count > KeptUnused)
            Forget(unused[0]);
    }

    /// <summary>The trucks of the garage are of no use on a track.</summary>
    public static void ForgetUnusedNear() => unused.FindAll(static key => key.IsNear).ForEach(Forget);

    static void Forget((string, bool) key)
    {
        unused.Remove(key);
        if (entries.Remove(key, out var entry))
            entry.Model.Dispose();
    }
}
