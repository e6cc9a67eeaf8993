using Drayline.MVVM.Models;
using Velmora.Engine.UI;

namespace Drayline.Visuals;

/// <summary>
/// One picture that all views of a truck's look share. Together the pictures stay within a budget of memory: the oldest goes first
/// and comes back when a view asks for it.
/// </summary>
public sealed class PreviewTextureCache : IPreviewTextureCache
{
    static readonly PerHost<List<PreviewTextureCache>> _cachedPreviewTextures = new(static () => new(200));
    static readonly PerHost<uint> _previewTexturesStorageSize = new(static () => 0x300000);

    static List<PreviewTextureCache> CachedPreviewTextures => _cachedPreviewTextures.Value;

    /// <summary>Seen until there is a picture: nothing.</summary>
    public static ITexture DefaultCarPreviewTexture { get; } = new Picture(1, 1, new byte[4]);

    readonly Value<ITexture> _texture = new(DefaultCarPreviewTexture);
    readonly CancellableTokenHelper _cancellationTokenHelper = new();
    Picture? _picture;
    bool _isInQueue;

    /// <summary>The look that is on the picture, as far as that is sure.</summary>
    string? _pictured;

    /// <summary>The view that asked for the last picture left before it was taken.</summary>
    bool _wasAbandoned;
    bool _isDisposed;

    public PreviewTextureCache(CarModel carModel, SnapshotType snapshotType) => (CarModel, SnapshotType) = (carModel, snapshotType);

    /// <summary>Bytes for all pictures, 4 a pixel.</summary>
    public static uint PreviewTexturesStorageSize
    {
        get => _previewTexturesStorageSize.Value;
        set
        {
            if (_previewTexturesStorageSize.Value == value)
                return;
            _previewTexturesStorageSize.Value = value;
            _UpdatePreviewTexturesStorage();
        }
    }

    /// <summary>The truck that asked first; it is the one on the picture.</summary>
    public CarModel CarModel { get; }
    public SnapshotType SnapshotType { get; }
    public int RefCount { get; set; }
    public ReadOnlyReactiveProperty<ITexture> Texture => _texture;

    public bool IsCached() => _picture != null;

    public async Task UpdatePreviewTextureAsync(CancellationToken? token = null)
    {
        // What another view has asked for is for all, unless that view leaves too early.
        var waits = _isInQueue;
        while (_isInQueue && token is not { IsCancellationRequested: true })
            await Platform.Loop.NextFrame();
        if (waits && !_wasAbandoned || _isDisposed || token is { IsCancellationRequested: true })
            return;
        var look = LookKey.Of(CarModel.CustomizationModel);
        if (_picture != null && _pictured == look)
            return;
        (_isInQueue, _wasAbandoned) = (true, false);
        try
        {
            var own = _cancellationTokenHelper.GetNewTokenWithCancel();
            using var linked = CancellationTokenSource.CreateLinkedTokenSource(own, token ?? CancellationToken.None);
            if (await CarPreviewLoader.GetOrCreate(new CarPreviewData(SnapshotType, CarModel), linked.Token) is { } taken)
            {
                _pictured = look == LookKey.Of(CarModel.CustomizationModel) ? look : null;
                Keep(taken);
            }
            _wasAbandoned = linked.IsCancellationRequested;
        }
        finally
        {
            // Others wait for this, whatever happened.
            _isInQueue = false;
        }
    }

    void Keep(Picture taken)
    {
        if (_isDisposed)
            return;
        LetGo();
        _picture = taken;
        CachedPreviewTextures.Add(this);
        _texture.Value = taken;
        _UpdatePreviewTexturesStorage();
    }

    static void _UpdatePreviewTexturesStorage()
    {
        var total = CachedPreviewTextures.Sum(entry => (long)entry._picture!.Width * entry._picture.Height * 4);
        while (total > _previewTexturesStorageSize.Value && CachedPreviewTextures.Count > 0)
        {
            var oldest = CachedPreviewTextures[0];
            total -= (long)oldest._picture!.Width * oldest._picture.Height * 4;
            oldest.LetGo();
            oldest._texture.Value = DefaultCarPreviewTexture;
        }
    }

    void LetGo()
    {
        _picture?.PainterData?.Dispose();
        _picture = null;
        CachedPreviewTextures.Remove(this);
    }

    public void Dispose()
    {
        _isDisposed = true;
        _cancellationTokenHelper.SafeCancel();
        LetGo();
        _texture.Dispose();
        _cancellationTokenHelper.Dispose();
    }
}
