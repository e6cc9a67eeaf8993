/*
 * Keeps a truck's decals in two reactive lists, the shown layers and the paid ones, both filled
 * from the truck's stored record. Layer ids come from a counter that starts at 0 in each model and
 * are not written to the record, so they hold only for this model's lifetime. Only the paid list
 * is written back.
 */
using System.Numerics;
using System.Runtime.InteropServices;
using Drayline.Config;
using Drayline.Profiles;

namespace Drayline.Customization;

public sealed class DecalsModel : IDecalsModel, IDisposable
{
    readonly TruckServerData? _truck;
    readonly Value<int> _maxDecalLayerCount = new(0);
    int _nextLayerId;

    public DecalsModel(TruckServerData? truck)
    {
        this._truck = truck;
        // The array is built once, so a stored decal has the same id in both lists. Filling each
        // list from the bare query would number the layers twice.
        var layers = (truck?.Decals ?? []).Select(decal => new DecalData(
            GenerateUniqueLayerId(), decal.DecalTextureId, ToMatrix(decal.Matrix4x4), decal.Mirrored, decal.LayerMask)).ToArray();
        CurrentDecalLayers = new ReactiveList<DecalData>(layers);
        RealDecalLayers = new ReactiveList<DecalData>(layers);
    }

    public ReadOnlyReactiveProperty<int> MaxDecalLayerCount => _maxDecalLayerCount;

    public ReactiveList<DecalData> CurrentDecalLayers { get; }

    public ReactiveList<DecalData> RealDecalLayers { get; }

    public int GenerateUniqueLayerId() => _nextLayerId++;

    public void SetRealDecalLayers(IReadOnlyList<DecalData> layers)
    {
        RealDecalLayers.Match(layers);
        if (_truck is not null)
            _truck.Decals = [.. layers.Select(static layer => new TruckDecal
            {
                DecalTextureId = layer.DecalTextureId ?? "",
                Matrix4x4 = ToNumbers(layer.Transform),
                Mirrored = layer.Mirrored,
                LayerMask = layer.LayerMask,
            })];
    }

    public void ApplyConfig(Config.Config config, AdditionalConfig additionalConfig) =>
        _maxDecalLayerCount.Value = config.MaxDecalLayerCount;

    public void Dispose()
    {
        CurrentDecalLayers.Dispose();
        RealDecalLayers.Dispose();
    }

    /// <summary>Numbers that are missing count as 0, numbers too many are dropped.</summary>
    public static Matrix4x4 ToMatrix(float[]? numbers)
    {
        var matrix = default(Matrix4x4);
        // Views the sixteen floats from M11 on as one span, row by row. Three numbers would fill
        // M11, M12 and M13 and leave the rest 0.
        var fields = MemoryMarshal.CreateSpan(ref matrix.M11, 16);
        numbers.AsSpan(0, Math.Min(16, numbers?.Length ?? 0)).CopyTo(fields);
        return matrix;
    }

    /// <summary>
    /// The parameter is a copy, so the span never touches the caller's matrix.
    /// </summary>
    public static float[] ToNumbers(Matrix4x4 matrix) => MemoryMarshal.CreateSpan(ref matrix.M11, 16).ToArray();
}
