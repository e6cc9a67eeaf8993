/*
 * Holds an audio source from the constructor, which starts it, until Release hands it back.
 * HasEnded tells when the source has fallen silent without being paused. After Release the setters
 * do nothing and the numeric getters give 0.
 */
using Velmora.Engine.Audio;

namespace Drayline.Core;

/// <summary>A sound from its start until it has ended; all who play it meanwhile share this. Later changes do nothing.</summary>
sealed class PlayingSound : IPlayingSound
{
    AudioSource? _source;
    bool _isPaused;

    public PlayingSound(AudioSource source, AudioClip clip, bool isLooped, float volume)
    {
        _source = source;
        (source.Clip, source.Loop, source.Volume, source.Pitch) = (clip, isLooped, volume, 1);
        source.Play();
    }

    public float Volume
    {
        get => _source?.Volume ?? 0;
        set
        {
            if (_source is not null)
                _source.Volume = value;
        }
    }

    public float Pitch
    {
        get => _source?.Pitch ?? 0;
        set
        {
            if (_source is not null)
                _source.Pitch = value;
        }
    }

    /// <summary>
    /// True only after Release, so a sound can have fallen silent while this is still false.
    /// </summary>
    public bool IsPlayed => _source is null;
    public float ClipLength => _source?.Clip?.Length ?? 0;
    public float Time => _source?.Time ?? 0;

    public bool IsHeard => _source is { IsPlaying: true };

    /// <summary>Its source can serve another sound. One that is paused keeps it.</summary>
    public bool HasEnded => !_isPaused && !IsHeard;

    public void Restart()
    {
        _isPaused = false;
        _source?.Stop();
        _source?.Play();
    }

    public void Pause()
    {
        // A paused source is not heard either; without this flag HasEnded would report it as free.
        _isPaused = true;
        _source?.Pause();
    }

    public void UnPause()
    {
        // A sound that was stopped or restarted since its pause is left as it is.
        if (!_isPaused)
            return;
        _isPaused = false;
        _source?.UnPause();
    }

    public void Stop()
    {
        _isPaused = false;
        _source?.Stop();
    }

    public AudioSource Release()
    {
        // A second release throws, so the source is not handed out twice.
        var source = _source ?? throw new InvalidOperationException("The source was given back before.");
        source.Clip = null;
        _source = null;
        return source;
    }
}
