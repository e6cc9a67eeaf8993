using Velmora.Engine.Audio;

namespace Drayline.Core;

/// <summary>A source that serves one sound after another. It is free again once a sound has ended; one that is paused keeps it.</summary>
public sealed class AudioSourceController : AudioSource
{
    public enum StateEnum
    {
        Idle,
        Playing,
        Paused,
    }

    public StateEnum State => IsPlaying ? StateEnum.Playing : IsPaused ? StateEnum.Paused : StateEnum.Idle;

    public void LoadAndPlay(AudioClip clip, bool isLooped, float volume, AudioSource? inStepWith)
    {
        (Clip, Loop, Volume, Pitch) = (clip, isLooped, volume, 1);
        PlayInStep(inStepWith);
    }

    public void Restart(AudioSource? inStepWith)
    {
        Stop();
        PlayInStep(inStepWith);
    }
}
