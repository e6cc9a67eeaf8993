using Drayline.MVVM.Models;
using Velmora.Engine.Rendering;

namespace Drayline.Core;

/// <summary>Shows one truck in a scene: makes its rig, dresses it and keeps it up to date.</summary>
public abstract class AbstractCarView : Component
{
    readonly SerialDisposable _isSelectedDisposable = new();
    AnimationStateEnum _animationState = AnimationStateEnum.Garage;
    CancellationTokenSource? _loading;
    Task _load = Task.CompletedTask;

    public CarModel? CarModel { get; private set; }

    /// <summary>None without a truck, and while it is loaded.</summary>
    public ICarVisuals? CarVisuals { get; private set; }

    /// <summary>The truck in this view's space, its nose towards +z; empty without a rig.</summary>
    public Box LocalBounds { get; private set; }

    public virtual void SetCarModel(CarModel? carModel)
    {
        if (carModel == CarModel)
            return;
        _loading?.Cancel();
        CarModel = carModel;
        _ResetCarVisuals();
        _SetCarVisuals(carModel is null ? null : RaceLinks.Trucks.InstantiateCar(carModel.PrefabName, Transform));
    }

    /// <summary>The same without holding up the frames. Asked for the truck that is on its way, it waits for that.</summary>
    public virtual Task SetCarModelAsync(CarModel? carModel, IProgress<float>? progress = null)
    {
        if (carModel == CarModel)
            return _load;
        _loading?.Cancel();
        _loading = CancellationTokenSource.CreateLinkedTokenSource(DestroyToken);
        CarModel = carModel;
        return _load = _UpdateCarInstanceAsync(carModel, progress, _loading.Token);
    }

    /// <summary>The box round the body or the windows, in this view's space. False without a rig.</summary>
    public bool TryGetLocalBounds(Visuals.CarVisuals.VehicleLayerEnum layer, out Box bounds)
    {
        bounds = default;
        if (CarVisuals is not Visuals.CarVisuals rig || !rig.TryGetLocalBounds(layer, out var inRig))
            return false;
        bounds = inRig.Transform(rig.Transform.LocalToWorld * Transform.WorldToLocal);
        return true;
    }

    public void SetAnimationState(AnimationStateEnum state)
    {
        _animationState = state;
        CarVisuals?.SetAnimationState(state);
    }

    protected override void OnDestroy()
    {
        _loading?.Cancel();
        _isSelectedDisposable.Dispose();
    }

    /// <summary>Dresses a new rig; none when the truck has gone.</summary>
    protected virtual void _SetCarVisuals(ICarVisuals? carVisuals)
    {
        CarVisuals = carVisuals;
        LocalBounds = default;
        _isSelectedDisposable.Disposable = null;
        if (carVisuals is null || CarModel is null)
            return;

        carVisuals.Object.Name = CarModel.TruckServerData?.TUID ?? CarModel.PrefabName;
        carVisuals.SetAnimationState(_animationState);
        carVisuals.SetVisuals(CarModel.CustomizationModel);
        LocalBounds = carVisuals.LocalBounds.Transform(carVisuals.Object.Transform.LocalToWorld * Transform.WorldToLocal);
        _isSelectedDisposable.Disposable = CarModel.IsSelected.Subscribe(carVisuals.SetIsSelected);
    }

    void _ResetCarVisuals()
    {
        CarVisuals?.Object.DestroyNow();
        CarVisuals = null;
    }

    async Task _UpdateCarInstanceAsync(CarModel? carModel, IProgress<float>? progress, CancellationToken token)
    {
        _ResetCarVisuals();
        if (carModel is null)
        {
            _SetCarVisuals(null);
            return;
        }

        ICarVisuals? rig = null;
        try
        {
            rig = await RaceLinks.Trucks.InstantiateCarAsync(carModel.PrefabName, Transform, progress, token);
        }
        catch (OperationCanceledException) when (token.IsCancellationRequested)
        {
        }
        // A newer truck has taken the place meanwhile.
        if (token.IsCancellationRequested)
            rig?.Object.DestroyNow();
        else
            _SetCarVisuals(rig);
    }
}

/// <summary>A truck in the shop's window.</summary>
public sealed class StoreCarView : AbstractCarView
{
    protected override void _SetCarVisuals(ICarVisuals? carVisuals)
    {
        base._SetCarVisuals(carVisuals);
        carVisuals?.SetActiveAllParticleSystem(false);
        carVisuals?.SetLightEnabledState(CarLightEnableStateEnum.DippedHeadlights | CarLightEnableStateEnum.ParkingLights);
    }
}
