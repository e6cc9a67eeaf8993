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
