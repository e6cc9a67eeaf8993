using System.Numerics;
using Drayline.Config;
using Drayline.Core.Events;
using Drayline.Customization;
using Drayline.Events;
using Velmora.Engine.Maths;
using Velmora.Engine.Rendering;

namespace Drayline.Visuals;

/// <summary>
/// The one place through which a truck changes its looks: parts, paint, lamps, smoke, wheels. It knows no rules of the game and is
/// driven from outside. Its x axis runs along the truck.
/// </summary>
public sealed partial class CarVisuals : Component, ICarVisuals
{
    /// <summary>Render layers of a truck, and bits of a decal's mask.</summary>
    [Flags]
    public enum VehicleLayerEnum
    {
        None = 0,
        Body = 1,
        Window = 2,
        All = -1,
    }

    /// <summary>From where a camera looks at a part.</summary>
    public sealed record CustomizationPivot(CustomizablePart Part, Transform LookAt, Transform Follow, float FOV);

    public sealed record CarLayerData(List<MeshRenderer> CarRendererDataList, Box LocalBounds);

    /// <summary>Turns the rig's space so that the truck looks along z.</summary>
    public static readonly Quaternion CarRotation = Transform.Euler(new(0, 90, 0));

    readonly ILogger _logger = LoggingService.GetLogger<CarVisuals>();
    readonly Dictionary<CustomizablePart, ICarVisualPart> _customizationMapping = [];
    DisposableBag _events;
    DisposableBag _setVisualsDisposable;
    List<MeshRenderer>? _carRenderers;
    TruckModel? _model;
    bool _isNear;
    bool _isPlayerFinished;
    bool _partsChanged = true;

    internal readonly List<SceneObject> bumpers = [], frontLights = [], filters = [], mirrors = [], cabines = [];
    // Of a trailer.
    internal readonly List<SceneObject> dolly = [];
    internal Transform? kingPin, drawbarEye;

    internal readonly List<CustomizationPivot> customizationPivots = [];
    internal readonly Dictionary<VehicleLayerEnum, CarLayerData> _carLayerDataDictionary = [];

    public SceneObject? BodyNode { get; internal set; }

    /// <summary>The parent of the panels and of the groups of parts.</summary>
    public Transform? BodyMainNode { get; internal set; }
    public Transform? AttachPoint { get; internal set; }
    public TrailerJoint? InternalTrailerJoint { get; internal set; }
    public Box LocalBounds { get; internal set; }
    public List<CarWheelVisual> Wheels { get; } = [];

    /// <summary>All that is shown of the truck, hidden variants included; each part by itself, also where they are drawn as one.</summary>
    public IReadOnlyList<MeshRenderer> CarRenderers => _carRenderers ??= [.. Object.GetAllBelow<MeshRenderer>(alsoInactive: true)
        .Where(renderer => renderer.Object.Layer == LayerMasks.VehicleLayer || renderer.Object.Layer == LayerMasks.SelectedVehicleLayer)];

    internal void Own(TruckModel files, bool isNearVersion) => (_model, _isNear) = (files, isNearVersion);

    protected override void OnWake()
    {
        _customizationMapping[CustomizablePart.Bumper] = new CommonPart(bumpers);
        _customizationMapping[CustomizablePart.Lights] = new CommonPart(frontLights);
        _customizationMapping[CustomizablePart.Tubes] = new CommonPart(filters);
        _customizationMapping[CustomizablePart.Mirrors] = new CommonPart(mirrors);
        _customizationMapping[CustomizablePart.Cabine] = new CommonPart(cabines);
        _customizationMapping[CustomizablePart.Wheels] = new WheelsPart(Wheels);

        Listen<RaceFinishLoseGameEvent>(_ => Finish());
        Listen<RaceFinishWinGameEvent>(_ => Finish());
        Listen<RaceCountDownGameEvent>(_ => StartEngineSmoke());
        UpdateLightEnabledState(CarLightEnableState);
        SetNightAllParticleSystem(CarLightEnableState == CarLightEnableStateEnum.NightLight);
    }

    void Listen<T>(Action<T> listener) where T : class, IEvent, new()
    {
        EventSystem<T>.Subscribe(listener);
        _events.Add(Disposable.Create(listener, EventSystem<T>.Unsubscribe));
    }

    protected override void OnStart() => RememberWheels();

    protected override void OnLateUpdate()
    {
        if (!_partsChanged)
            return;
        _partsChanged = false;
        CollectLamps();
        wheelBlur?.Fit(Wheels);
        if (BodyMainNode?.Object.Get<MeshCombineGrouper>() is not { } fixedParts)
            return;
        fixedParts.BakeAll();
        _shadow?.BakeShadow([.. CarRenderers, .. fixedParts.Results]);
    }

    protected override void OnDestroy()
    {
        _events.Dispose();
        _setVisualsDisposable.Dispose();
        ReleaseDecals();
        if (_model != null)
            TruckModels.GiveBack(_model, _isNear);
    }

