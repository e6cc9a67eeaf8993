using Drayline.Config;

namespace Drayline.Core;

/// <summary>
/// Makes an engine speed out of two neighbouring samples. A sample keeps its source in both sectors that it belongs to, so
/// the one that is heard never changes its clip.
/// </summary>
public sealed class TruckSoundsMixer
{
    readonly TruckEngineSound _sounds;
    readonly int _sectorsNumber;

    public TruckSoundsMixer(TruckEngineSound sounds)
    {
        if (sounds.LoadSounds.Count < 2 || sounds.LoadSounds.Count != sounds.UnloadSounds.Count)
            throw new ArgumentException("An engine needs two samples or more, each with and without load.", nameof(sounds));
        _sounds = sounds;
        _sectorsNumber = sounds.LoadSounds.Count - 1;
    }

    public SoundsEnum MovingLoop => _sounds.MovingLoop;

    public SoundsEnum TireSpin => _sounds.TireSpin;

    public SoundsEnum TireHandbrake => _sounds.TireHandbrake;

    /// <param name="normalizedRpm">0 at idle, 1 at the red line.</param>
    /// <param name="load">0 when the engine is pushed, 1 when it pulls.</param>
    public EngineMix Evaluate(float normalizedRpm, float load)
    {
        var place = normalizedRpm * _sectorsNumber;
        var sector = Math.Clamp((int)place, 0, _sectorsNumber - 1);
        var t = Math.Clamp(place - sector, 0, 1);

        var low = (Sample: sector, Volume: _sounds.EngineLowVolume.Evaluate(t), Pitch: _sounds.EngineLowPitch.Evaluate(t));
        var high = (Sample: sector + 1, Volume: _sounds.EngineHighVolume.Evaluate(t), Pitch: _sounds.EngineHighPitch.Evaluate(t));
        var (first, second) = sector % 2 == 0 ? (low, high) : (high, low);
        var loadWeight = _sounds.EngineHighVolume.Evaluate(load);
        var unloadWeight = _sounds.EngineLowVolume.Evaluate(load);
        return new EngineMix(
            new CarSoundData(_sounds.LoadSounds[first.Sample], first.Volume * loadWeight, first.Pitch),
            new CarSoundData(_sounds.UnloadSounds[first.Sample], first.Volume * unloadWeight, first.Pitch),
            new CarSoundData(_sounds.LoadSounds[second.Sample], second.Volume * loadWeight, second.Pitch),
            new CarSoundData(_sounds.UnloadSounds[second.Sample], second.Volume * unloadWeight, second.Pitch));
    }

    public readonly record struct CarSoundData(SoundsEnum SoundsEnum, float Volume, float Pitch);

    public readonly record struct EngineMix(
        CarSoundData FirstLoad, CarSoundData FirstUnload, CarSoundData SecondLoad, CarSoundData SecondUnload);
}
