/*
 * Keeps the handler of one playing sound and turns its caller's wishes into calls on the voice.
 * Loop and PlayOnce go through Start, which swaps the sound, and then Set, which writes volume and
 * pitch; FadeOut ends in Stop, which also clears the handler. As this is a mutable struct, a copy
 * or a readonly field would lose the handler that Start stores.
 */
using Drayline.Config;

namespace Drayline.Core;

/// <summary>One thing that a truck makes heard, with the sound that it plays at present.</summary>
struct SoundChannel(bool isLooped)
{
    PlayingSoundHandler? _playing;

    /// <summary>Keeps a loop going; another sound takes its place.</summary>
    public void Loop(ITruckVoice voice, SoundsEnum sound, float volume, float pitch = 1)
    {
        // A loop that still runs is not started again but only adjusted, so the call can come in
        // every step.
        if (_playing is null || _playing.IsPlayed || _playing.SoundsEnum != sound)
            Start(voice, sound, restart: true);
        Set(volume, pitch);
    }

    public void PlayOnce(ITruckVoice voice, SoundsEnum sound, float volume, bool restart)
    {
        Start(voice, sound, restart);
        Set(volume, 1);
    }

    /// <summary>Lets a loop die away within a second.</summary>
    public void FadeOut(ITruckVoice voice, float deltaTime)
    {
        if (_playing is null)
            return;
        // From volume 0.5 the loop is gone after about half a second.
        var volume = _playing.Volume - deltaTime;
        if (volume < 0.01f)
            Stop(voice);
        else
            _playing.Volume = volume;
    }

    public void Stop(ITruckVoice voice)
    {
        if (_playing is null)
            return;
        voice.StopSound(_playing.SoundsEnum, isLooped);
        _playing = null;
    }

    public readonly void Pause(ITruckVoice voice)
    {
        if (_playing is not null)
            voice.PauseSound(_playing.SoundsEnum, isLooped);
    }

    public readonly void UnPause(ITruckVoice voice)
    {
        if (_playing is not null)
            voice.UnPauseSound(_playing.SoundsEnum, isLooped);
    }

    void Start(ITruckVoice voice, SoundsEnum sound, bool restart)
    {
        // Stopped first, because the next line overwrites the only handler to it.
        if (_playing is not null && _playing.SoundsEnum != sound)
            voice.StopSound(_playing.SoundsEnum, isLooped);
        _playing = voice.PlaySound(sound, isLooped, 1, restart);
    }

    readonly void Set(float volume, float pitch)
    {
        if (_playing is null)
            return;
        _playing.Volume = volume;
        _playing.Pitch = pitch;
    }
}
