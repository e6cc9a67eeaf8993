/*
 * Shows a truck in the garage: either way of setting the car model also puts the road friction
 * coefficient at 1, the lamps go to their night state, and the engine, start and moving volumes
 * are set to 0 before each sound update of the base class.
 */
using Drayline.Physics;

namespace Drayline.Core;

/// <summary>A truck that rolls into the garage.</summary>
public sealed class GaragePreviewCarView : AbstractPhysicsCarView
{
    public override void SetCarModel(MVVM.Models.CarModel? carModel)
    {
        base.SetCarModel(carModel);
        CarPhysics.TireInfo.RoadFrictionCoefficient = 1;
    }

    public override Task SetCarModelAsync(MVVM.Models.CarModel? carModel, IProgress<float>? progress = null)
    {
        var loading = base.SetCarModelAsync(carModel, progress);
        // Set as soon as the base call hands back its task, without waiting for the loading to
        // complete.
        CarPhysics.TireInfo.RoadFrictionCoefficient = 1;
        return loading;
    }

    /// <summary>It comes in from the evening, with all lamps on.</summary>
    protected override void _SetCarVisuals(ICarVisuals? carVisuals)
    {
        base._SetCarVisuals(carVisuals);
        carVisuals?.SetLightEnabledState(CarLightEnableStateEnum.NightLight);
    }

    protected override void _UpdateCarSounds(float deltaTime)
    {
        if (CarSounds?.SoundMixer is { } mixer)
        {
            mixer.EngineVolumeFactor = 0;
            mixer.StartVolumeFactor = 0;
            mixer.MovingVolumeFactor = 0;
        }
        base._UpdateCarSounds(deltaTime);
    }
}
