using Drayline.Customization;
using Drayline.MVVM.Models;
using Velmora.Engine.Rendering;
using Velmora.Engine.UI;

namespace Drayline.Visuals;

/// <summary>What shall be on a preview picture.</summary>
public sealed class CarPreviewData(SnapshotType snapshotType, CarModel carModel)
{
    public SnapshotType SnapshotType { get; } = snapshotType;
    public string PrefabName { get; } = carModel.PrefabName;
    public ICustomizationModel? CustomizationModel { get; } = carModel.CustomizationModel;
}

/// <summary>Gets a truck's picture from the disk, or takes it and keeps it there.</summary>
public static class CarPreviewLoader
{
    static readonly PerHost<bool> _storageCacheEnabled = new(static () => true);
    static readonly ILogger _logger = LoggingService.GetLoggerExplicitly(typeof(CarPreviewLoader));

    // All pictures are taken in one studio. A run of the game that ends during a picture leaves its own one closed.
    static readonly PerHost<SemaphoreSlim> _studio = new(static () => new(1, 1));

    /// <summary>Reads and writes the pictures on disk.</summary>
    public static bool StorageCacheEnabled { get => _storageCacheEnabled.Value; set => _storageCacheEnabled.Value = value; }

    public static async Task<Picture?> GetOrCreate(CarPreviewData carPreviewData, CancellationToken cancellationToken)
    {
        if (cancellationToken.IsCancellationRequested)
            return null;
        var stored = await TryLoadFromApplicationTemporaryCache(carPreviewData, cancellationToken);
        if (stored != null || cancellationToken.IsCancellationRequested)
            return stored;
        var taken = await CreateCarTemplatePreview(carPreviewData, cancellationToken);
        if (taken != null)
            SaveToApplicationTemporaryCacheAsync(taken, carPreviewData).RunLogged();
        return taken;
    }

    /// <summary>
    /// A name for exactly this look of the truck. The version is in it, as new art makes old pictures wrong.
    /// </summary>
    public static string GetTemporaryAppCacheTexturePath(CarPreviewData data)
    {
        var customization = data.CustomizationModel ?? throw new ArgumentException("The picture needs the truck's looks.", nameof(data));
        return $"car_previews/{Platform.Application.Version}/{data.SnapshotType}_{data.PrefabName}_{LookKey.Of(customization)}.png";
    }

    public static async Task<Picture?> TryLoadFromApplicationTemporaryCache(CarPreviewData carPreviewData, CancellationToken cancellationToken)
    {
        if (!StorageCacheEnabled || !Platform.Graphics.Renderer.Draws || cancellationToken.IsCancellationRequested)
            return null;
        try
        {
            return await Platform.Cache.Read(GetTemporaryAppCacheTexturePath(carPreviewData)) is { } file
                ? await Platform.Loop.Beside(() => Picture.Decode(file), cancellationToken) : null;
        }
        catch (Exception error) when (error is not ArgumentException)
        {
            // A broken file is replaced by the picture that is taken now.
            return null;
        }
    }

    public static async Task<Picture?> CreateCarTemplatePreview(CarPreviewData carPreviewData, CancellationToken cancellationToken)
    {
        var studio = _studio.Value;
        try
        {
            await studio.WaitAsync(cancellationToken);
        }
        catch (OperationCanceledException)
        {
            return null;
        }
        CarVisuals? truck = null;
        var isNear = false;
        try
        {
            var preset = SnapshotSettings.SnapshotPresets[carPreviewData.SnapshotType];
            isNear = preset.Width > 300;
            truck = await TruckTemplates.CreateAsync(carPreviewData.PrefabName, null, isNear, null, cancellationToken);
            if (truck == null)
                return null;
            (truck.Transform.Position, truck.Transform.Rotation) = (preset.ModelPosition, preset.ModelRotation);
            // The picture is kept for all places, so it shows the dust of none.
            truck.SetWheelRendererType(WheelRendererTypeEnum.Glance);
            if (carPreviewData.CustomizationModel is { } customization)
                truck.SetVisuals(customization);
            // The window that waits for it appears first, and no frame has two pictures to take.
            await Platform.Loop.NextFrame(Phase.EndOfFrame, cancellationToken);
            return await truck.GetSnapshotTexture(preset.CameraPosition, preset.CameraRotation, preset.Width, preset.Height, cancellationToken);
        }
        catch (OperationCanceledException)
        {
            return null;
        }
        catch (Exception error)
        {
            _logger.LogException(error);
            return null;
        }
        finally
        {
            truck?.Object.DestroyNow();
            // The picture is kept, so nobody soon asks for the large files again.
            if (isNear)
                TruckModels.ForgetUnused(isNear);
            studio.Release();
        }
    }

    public static async Task SaveToApplicationTemporaryCacheAsync(Picture texture, CarPreviewData carPreviewData)
    {
        if (!StorageCacheEnabled || !Platform.Graphics.Renderer.Draws)
            return;
        try
        {
            var path = GetTemporaryAppCacheTexturePath(carPreviewData);
            // Taken now: the picture forgets its pixels once it is drawn.
            var pixels = new Pixels(texture.Width, texture.Height, 4, texture.Pixels);
            var file = await Platform.Loop.Beside(() => PictureFiles.EncodePng(WithoutAlpha(pixels)));
            await Platform.Cache.Write(path, file);
        }
        catch (Exception error)
        {
            _logger.LogException(error);
        }
    }

    /// <summary>Files hold the plain colours; in memory they are multiplied with their alpha.</summary>
    static Pixels WithoutAlpha(Pixels picture)
    {
        var data = picture.Data.ToArray();
        for (var i = 0; i < data.Length; i += 4)
            if (data[i + 3] is > 0 and < 255 and var alpha)
                for (var part = 0; part < 3; part++)
                    data[i + part] = (byte)Math.Min(255, data[i + part] * 255 / alpha);
        return picture with { Data = data };
    }
}