    /// <summary>Follows the parts, the paint and the decals of a truck from now on, and forgets an earlier one.</summary>
    public void SetVisuals(ICustomizationModel customization)
    {
        _setVisualsDisposable.Clear();
        var parts = customization.PartsModel.VisualParts;
        foreach (var part in CustomizationUtils.CustomizableParts)
            ShowVariant(part, parts.TryGetValue(part, out var variant) ? variant : 0);
        _setVisualsDisposable.Add(parts.ObserveReplace.Subscribe(change => ShowVariant(change.Key, change.NewValue)));

        var paint = customization.PaintModel;
        ApplyPaintModel(paint.GetCarPaintModel(paint.CurrentPaint.CurrentValue));
        _setVisualsDisposable.Add(paint.CurrentPaint.Skip(1).Subscribe(current => ApplyPaintModel(paint.GetCarPaintModel(current))));
        FollowDecals(customization.DecalsModel.CurrentDecalLayers);
    }

    /// <summary>A number that no variant has shows the factory's.</summary>
    public void ShowVariant(CustomizablePart part, int variant)
    {
        try
        {
            var variants = _customizationMapping[part];
            variants.SetActiveVariant(variant >= 0 && variant < variants.Count ? variant : 0);
            _partsChanged = true;
            _shadow?.BakeShadow(CarRenderers);
        }
        catch (Exception error)
        {
            _logger.LogError("{0}, set active visual part: {1} variant {2} failed, ex:{3}", Object.Name, part, variant, error.Message);
        }
    }

    public int GetCustomizationVariantsCount(CustomizablePart part) => _customizationMapping[part].Count;

    /// <summary>From where a camera shows a part; none when the truck has no such place.</summary>
    public CustomizationPivot? GetCustomizationPivot(CustomizablePart part)
    {
        var pivot = customizationPivots.Find(pivot => pivot.Part == part);
        if (pivot == null)
            _logger.LogError($"Pivot for part \"{part}\" not found.");
        return pivot;
    }

    /// <summary>Lets the camera look at a part. False when the truck has no place to look at it from.</summary>
    public bool SetupCustomizationCamera(CustomizablePart part, CustomizationCamera camera)
    {
        if (GetCustomizationPivot(part) is not { } pivot)
            return false;
        camera.Follow(pivot);
        return true;
    }

    public bool TryGetLocalBounds(VehicleLayerEnum vehicleLayer, out Box bounds)
    {
        var isKnown = _carLayerDataDictionary.TryGetValue(vehicleLayer, out var layer);
        bounds = layer?.LocalBounds ?? default;
        return isKnown;
    }

    public void SetIsSelected(bool isSelected) => HelperFunctions.SetLayerRecursive(Object,
        toLayer: isSelected ? LayerMasks.SelectedVehicleLayer : LayerMasks.VehicleLayer,
        fromLayer: isSelected ? LayerMasks.VehicleLayer : LayerMasks.SelectedVehicleLayer);

    public void CoupleTo(ICarVisuals truck)
    {
        if (kingPin == null || drawbarEye == null)
            return;
        var hasDrawbar = truck.AttachPoint?.Object.Name == TruckModel.Drawbar;
        AttachPoint = hasDrawbar ? drawbarEye : kingPin;
        dolly.ForEach(part => part.ActiveSelf = hasDrawbar);
        _partsChanged = true;
    }

    public Vector3 GetTrailerAttachShift(ICarVisuals truck)
    {
        if (truck.AttachPoint is not { } theirs || AttachPoint is not { } own)
            return Vector3.Zero;
        var height = theirs.LocalPosition.Y - own.LocalPosition.Y;
        return theirs.Position - own.Position - height * Vector3.UnitY;
    }

    // Paint

    SurfacePalette? _palette;
    Material? _solid;
    Material[] _unpainted = [];

    internal void TakeMaterials(SurfacePalette surfaces, Material painted, params Material[] others) =>
        (_palette, _solid, _unpainted) = (surfaces, painted, others);

    /// <summary>The colour in which it left the factory.</summary>
    public Colour FactoryColour
    {
        get
        {
            var shown = Vector3.SquareRoot(TruckPaint.Factory(_model?.Paint ?? "").Colour);
            return new(shown.X, shown.Y, shown.Z);
        }
    }

    public WheelRendererTypeEnum WheelRendererType { get; private set; }

    /// <summary>Lets the truck carry the dust of a road.</summary>
    public void SetWheelRendererType(WheelRendererTypeEnum type)
    {
        WheelRendererType = type;
        WheelSurface.Apply(_solid, type);
        foreach (var material in _unpainted)
            WheelSurface.Apply(material, type);
    }

    /// <summary>Paints the truck, over its livery. A colour that no longer exists leaves it in its factory paint.</summary>
    public void ApplyPaintModel(CarPaintModel paint)
    {
        if (_palette == null || _solid == null || _model == null)
            return;
        var colour = paint.PaintInfoList.ElementAtOrDefault(paint.PaintIndex.Value);
        var second = TruckPaint.Factory(_model.SecondPaint) with { IsPainted = false };
        var isOwn = paint.CarPaintType != CarPaintTypeEnum.Default && colour != null;
        var first = isOwn ? TruckPaint.Of(paint.CarPaintType, colour!, paint.CustomColor.Value) : TruckPaint.Factory(_model.Paint);
        TruckPaint.Apply(_palette, first, second);
        TruckPaint.SetPattern(_solid, paint.CarPaintType, isOwn ? colour!.AlbedoMap : null);
        TintNeon(first);
        WearLivery(!isOwn);
    }
}
