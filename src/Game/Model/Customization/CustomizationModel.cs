/*
 * Joins what belongs to one truck's look: parts, paint, decals, their prices and the cart of
 * planned changes. The real look is kept apart from the one shown for trying out, and Reset
 * returns the shown one to the real one. A purchase starts in the cart's BuyAsync, which calls
 * ApplyCartItemsAsync here; only after the backend accepts are the real values set and the cart
 * cleared. ApplyConfig has to run before the cart can price anything.
 */
using Drayline.Config;
using Drayline.MVVM.Models;
using Drayline.Server;

namespace Drayline.Customization;

public sealed class CustomizationModel : ICustomizationModel
{
    readonly CustomizationCostProvider _costProvider;
    ICustomizationCart? _cart;

    public CustomizationModel(CarModel carModel)
    {
        CarModel = carModel;
        PartsModel = new PartsModel(carModel.TruckServerData);
        PaintModel = new PaintModel(carModel.TruckServerData);
        DecalsModel = new DecalsModel(carModel.TruckServerData);
        _costProvider = new CustomizationCostProvider(carModel);
    }

    public CarModel CarModel { get; }

    public IPartsModel PartsModel { get; }

    public IPaintModel PaintModel { get; }

    public IDecalsModel DecalsModel { get; }

    public ICustomizationCostProvider CostProvider => _costProvider;

    // Most trucks of a big garage never have one.
    public ICustomizationCart Cart => _cart ??= new CustomizationCart(this, _costProvider);

    /// <summary>
    /// Fires once on subscribing and then when the real look changes. Skip(1) drops the current
    /// values that paint and count deliver at once, and Prepend puts a single signal in their
    /// place. Swapped layers come through ObserveReplace, added and removed ones through the count.
    /// </summary>
    public Observable<Unit> Customized => Observable.Merge(
        PaintModel.RealPaint.Skip(1).AsUnitObservable(),
        PartsModel.RealParts.ObserveReplace.AsUnitObservable(),
        DecalsModel.RealDecalLayers.ObserveReplace.AsUnitObservable(),
        DecalsModel.RealDecalLayers.ObserveCount.Skip(1).AsUnitObservable())
        .Prepend(Unit.Default);

    public void ApplyConfig(Config.Config config, AdditionalConfig additionalConfig)
    {
        PartsModel.ApplyConfig(config, additionalConfig);
        PaintModel.ApplyConfig(config, additionalConfig);
        DecalsModel.ApplyConfig(config, additionalConfig);
        _costProvider.ApplyConfig(config, additionalConfig);
    }

    /// <summary>
    /// Changes only what is shown; it does not empty the cart.
    /// </summary>
    public void Reset()
    {
        PaintModel.SetCurrentPaint(PaintModel.RealPaint.Value);
        // What the truck shows already stays untouched: new decals are baked, and a new part costs a shadow.
        foreach (var part in CustomizationUtils.CustomizableParts.Where(part => PartsModel.VisualParts[part] != PartsModel.RealParts[part]))
            PartsModel.SetVisualPart(part, PartsModel.RealParts[part]);
        DecalsModel.CurrentDecalLayers.Match([.. DecalsModel.RealDecalLayers]);
    }

    public async Task<bool> ApplyCartItemsAsync()
    {
        // Paint and parts are taken before the wait, so what becomes real below is what was sent,
        // even if the cart changes meanwhile.
        var paint = Cart.Paint.CurrentValue;
        var parts = Cart.Parts.ToArray();
        // Of the layers that it shows, the truck keeps those in the cart and those that were bought before.
        var layers = new List<(DecalData Layer, bool Changed)>();
        // With layers 1, 2 and 3 shown, 2 in the cart and 1 bought before, 1 goes out unchanged
        // and 2 changed. Layer 3 is in neither and drops out, as does a bought layer that is no
        // longer shown.
        foreach (var id in DecalsModel.CurrentDecalLayers.Select(static layer => layer.Id))
        {
            if (Cart.Decals.TryGetValue(id, out var line))
                layers.Add((line.DecalData, true));
            else
                layers.AddRange(DecalsModel.RealDecalLayers.Where(real => real.Id == id).Select(static real => (real, false)));
        }

        var accepted = await Backend.CustomizeTruck(
            CarModel,
            parts.Length == 0 ? null : parts.Select(static line => new CustomizationItemInput
            {
                Type = line.PartType,
                Index = line.Variant,
                ForGold = line.Cost.Gold > 0,
            }),
            paint is null ? null : new PaintItemInput
            {
                Type = paint.PaintData.PaintType,
                Index = paint.PaintData.ColorIndex,
                Color = PackedColour.Pack(paint.PaintData.Color),
                ForGold = paint.Cost.Gold > 0,
            },
            layers.Count == 0 ? null : layers.Select(static kept => Input(kept.Layer, kept.Changed))).SuppressThrow();
        if (!accepted)
            return false;

        // The cart is cleared last, so listeners to its reset already find the new real look.
        if (paint is not null)
            PaintModel.SetRealPaint(paint.PaintData);
        foreach (var line in parts)
            PartsModel.SetRealPart(line.PartType, line.Variant);
        DecalsModel.SetRealDecalLayers([.. layers.Select(static kept => kept.Layer)]);
        Cart.Clear();
        return true;
    }

    /// <summary>
    /// Sends the bought layers without this one, marked as unchanged. Planned parts and paint stay
    /// in the cart; only a pending line for the same layer goes, and only after the backend has
    /// agreed.
    /// </summary>
    public async Task<bool> DeleteDecalLayerAsync(int layerId)
    {
        var rest = DecalsModel.RealDecalLayers.Where(layer => layer.Id != layerId).ToArray();
        if (!await Backend.CustomizeTruck(
            CarModel, null, null, rest.Length == 0 ? null : rest.Select(static layer => Input(layer, changed: false))).SuppressThrow())
            return false;
        DecalsModel.SetRealDecalLayers(rest);
        Cart.RemoveDecal(layerId);
        return true;
    }

    /// <summary>
    /// The flag is true for a layer from the cart and false for one bought before. The layer's Id
    /// is not sent.
    /// </summary>
    static DecalItemInput Input(DecalData layer, bool changed) => new()
    {
        Changed = changed,
        DecalTextureId = layer.DecalTextureId,
        Matrix4x4 = [.. Drayline.Customization.DecalsModel.ToNumbers(layer.Transform)],
        Mirrored = layer.Mirrored,
        LayerMask = layer.LayerMask,
    };
}
