using Velmora.Engine.Animation;
using Velmora.Engine.Audio;
using Velmora.Engine.Rendering;
using Velmora.Engine.UI;

namespace Velmora.Engine.Resources;

/// <summary>
/// Reads assets from the content folder and keeps them until they are released. What the game no longer refers to goes with
/// <see cref="ReleaseUnused"/>.
/// </summary>
public sealed class ContentResources : IResources
{
    /// <param name="Extensions">Null: the name is enough, as for a sprite, which is a part of a file.</param>
    /// <param name="Read">Given the asset's path and its file.</param>
    sealed record Kind(string[]? Extensions, Func<string, string, object?> Read);

    /// <summary>The asset while it is kept, and after that only as long as somebody else refers to it.</summary>
    sealed class Entry(object asset)
    {
        public readonly WeakReference<object> Weak = new(asset);
        public object? Strong = asset;

        /// <summary>What the asset holds on the graphics card must be freed when the asset is gone.</summary>
        public IDisposable? DeviceData;
    }

    readonly ContentFiles files;
    readonly Dictionary<Type, Kind> kinds = [];
    readonly Dictionary<(Type, string), Entry> loaded = [];

    public ContentResources(ContentFiles files)
    {
        this.files = files;
        Register([".txt", ".json", ".csv", ".xml"], static (_, file) => File.ReadAllText(file));
        Register([".png", ".jpg"], (path, _) => new Texture(PictureFiles.Load(files, path)));
        Register([".png", ".jpg"], static (_, file) => ContentFile.Read(file, Picture.Decode));
        Register([".ogg"], static (_, file) => AudioClip.FromFile(file));
        Register([".xml"], static (path, file) => AnimatorGraph.Parse(File.ReadAllText(file), $"content/{path}.xml"));
        kinds[typeof(Sprite)] = new Kind(null, static (path, _) => Platform.Ui.FindSprite(path));
    }

    /// <summary>Teaches the resources another kind of asset. Reading happens beside the loop when it is awaited.</summary>
    public void Register<T>(string[] extensions, Func<string, string, T?> read) where T : class => kinds[typeof(T)] = new Kind(extensions, read);

    public bool Exists<T>(string path) where T : class =>
        KindOf<T>() is { Extensions: { } extensions } ? files.Find(path, extensions) != null : Load<T>(path) != null;

    public T? Load<T>(string path) where T : class
    {
        if (Loaded<T>(path) is { } known)
            return known;
        var kind = KindOf<T>();
        if (kind.Extensions == null)
            return (T?)kind.Read(path, "");
        return files.Find(path, kind.Extensions) is { } file ? Keep<T>(path, kind.Read(path, file)) : null;
    }

    public async Task<T?> LoadAsync<T>(string path, IProgress<float>? progress = null, CancellationToken token = default) where T : class
    {
        token.ThrowIfCancellationRequested();
        progress?.Report(0);
        var kind = KindOf<T>();
        T? asset;
        if (Loaded<T>(path) is { } known)
            asset = known;
        else if (kind.Extensions == null)
            asset = Load<T>(path);
        else if (files.Find(path, kind.Extensions) is { } file)
        {
            var read = await Platform.Loop.Beside(() => kind.Read(path, file), token);
            // Somebody else may have loaded the same meanwhile.
            asset = Loaded<T>(path) ?? Keep<T>(path, read);
        }
        else
            asset = null;
        // Who waits for a sound wants to hear it at once.
        if (asset is AudioClip clip)
            await Platform.Loop.Beside(() => clip.Prepare().Wait(-1, token), token);
        progress?.Report(1);
        return asset;
    }

    public IReadOnlyList<T> LoadAll<T>(string folder) where T : class
    {
        var prefix = folder.TrimEnd('/') + "/";
        var names = KindOf<T>().Extensions == null
            ? Platform.Ui.Content?.Sprites.Names ?? []
            : files.Names.Where(name => KindOf<T>().Extensions!.Contains(Path.GetExtension(name))).Select(static name => name[..name.LastIndexOf('.')]);
        return [.. names.Where(name => name.StartsWith(prefix, StringComparison.Ordinal)).Order().Select(Load<T>).OfType<T>()];
    }

    public void Release(object asset)
    {
        foreach (var (key, entry) in loaded)
            if (ReferenceEquals(entry.Strong, asset))
            {
                loaded.Remove(key);
                DeviceDataOf(asset)?.Dispose();
                return;
            }
    }

    public async Task ReleaseUnused(IProgress<float>? progress = null)
    {
        progress?.Report(0);
        LetGo();
        await Platform.Loop.NextFrame();
        progress?.Report(0.5f);
        GC.Collect();
        foreach (var (key, entry) in loaded)
            if (entry.Weak.TryGetTarget(out var used))
                entry.Strong = used;
            else
            {
                loaded.Remove(key);
                entry.DeviceData?.Dispose();
            }
        progress?.Report(1);
    }

    void LetGo()
    {
        foreach (var entry in loaded.Values)
        {
            entry.DeviceData = entry.Strong == null ? entry.DeviceData : DeviceDataOf(entry.Strong);
            entry.Strong = null;
        }
    }

    static IDisposable? DeviceDataOf(object asset) => asset switch
    {
        Texture texture => texture.DeviceData,
        Picture picture => picture.PainterData,
        _ => asset as IDisposable,
    };

    Kind KindOf<T>() => kinds.TryGetValue(typeof(T), out var kind)
        ? kind
        : throw new NotSupportedException($"The content has no files that could be read as {typeof(T).Name}.");

    T? Loaded<T>(string path) where T : class =>
        loaded.TryGetValue((typeof(T), path), out var entry) && entry.Weak.TryGetTarget(out var asset) ? (T)asset : null;

    T? Keep<T>(string path, object? asset) where T : class
    {
        if (asset != null)
            loaded[(typeof(T), path)] = new Entry(asset);
        return (T?)asset;
    }
}
