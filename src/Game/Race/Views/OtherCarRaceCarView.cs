namespace Drayline.Core;

/// <summary>The opponent's truck: engine and tyres are heard, what its driver does is not.</summary>
public sealed class OtherCarRaceCarView : RaceCarView
{
    // The player shifts by the sound of this engine.
    protected override float _EarShot => 3.5f;

    protected override void MixSounds(CarSounds.CarSoundMixer mixer)
    {
        base.MixSounds(mixer);
        mixer.GearDownVolumeFactor = 0;
        mixer.GearUpVolumeFactor = 0;
        mixer.NitrousVolumeFactor = 0;
        mixer.TurbineVolumeFactor = 0;
        mixer.FinishVolumeFactor = 0;
    }

    protected override float _GetLoadUnloadEngineSoundsMixingNormalizedValue(float deltaTime) =>
        RaceStatus == RaceStatusEnum.Preview ? 0 : base._GetLoadUnloadEngineSoundsMixingNormalizedValue(deltaTime);
}
