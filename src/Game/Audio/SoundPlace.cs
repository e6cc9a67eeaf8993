using Drayline.Config;
using Velmora.Engine.Audio;
using StateEnum = Drayline.Core.AudioSourceController.StateEnum;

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
    readonly Dictionary<(SoundsEnum Sound, bool IsLooped), (AudioSourceController Source, PlayingSoundHandler Handler)> _playing = [];
    readonly Stack<AudioSourceController> _idleSources = [];

    public SoundTypeEnum Kind => kind;

    /// <summary>As of an audio source, as <see cref="NearDistance"/> is.</summary>
    public float Spatial { get; init; }

    public float NearDistance { get; init; } = 10;

    /// <summary>Makes sources for so many sounds at once before they are needed.</summary>
    public void Prepare(int sounds)
    {
        while (_idleSources.Count < sounds)
            _idleSources.Push(CreateSource());
    }

    /// <summary>
    /// Sounds still playing only change their volume, unless they are single shots that shall begin anew.
    /// </summary>
    public PlayingSoundHandler? PlaySound(SoundsEnum sound, bool loop, float volume, bool restart)
    {
        if (_playing.TryGetValue((sound, loop), out var playing))
        {
            playing.Source.Volume = volume;
            if (playing.Source.State != StateEnum.Playing || !loop && restart)
                playing.Source.Restart(BesideOf(playing.Source.Clip));
            return playing.Handler;
        }

        if (library.Draw(sound) is not { } clip)
        {
            if (sound != SoundsEnum.NoSound)
                _logger.LogError($"There is no sound {sound}");
            return null;
        }
        var source = _idleSources.TryPop(out var idle) ? idle : CreateSource();
        source.LoadAndPlay(clip, loop, volume, BesideOf(clip));
        var handler = new PlayingSoundHandler(sound, source);
        _playing.Add((sound, loop), (source, handler));
        return handler;
    }

    public void StopSound(SoundsEnum sound, bool looped) => _playing.GetValueOrDefault((sound, looped)).Source?.Stop();

    public void PauseSound(SoundsEnum sound, bool looped) => _playing.GetValueOrDefault((sound, looped)).Source?.Pause();

    public void UnPauseSound(SoundsEnum sound, bool looped) => _playing.GetValueOrDefault((sound, looped)).Source?.UnPause();

    public void StopAll()
    {
        foreach (var (source, _) in _playing.Values)
            source.Stop();
    }

    public void PauseAll()
    {
        foreach (var (source, _) in _playing.Values)
            source.Pause();
    }

    public void UnPauseAll()
    {
        foreach (var (source, _) in _playing.Values)
            source.UnPause();
    }

    protected override void OnLateUpdate()
    {
        foreach (var (key, (source, handler)) in _playing)
        {
            if (source.State != StateEnum.Idle)
                continue;
            _playing.Remove(key);
            handler.Dispose();
            source.Clip = null;
            _idleSources.Push(source);
        }
    }

    /// <summary>The loudest sample of the engine that is heard here: another one of it begins in step.</summary>
    AudioSource? BesideOf(AudioClip? clip) => clip is not { Turns: > 0 } ? null : _playing.Values
        .Select(static playing => playing.Source)
        .Where(static source => source is { IsPlaying: true, Clip.Turns: > 0 })
        .MaxBy(static source => source.Volume);

    AudioSourceController CreateSource()
    {
        var source = new AudioSourceController
        {
            Bus = kind == SoundTypeEnum.UI ? AudioBus.Sounds : AudioBus.Race,
            Spatial = Spatial,
            NearDistance = NearDistance,
        };
        Object.Add(source);
        return source;
    }
}
