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
    static readonly PerHost<List<PreviewTextureCache>> entries = new(static () => []);

    public static IPreviewTextureCache Get(CarModel carModel, SnapshotType snapshotType) => new PreviewTextureCacheHandler(carModel, snapshotType);

    /// <summary>
    /// Looks change after an entry was made, so entries are compared by how their truck looks now, not filed by how it looked.
    /// </summary>
    public static PreviewTextureCache TryGetOrCreate(CarModel carModel, SnapshotType snapshotType)
    {
        foreach (var entry in entries.Value)
            if (entry.SnapshotType == snapshotType && CarModelComparerForTexture.Default.Equals(carModel, entry.CarModel))
                return entry;
        var made = new PreviewTextureCache(carModel, snapshotType);
        entries.Value.Add(made);
        return made;
    }

    public static void Remove(PreviewTextureCache previewTextureCache) => entries.Value.Remove(previewTextureCache);
}

/// <summary>Trucks are equal when they look alike; decals do not count.</summary>
public sealed class CarModelComparerForTexture : IEqualityComparer<CarModel>
{
    public static CarModelComparerForTexture Default { get; } = new();

    public bool Equals(CarModel? x, CarModel? y)
    {
        if (ReferenceEquals(x, y))
            return true;
        if (x is null || y is null || x.ConfigKey != y.ConfigKey || x.PrefabName != y.PrefabName)
            return false;
        var (first, second) = (x.CustomizationModel, y.CustomizationModel);
        if (first.PaintModel.CurrentPaint.CurrentValue != second.PaintModel.CurrentPaint.CurrentValue)
            return false;
        foreach (var (part, variant) in first.PartsModel.VisualParts)
            if (!second.PartsModel.VisualParts.TryGetValue(part, out var other) || other != variant)
                return false;
        return true;
    }

    public int GetHashCode(CarModel truck)
    {
        var hash = new HashCode();
        hash.Add(truck.ConfigKey);
        hash.Add(truck.PrefabName);
        hash.Add(truck.CustomizationModel.PaintModel.CurrentPaint.CurrentValue);
        foreach (var (part, variant) in truck.CustomizationModel.PartsModel.VisualParts)
            hash.Add((part, variant));
        return hash.ToHashCode();
    }
}

/// <summary>What a view holds of a shared picture.</summary>
public sealed class PreviewTextureCacheHandler : IPreviewTextureCache
{
    readonly PreviewTextureCache _previewTextureCache;
    bool _isDisposed;

    public PreviewTextureCacheHandler(CarModel carModel, SnapshotType snapshotType)
    {
        _previewTextureCache = CarPreviewCache.TryGetOrCreate(carModel, snapshotType);
        _previewTextureCache.RefCount++;
    }

    public ReadOnlyReactiveProperty<ITexture> Texture => _previewTextureCache.Texture;
    public bool IsCached() => !_isDisposed && _previewTextureCache.IsCached();
    public Task UpdatePreviewTextureAsync(CancellationToken? token = null) => _previewTextureCache.UpdatePreviewTextureAsync(token);

    public void Dispose()
    {
        if (_isDisposed)
            return;
        _isDisposed = true;
        if (--_previewTextureCache.RefCount > 0)
            return;
        CarPreviewCache.Remove(_previewTextureCache);
        _previewTextureCache.Dispose();
    }
}
