using Drayline.Config;
using Drayline.Physics;

namespace Drayline.Core;

/// <summary>Turns a truck's state into sound, once in each physics step. The view fills the inputs before.</summary>
public sealed class CarSounds : Component
{
    const float Audible = 0.01f;

    // Seconds. The driver pumps the brake: its air escapes when he has let go for longer.
    const float BrakeRest = 0.12f;

    // Seconds in which the sounds take over another red line, so that the pitch does not jump at the start of a race.
    const float RedLineGlide = 0.3f;

    // Of the engine's volume, while the rev limiter cuts.
    const float CutVolume = 0.6f;

    // The first gear in which the turbo has time to spool up.
    const int FirstTurbineGear = 3;

    SoundChannel _engineLowLoad = new(isLooped: true);
    SoundChannel _engineLowUnload = new(isLooped: true);
    SoundChannel _engineHighLoad = new(isLooped: true);
    SoundChannel _engineHighUnload = new(isLooped: true);
    SoundChannel _tireSpin = new(isLooped: true);
    SoundChannel _movingLoop = new(isLooped: true);
    SoundChannel _nitrousLoop = new(isLooped: true);
    SoundChannel _gearUp = new(isLooped: false);
    SoundChannel _gearDown = new(isLooped: false);
    SoundChannel _handBrake = new(isLooped: false);
    SoundChannel _start = new(isLooped: false);
    SoundChannel _finish = new(isLooped: false);
    ITurbineSoundController? _turbineSoundController;
    TruckSoundsMixer? _engineSoundsMixer;
    ITruckVoice? _voice;
    float _brakeRest;
    bool _hasStarted;

    // The way to the present red line: where it ends, how far away it began, and what is left of it, 1 to 0.
    float _redLine, _redLineGap, _redLineWay;

    public CarSoundMixer SoundMixer { get; } = new();

    public float IdleRPM { get; set; }

    public float CurrentRPM { get; set; }

    public float RedLineRPM { get; set; }

    /// <summary>How hard the engine works, 0 to 1.</summary>
    public float NormalizedClutch { get; set; }

    /// <summary>The engine has come to its red line in neutral and gets no fuel for a moment.</summary>
    public bool IsCut { get; set; }

    public float NormalizedWheelSpin { get; set; }

    /// <summary>Kilometres per hour; what is above 1 counts as 1.</summary>
    public float NormalizedSpeed { get; set; }

    public bool IsUsingNitrous { get; set; }

    public int CurrentGear { get; set; }

    public GearChangeRating GearChangeRating { get; set; }

    public bool GearUp { get; set; }

    public bool GearDown { get; set; }

    public float HandBrake { get; set; }

    public bool Start { get; set; }

    public bool Finish { get; set; }

    /// <summary>Takes the sounds of another truck.</summary>
    public void Initialise(TruckEngineSound sounds, ITruckVoice voice)
    {
        StopAll();
        _voice = voice;
        _engineSoundsMixer = new TruckSoundsMixer(sounds);
        _turbineSoundController = new TurbineSoundController(new TurbineSoundSwitcher(voice));
        (_brakeRest, _hasStarted, _redLine) = (0, false, 0);
    }

    public void UpdateSounds(float deltaTime)
    {
        if (_voice is not { } voice || _engineSoundsMixer is not { } sounds)
            return;

        PlayEngine(voice, sounds, deltaTime);
        PlayLoop(ref _tireSpin, voice, sounds.TireSpin, SoundMixer.TireSpinVolumeFactor, NormalizedWheelSpin, deltaTime);
        PlayLoop(ref _movingLoop, voice, sounds.MovingLoop, SoundMixer.MovingVolumeFactor, NormalizedSpeed, deltaTime);
        PlayLoop(ref _nitrousLoop, voice, SoundsEnum.Nitro, SoundMixer.NitrousVolumeFactor, IsUsingNitrous ? 1 : 0, deltaTime);
        PlayTurbine(deltaTime);

        PlayOnce(ref _gearUp, voice, GearUpSound(), SoundMixer.GearUpVolumeFactor, GearUp, restart: true);
        PlayOnce(ref _gearDown, voice, SoundsEnum.GearDown, SoundMixer.GearDownVolumeFactor, GearDown, restart: true);
        PlayOnce(ref _handBrake, voice, sounds.TireHandbrake, SoundMixer.HandBrakeVolumeFactor, LetsGoOfBrake(deltaTime), restart: true);
        PlayOnce(ref _start, voice, SoundsEnum.Start, SoundMixer.StartVolumeFactor, Start && !_hasStarted, restart: false);
        // Later the truck is only put in another place.
        _hasStarted |= Start;
        PlayOnce(ref _finish, voice, SoundsEnum.PlayerTruckEngineFinish, SoundMixer.FinishVolumeFactor, Finish, restart: false);
    }

    protected override void OnEnable()
    {
        if (_voice is not { } voice)
            return;
        _engineLowLoad.UnPause(voice);
        _engineLowUnload.UnPause(voice);
        _engineHighLoad.UnPause(voice);
        _engineHighUnload.UnPause(voice);
        _tireSpin.UnPause(voice);
        _movingLoop.UnPause(voice);
        _nitrousLoop.UnPause(voice);
    }

