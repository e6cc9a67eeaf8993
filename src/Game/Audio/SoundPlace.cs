using Drayline.Config;
using Velmora.Engine.Audio;

namespace Drayline.Core;

/// <summary>Pausing and stopping can be limited to some of them.</summary>
[Flags]
public enum SoundTypeEnum
{
    None = 0,
    Default = 1,
    Environment = 2,
    UI = 4,
}

/// <summary>
/// A place from which sounds come: the interface, the surroundings, a truck. Each sound plays there at most once as a loop and
/// once as a single shot; its sources are used again and again.
/// </summary>
public sealed class SoundPlace(SoundLibrary library, SoundTypeEnum kind) : Component, ITruckVoice
{
    readonly ILogger _logger = LoggingService.GetLogger<SoundPlace>();
    readonly Dictionary<(SoundsEnum Sound, bool IsLooped), PlayingSound> _playing = [];
    readonly Stack<AudioSource> _idleSources = [];

    public SoundTypeEnum Kind => kind;

    /// <summary>As of an audio source, as <see cref="NearDistance"/> is.</summary>
    public float Spatial { get; init; }

    public float NearDistance { get; init; } = 10;

    /// <summary>
    /// Sounds still playing only change their volume, unless they are single shots that shall begin anew.
    /// </summary>
    public IPlayingSound? PlaySound(SoundsEnum sound, bool loop, float volume, bool restart)
    {
        if (_playing.TryGetValue((sound, loop), out var playing))
        {
            playing.Volume = volume;
            if (!playing.IsHeard || !loop && restart)
                playing.Restart();
            return playing;
        }

        if (library.Draw(sound) is not { } clip)
        {
            if (sound != SoundsEnum.NoSound)
                _logger.LogError($"There is no sound {sound}");
            return null;
        }
        playing = new PlayingSound(TakeSource(), clip, loop, volume);
        _playing.Add((sound, loop), playing);
        return playing;
    }

    public void StopSound(SoundsEnum sound, bool looped) => _playing.GetValueOrDefault((sound, looped))?.Stop();

    public void PauseSound(SoundsEnum sound, bool looped) => _playing.GetValueOrDefault((sound, looped))?.Pause();

    public void UnPauseSound(SoundsEnum sound, bool looped) => _playing.GetValueOrDefault((sound, looped))?.UnPause();

    public void StopAll()
    {
        foreach (var playing in _playing.Values)
            playing.Stop();
    }

    public void PauseAll()
    {
        foreach (var playing in _playing.Values)
            playing.Pause();
    }

    public void UnPauseAll()
    {
        foreach (var playing in _playing.Values)
            playing.UnPause();
    }

    protected override void OnLateUpdate()
    {
        foreach (var (key, playing) in _playing)
            if (playing.HasEnded)
            {
                _playing.Remove(key);
                _idleSources.Push(playing.Release());
            }
    }

    AudioSource TakeSource()
    {
        if (_idleSources.TryPop(out var idle))
            return idle;
        var source = new AudioSource
        {
            Bus = kind == SoundTypeEnum.UI ? AudioBus.Sounds : AudioBus.Race,
            Spatial = Spatial,
            NearDistance = NearDistance,
        };
        Object.Add(source);
        return source;
    }
}
