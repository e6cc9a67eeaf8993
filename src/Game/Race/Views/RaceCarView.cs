using Drayline.Physics;
using Drayline.Visuals;
using Velmora.Engine.UI;

namespace Drayline.Core;

/// <summary>A truck on the track.</summary>
public abstract class RaceCarView : AbstractPhysicsCarView
{
    IPreviewTextureCache? _endRacePreviewTexture;

    protected static RaceStatusEnum RaceStatus => RaceSceneController.Instance?.RaceStatus.Value ?? RaceStatusEnum.Preview;

    /// <summary>
    /// The truck's picture in the result. It is taken once, while the race loads, so that nobody waits for it at the finish.
    /// </summary>
    public async Task<ITexture?> GetOrCreateCarEndRacePreviewTexture(bool localPlayerRightSide)
    {
        if (CarModel is not { } truck)
            return null;
        var preview = _endRacePreviewTexture ??= CarPreviewCache.Get(
            truck, localPlayerRightSide ? SnapshotType.RaceLocalStaticsicsPanel : SnapshotType.RaceOppenentrStaticsicsPanel);
        await preview.UpdatePreviewTextureAsync(DestroyToken);
        return preview.Texture.CurrentValue;
    }

    protected override void OnDestroy()
    {
        _endRacePreviewTexture?.Dispose();
        base.OnDestroy();
    }

    protected override void _SetCarVisuals(ICarVisuals? carVisuals)
    {
        base._SetCarVisuals(carVisuals);
        var isNight = Managers.Player?.SelectedLevelModel.Value?.IsTruckNightLightsOn ?? false;
        carVisuals?.SetActiveAllParticleSystem(true);
        carVisuals?.SetLightEnabledState(isNight ? CarLightEnableStateEnum.NightLight : CarLightEnableStateEnum.DayLight);
    }

    protected override void _UpdateCarSounds(float deltaTime)
    {
        if (CarSounds?.SoundMixer is { } mixer)
            MixSounds(mixer);
        base._UpdateCarSounds(deltaTime);
    }

    /// <summary>What is heard of the truck in the present phase of the race.</summary>
    protected virtual void MixSounds(CarSounds.CarSoundMixer mixer)
    {
        var status = RaceStatus;
        var speed = MathF.Abs(CarPhysics.Velocity);
        var isPreview = status == RaceStatusEnum.Preview;
        var isRace = status == RaceStatusEnum.InRace;

        // After the finish the engine dies away with the last metres.
        mixer.EngineVolumeFactor = status == RaceStatusEnum.EndRace ? MathF.Min(speed / 5, 1) : 1;
        mixer.TireSpinVolumeFactor = isPreview ? 0 : 1;
        mixer.MovingVolumeFactor = isPreview ? 0 : 1;
        mixer.StartVolumeFactor = isPreview ? 1 : 0;
        mixer.GearUpVolumeFactor = isRace ? 1 : 0;
        mixer.GearDownVolumeFactor = isRace ? 1 : 0;
        mixer.NitrousVolumeFactor = isRace ? 1 : 0;
        mixer.TurbineVolumeFactor = status == RaceStatusEnum.EndRace || RaceSceneController.SlowDownTimeScaleMultiplier < 1 ? 0 : 1;
        mixer.FinishVolumeFactor = isRace || status == RaceStatusEnum.EndRace ? 1 : 0;
    }

    protected override float _GetRedLineRPM() => RaceStatus == RaceStatusEnum.CountDown
        ? TachometerZonesHelper.GetRPMValue(CarPhysics.IdleRPM, CarPhysics.RedLineRPM, CarPhysics.GearChangeLogic.GoodGearZoneRange).Y
        : base._GetRedLineRPM();

    protected override void _UpdateWheelRotations(float deltaTime)
    {
        var spin = RaceStatus == RaceStatusEnum.Preview ? 0 : CarPhysics.Wheels.WheelSpin;
        // A driver who revs before the start lets the wheels scrabble.
        if (RaceStatus == RaceStatusEnum.CountDown)
            spin += CarPhysics.Engine.Throttle;
        TurnWheels(spin);
        CarVisuals?.UpdateWheelPosition(deltaTime, CarPhysics.Velocity);
    }
}
