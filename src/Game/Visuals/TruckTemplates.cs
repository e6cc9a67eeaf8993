using Velmora.Engine.Rendering;

namespace Drayline.Visuals;

/// <summary>Makes trucks out of the files of the content. Names come from profiles too, so they are only looked up there.</summary>
public sealed class TruckTemplates : ITruckTemplates
{
    static readonly ILogger _logger = LoggingService.GetLogger<TruckTemplates>();

    /// <summary>On a track the details of a truck cannot be seen, and there are two of them.</summary>
    static bool IsNear => Scenery.Current?.Place?.IsRoom != false;

    /// <summary>The trucks of the content, without the trailers.</summary>
    public static IEnumerable<string> Names => Platform.Content.Names
        .Where(static name => name.StartsWith("trucks/models/", StringComparison.Ordinal) && !name.Contains("_trailer_"))
        .Select(static name => Path.GetFileNameWithoutExtension(name))
        .Where(static name => !name.EndsWith("_race", StringComparison.Ordinal))
        .Order(StringComparer.Ordinal);

    public ICarVisuals? InstantiateCar(string templateName, Transform parent) => Create(templateName, parent, IsNear);

    public async Task<ICarVisuals?> InstantiateCarAsync(
        string templateName, Transform parent, IProgress<float>? progress, CancellationToken token) =>
        await CreateAsync(templateName, parent, IsNear, progress, token);

    public static CarVisuals? Create(string templateName, Transform? parent, bool isNear) =>
        IsKnown(templateName) ? new TruckBuilder(TruckModels.Take(Replaced(templateName), isNear), isNear).Build(parent) : null;

    public static async Task<CarVisuals?> CreateAsync(
        string templateName, Transform? parent, bool isNear, IProgress<float>? progress, CancellationToken token)
    {
        if (!IsKnown(templateName))
            return null;
        var model = await TruckModels.TakeAsync(Replaced(templateName), isNear, token);
        progress?.Report(1);
        if (!token.IsCancellationRequested && parent?.Object.IsDestroyed != true)
            return new TruckBuilder(model, isNear).Build(parent);
        TruckModels.GiveBack(model, isNear);
        token.ThrowIfCancellationRequested();
        return null;
    }

    static string Replaced(string templateName) => ResourceManager.CarNameReplacementDictionary.GetValueOrDefault(templateName, templateName);

    static bool IsKnown(string templateName)
    {
        if (TruckModels.Exists(templateName))
            return true;
        _logger.LogError($"There is no truck \"{templateName}\" in the content.");
        return false;
    }
}
