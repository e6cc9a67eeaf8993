using Velmora.Maths;

namespace Drayline.Core;

/// <summary>The engine of the truck that rolls into the garage: four samples that swell and fade along its way.</summary>
sealed class NewTruckEngineSound(TruckEngineSound sounds) : IDisposable
{
    // Over the way, 0 to 1: it pulls away, rolls, and comes to rest at idle.
    static readonly Curve _normalizedRPM_AnimationCurve = new(new Keyframe(0, 0.12f), new(0.15f, 0.42f), new(0.6f, 0.3f), new(1, 0.02f));
    static readonly Curve _normalizedClutch_AnimationCurve = new(new Keyframe(0, 0.7f), new(0.2f, 1), new(0.7f, 0.4f), new(1, 0));

    readonly TruckSoundsMixer _mixer = new(sounds);
    readonly PlayingSoundHandler?[] _playing = new PlayingSoundHandler?[4];

    /// <param name="progress">Of the way; it may go beyond its ends.</param>
    public void Update(float progress)
    {
        progress = Math.Clamp(progress, 0, 1);
        var mix = _mixer.Evaluate(_normalizedRPM_AnimationCurve.Evaluate(progress), _normalizedClutch_AnimationCurve.Evaluate(progress));
        Play(0, mix.FirstLoad);
        Play(1, mix.FirstUnload);
        Play(2, mix.SecondLoad);
        Play(3, mix.SecondUnload);
    }

    void Play(int place, TruckSoundsMixer.CarSoundData sample)
    {
        ref var slot = ref _playing[place];
        if (slot?.SoundsEnum != sample.SoundsEnum)
        {
            Stop(place);
            slot = SimpleAudioManager.Instance?.PlayEnvironmentSound(sample.SoundsEnum, 1, loop: true, restart: true);
        }
        if (slot is not null)
            (slot.Volume, slot.Pitch) = (sample.Volume, sample.Pitch);
    }

    void Stop(int place)
    {
        if (_playing[place] is { } handle)
            SimpleAudioManager.Instance?.StopEnvironmentSound(handle.SoundsEnum, looped: true);
        _playing[place] = null;
    }

    public void Dispose()
    {
        for (var i = 0; i < _playing.Length; i++)
            Stop(i);
    }
}
