using Drayline.MVVM.Models;
using Velmora.Engine.UI;

namespace Drayline.Visuals;

/// <summary>A truck's picture as a view shows it. Dispose it when another truck is shown.</summary>
public interface IPreviewTextureCache : IDisposable
{
    /// <summary>The picture, or a stand-in until there is one.</summary>
    ReadOnlyReactiveProperty<ITexture> Texture { get; }
    bool IsCached();

    /// <summary>Sees to a picture of the truck as it looks now.</summary>
    Task UpdatePreviewTextureAsync(CancellationToken? token = null);
}

/// <summary>Shares the pictures among all views: trucks that look alike have one.</summary>
public static class CarPreviewCache
{
    static readonly PerHost<List<PreviewTextureCache>> _entries = new(static () => []);

    public static IPreviewTextureCache Get(CarModel carModel, SnapshotType snapshotType) => new PreviewTextureCacheHandler(carModel, snapshotType);

    /// <summary>
    /// Looks change after an entry was made, so entries are compared by how their truck looks now, not filed by how it looked.
    /// </summary>
    public static PreviewTextureCache TryGetOrCreate(CarModel carModel, SnapshotType snapshotType)
    {
        foreach (var entry in _entries.Value)
            if (entry.SnapshotType == snapshotType && CarModelComparerForTexture.Default.Equals(carModel, entry.CarModel))
                return entry;
        var made = new PreviewTextureCache(carModel, snapshotType);
        _entries.Value.Add(made);
        return made;
    }

    public static void Remove(PreviewTextureCache previewTextureCache) => _entries.Value.Remove(previewTextureCache);
}
