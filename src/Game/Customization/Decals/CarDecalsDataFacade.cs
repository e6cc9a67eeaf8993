using System.Numerics;
using Drayline.Visuals;
using Velmora.Engine.Maths;

namespace Drayline.Customization;

/// <summary>The decal editor without its controls: which layer is selected, what may be done with it, and the doing.</summary>
public sealed class CarDecalsDataFacade : IDisposable
{
    readonly CompositeDisposable _bindings = [];
    readonly Value<DecalVersions> _selected = new(default);

    public CarDecalsDataFacade(ICarDecalCategoriesModel catalogue, IDecalsModel decalsModel, ICustomizationCart cartModel, GarageCarView garageCarView)
    {
        (CarDecalCategoriesModel, DecalsModel, CartModel, GarageCarView) = (catalogue, decalsModel, cartModel, garageCarView);
        SelectedDecalLayer = Derive(static layer => layer.Current);
        SelectedDecalTextureInfo = Derive(layer => FindTextureInfo(layer.Current?.DecalTextureId));
        SelectedLayerCartOrRealDecalTextureId = Derive(static layer => layer.Saved?.DecalTextureId ?? "");
        CanAddSelectedLayerToCart = Derive(static layer => layer.CanAddToCart);
        CanSelectedLayerBeReverted = Derive(static layer => layer.CanBeReverted);
        IsSelectedLayerChanged = Derive(static layer => layer.IsChanged);

        VersionsChanged = Observable.Merge(
            Layers.ObserveCount.AsUnitObservable(),
            Layers.ObserveReplace.AsUnitObservable(),
            decalsModel.RealDecalLayers.ObserveCount.AsUnitObservable(),
            decalsModel.RealDecalLayers.ObserveReplace.AsUnitObservable(),
            cartModel.Decals.ObserveCount.AsUnitObservable(),
            cartModel.Decals.ObserveReplace.AsUnitObservable());
        VersionsChanged.Merge(SelectedDecalLayerIndex.AsUnitObservable())
            .Subscribe(_ => _selected.Value = HasSelection ? VersionsOf(Layers[SelectedDecalLayerIndex.Value].Id) : default).AddTo(_bindings);
    }

    public ICarDecalCategoriesModel CarDecalCategoriesModel { get; }
    public IDecalsModel DecalsModel { get; }
    public ICustomizationCart CartModel { get; }
    public GarageCarView GarageCarView { get; }

    /// <summary>Place among the layers that the truck shows; -1 for none.</summary>
    public Value<int> SelectedDecalLayerIndex { get; } = new(-1);

    public ReadOnlyReactiveProperty<DecalData?> SelectedDecalLayer { get; }
    public ReadOnlyReactiveProperty<DecalTextureInfo?> SelectedDecalTextureInfo { get; }

    /// <summary>The lists mark this one, not the one that is being tried.</summary>
    public ReadOnlyReactiveProperty<string> SelectedLayerCartOrRealDecalTextureId { get; }

    public ReadOnlyReactiveProperty<bool> CanAddSelectedLayerToCart { get; }
    public ReadOnlyReactiveProperty<bool> CanSelectedLayerBeReverted { get; }

    /// <summary>Also true while none is selected.</summary>
    public ReadOnlyReactiveProperty<bool> IsSelectedLayerChanged { get; }

    public Value<bool> IsPositionHandleDragging { get; } = new(false);

    /// <summary>The pointer is down on the truck, to lead the projector round it.</summary>
    public Value<bool> IsRotationHandleDragging { get; } = new(false);

    /// <summary>Of the decal camera, from 0 to 1.</summary>
    public Value<float> Zoom { get; } = new(0);

    /// <summary>Speaks at once, and whenever any version of any layer may have changed.</summary>
    public Observable<Unit> VersionsChanged { get; }

    public bool HasSelection => (uint)SelectedDecalLayerIndex.Value < Layers.Count;

    ReactiveList<DecalData> Layers => DecalsModel.CurrentDecalLayers;

    public DecalVersions VersionsOf(int layerId) => new(
        Find(Layers, layerId), CartModel.Decals.TryGetValue(layerId, out var line) ? line.DecalData : null, Find(DecalsModel.RealDecalLayers, layerId));

    public DecalTextureInfo? FindTextureInfo(string? decalTextureId) =>
        CarDecalCategoriesModel.CarDecalModelDictionary.TryGetValue(decalTextureId ?? "", out var decal) ? decal.DecalTextureInfo : null;

    public IEnumerable<DecalVariantFacade> DecalsOf(string categoryId) => CarDecalCategoriesModel.CarDecalCategoryModelDictionary[categoryId]
        .CarDecalModelIds.Select((id, index) => new DecalVariantFacade(this, categoryId, id, index));

