using Drayline.Config;
using Velmora.Engine.Audio;

namespace Drayline.Core;

/// <summary>
/// A sound from its start until it has ended; all who play it meanwhile share this. Later changes do nothing, as its source may
/// serve another sound by then.
/// </summary>
public sealed class PlayingSoundHandler(SoundsEnum sound, AudioSourceController source) : IDisposable
{
    AudioSourceController? _audioSourceController = source;

    public SoundsEnum SoundsEnum => sound;

    /// <summary>None once it has ended.</summary>
    public AudioSource? AudioSource => _audioSourceController;

    public float Volume
    {
        get => _audioSourceController?.Volume ?? 0;
        set => _audioSourceController?.Volume = value;
    }

    public float Pitch
    {
        get => _audioSourceController?.Pitch ?? 0;
        set => _audioSourceController?.Pitch = value;
    }

    /// <summary>It has ended.</summary>
    public bool IsPlayed => _audioSourceController is null;

    /// <summary>Seconds; 0 once it has ended, as <see cref="Time"/> is.</summary>
    public float ClipLength => _audioSourceController?.Clip?.Length ?? 0;

    public float Time => _audioSourceController?.Time ?? 0;

    public void Dispose() => _audioSourceController = null;
}
