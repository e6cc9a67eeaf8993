/*
 * Counts the views that share a picture: each handler adds one to RefCount when made and takes one
 * away when disposed, and the last one out disposes the picture.
 */
using Drayline.MVVM.Models;
using Velmora.Engine.UI;

namespace Drayline.Visuals;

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
        // A second Dispose must not count twice, or another view would lose its picture.
        if (_isDisposed)
            return;
        _isDisposed = true;
        if (--_previewTextureCache.RefCount > 0)
            return;
        // Removed first, so the cache does not keep a disposed entry.
        CarPreviewCache.Remove(_previewTextureCache);
        _previewTextureCache.Dispose();
    }
}