    public bool TrySetSelectedLayerDecalData(DecalData decalData)
    {
        if (!HasSelection)
            return false;
        if (Layers[SelectedDecalLayerIndex.Value] != decalData)
            Layers[SelectedDecalLayerIndex.Value] = decalData;
        return true;
    }

    /// <summary>Puts a new layer on the truck's right side and selects it. False when the truck has all that it may have.</summary>
    public bool TryAddLayer(DecalVariantFacade decal)
    {
        if (Layers.Count >= DecalsModel.MaxDecalLayerCount.CurrentValue)
            return false;
        Layers.Add(new(DecalsModel.GenerateUniqueLayerId(), decal.DecalTextureId, NewPose(decal).Matrix, Mirrored: false, (int)CarVisuals.VehicleLayerEnum.Body));
        SelectedDecalLayerIndex.Value = Layers.Count - 1;
        return true;
    }

    /// <summary>The player's stretch stays, on the new picture's proportions.</summary>
    public void RetextureSelectedLayer(DecalVariantFacade decal)
    {
        if (SelectedDecalLayer.CurrentValue is not { } layer || layer.DecalTextureId == decal.DecalTextureId)
            return;
        var pose = DecalPose.Of(layer.Transform);
        pose = pose.Scaled(decal.DecalTextureInfo.Size / (SelectedDecalTextureInfo.CurrentValue?.Size ?? pose.Size * DecalPose.PixelsPerMetre));
        TrySetSelectedLayerDecalData(layer with
        {
            DecalTextureId = decal.DecalTextureId,
            Transform = DecalPose.IsSound(pose.Matrix) ? pose.Matrix : NewPose(decal).Matrix,
        });
    }

    /// <summary>Puts the selected layer into the cart when there is anything to pay for, else takes it out, and lets go of it.</summary>
    public void ApplySelectedLayer()
    {
        // A layer that came broken can only be given another picture, or be removed.
        if (_selected.Value is { Current: { } worn, Real: { } real } && worn == real)
            CartModel.RemoveDecal(worn.Id);
        else if (_selected.Value is { CanAddToCart: true, Current: { } layer } && DecalPose.IsSound(layer.Transform) && SelectedDecalTextureInfo.CurrentValue is not null)
            CartModel.AddDecal(layer);
        else
            RevertSelectedLayer();
        SelectedDecalLayerIndex.Value = -1;
    }

    public void RevertSelectedLayer()
    {
        if (_selected.Value.Saved is { } saved)
            TrySetSelectedLayerDecalData(saved);
    }

    /// <summary>Gives a layer the version that the cart or the backend has of it, and takes it off when there is none.</summary>
    public void Restore(int layerId)
    {
        var (index, saved) = (IndexOf(Layers, layerId), VersionsOf(layerId).Saved);
        if (saved is not { } layer)
            RemoveAt(index);
        else if (index < 0)
            Layers.Add(layer);
        else if (Layers[index] != layer)
            Layers[index] = layer;
    }

    public void Dispose() => _bindings.Dispose();

    static int IndexOf(ReactiveList<DecalData> layers, int layerId)
    {
        for (var i = 0; i < layers.Count; i++)
            if (layers[i].Id == layerId)
                return i;
        return -1;
    }

    static DecalData? Find(ReactiveList<DecalData> layers, int layerId) => IndexOf(layers, layerId) is >= 0 and var index ? layers[index] : null;

    ReadOnlyReactiveProperty<T> Derive<T>(Func<DecalVersions, T> select) => _selected.Select(select).ToReadOnlyReactiveProperty(default!).AddTo(_bindings);

    /// <summary>Another layer that is selected stays so.</summary>
    void RemoveAt(int index)
    {
        if (index < 0)
            return;
        var selected = SelectedDecalLayerIndex.Value;
        if (index <= selected)
            SelectedDecalLayerIndex.Value = -1;
        Layers.RemoveAt(index);
        if (index < selected)
            SelectedDecalLayerIndex.Value = selected - 1;
    }

    /// <summary>At the middle of the body's box; on the door where that is only air, steel or an edge.</summary>
    DecalPose NewPose(DecalVariantFacade decal)
    {
        const float around = 0.3f;
        GarageCarView.TryGetLocalBounds(CarVisuals.VehicleLayerEnum.Body, out var body);
        var centre = body.Centre with { X = body.Max.X };
        if (GarageCarView.CarVisuals is CarVisuals truck && truck.PaintLayout is var paint)
        {
            Vector3[] probes = [default, new(0, around, 0), new(0, -around, 0), new(0, 0, around), new(0, 0, -around)];
            if (!probes.All(probe => paint.Hit(new Ray(centre + probe, -Vector3.UnitX)) < body.Max.X))
                centre = truck.DoorCentre with { X = body.Max.X };
        }
        return DecalPose.OnRightSide(centre, decal.DecalTextureInfo.Size / DecalPose.PixelsPerMetre);
    }
}