    protected override void OnDisable()
    {
        if (_voice is not { } voice)
            return;
        _engineLowLoad.Pause(voice);
        _engineLowUnload.Pause(voice);
        _engineHighLoad.Pause(voice);
        _engineHighUnload.Pause(voice);
        _tireSpin.Pause(voice);
        _movingLoop.Pause(voice);
        _nitrousLoop.Pause(voice);
        StopShots(voice);
    }

    protected override void OnDestroy() => StopAll();

    static void PlayLoop(
        ref SoundChannel channel, ITruckVoice voice, SoundsEnum sound, float factor, float strength, float deltaTime)
    {
        if (factor > 0 && strength >= Audible)
            channel.Loop(voice, sound, factor * MathF.Min(strength, 1));
        else
            channel.FadeOut(voice, deltaTime);
    }

    static void PlayOnce(ref SoundChannel channel, ITruckVoice voice, SoundsEnum sound, float factor, bool isDue, bool restart)
    {
        if (factor <= 0)
            channel.Stop(voice);
        else if (isDue)
            channel.PlayOnce(voice, sound, factor, restart);
    }

    void PlayEngine(ITruckVoice voice, TruckSoundsMixer sounds, float deltaTime)
    {
        var redLine = HeardRedLine(deltaTime);
        var factor = SoundMixer.EngineVolumeFactor;
        if (factor <= 0)
        {
            StopEngine(voice);
            return;
        }
        // The nitrous must be heard over the engine.
        if (SoundMixer.NitrousVolumeFactor > 0 && IsUsingNitrous)
            factor *= 0.75f;
        if (IsCut)
            factor *= CutVolume;

        var mix = sounds.Evaluate((CurrentRPM - IdleRPM) / (redLine - IdleRPM), NormalizedClutch);
        _engineLowLoad.Loop(voice, mix.FirstLoad.SoundsEnum, mix.FirstLoad.Volume * factor, mix.FirstLoad.Pitch);
        _engineLowUnload.Loop(voice, mix.FirstUnload.SoundsEnum, mix.FirstUnload.Volume * factor, mix.FirstUnload.Pitch);
        _engineHighLoad.Loop(voice, mix.SecondLoad.SoundsEnum, mix.SecondLoad.Volume * factor, mix.SecondLoad.Pitch);
        _engineHighUnload.Loop(voice, mix.SecondUnload.SoundsEnum, mix.SecondUnload.Volume * factor, mix.SecondUnload.Pitch);
    }

    float HeardRedLine(float deltaTime)
    {
        if (_redLine != RedLineRPM)
        {
            _redLineGap = _redLine > 0 ? _redLine + _redLineGap * _redLineWay - RedLineRPM : 0;
            (_redLine, _redLineWay) = (RedLineRPM, 1);
        }
        _redLineWay = MathF.Max(0, _redLineWay - deltaTime / RedLineGlide);
        return _redLine + _redLineGap * _redLineWay;
    }

    bool LetsGoOfBrake(float deltaTime)
    {
        if (HandBrake > 0)
            _brakeRest = BrakeRest;
        else if (_brakeRest > 0)
            return (_brakeRest -= deltaTime) <= 0;
        return false;
    }

    void PlayTurbine(float deltaTime)
    {
        if (_turbineSoundController is not { } turbine)
            return;
        if (SoundMixer.TurbineVolumeFactor <= 0)
            turbine.FadeAllForever(0.1f);
        turbine.Update(deltaTime, CurrentRPM, RedLineRPM, NormalizedClutch);
        if (GearUp && CurrentGear >= FirstTurbineGear)
            turbine.GearUp();
    }

    SoundsEnum GearUpSound() => GearChangeRating switch
    {
        GearChangeRating.VeryEarly or GearChangeRating.Early or GearChangeRating.Late => SoundsEnum.BadGearUp,
        GearChangeRating.Perfect => SoundsEnum.PerfectGearUp,
        _ => SoundsEnum.GearUp,
    };

    void StopEngine(ITruckVoice voice)
    {
        _engineLowLoad.Stop(voice);
        _engineLowUnload.Stop(voice);
        _engineHighLoad.Stop(voice);
        _engineHighUnload.Stop(voice);
    }

    void StopShots(ITruckVoice voice)
    {
        _gearUp.Stop(voice);
        _gearDown.Stop(voice);
        _handBrake.Stop(voice);
        _start.Stop(voice);
        _finish.Stop(voice);
    }

    void StopAll()
    {
        if (_voice is not { } voice)
            return;
        StopEngine(voice);
        _tireSpin.Stop(voice);
        _movingLoop.Stop(voice);
        _nitrousLoop.Stop(voice);
        StopShots(voice);
        _turbineSoundController?.Dispose();
    }

    /// <summary>How loud each part of the truck is. At 0 it is silent and stops.</summary>
    public sealed class CarSoundMixer
    {
        public float EngineVolumeFactor { get; set; } = 1;
        public float TireSpinVolumeFactor { get; set; } = 1;
        public float MovingVolumeFactor { get; set; } = 1;
        public float NitrousVolumeFactor { get; set; } = 1;
        public float GearUpVolumeFactor { get; set; } = 1;
        public float GearDownVolumeFactor { get; set; } = 1;

        /// <summary>Switches the turbo; its own sounds decide how loud it is.</summary>
        public float TurbineVolumeFactor { get; set; } = 1;

        public float HandBrakeVolumeFactor { get; set; } = 1;
        public float StartVolumeFactor { get; set; } = 1;
        public float FinishVolumeFactor { get; set; } = 1;
    }
}
