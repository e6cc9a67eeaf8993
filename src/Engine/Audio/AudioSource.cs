using System.Numerics;
using Velmora.Engine.Scenes;

namespace Velmora.Engine.Audio;

/// <summary>A place from which a clip is heard.</summary>
public class AudioSource : Component
{
    Voice? voice;
    float startTime;

    public AudioClip? Clip { get; set; }

    /// <summary>Louder than 1 is not possible, whatever is written.</summary>
    public float Volume { get; set => field = float.IsNaN(value) ? 0 : Math.Clamp(value, 0, 1); } = 1;

    /// <summary>2 is twice as fast and an octave higher.</summary>
    public float Pitch { get; set => field = float.IsFinite(value) ? Math.Max(0, value) : 1; } = 1;

    public bool Loop
    {
        get;
        set
        {
            field = value;
            if (voice != null)
                Mixer.Change(value ? static v => v.IsLooped = true : static v => v.IsLooped = false, voice);
        }
    }

    public AudioBus Bus { get; set; } = AudioBus.Sounds;
    public bool PlaysByItself { get; set; }

    /// <summary>0: heard everywhere alike. 1: from its place in the scene, fainter with the distance.</summary>
    public float Spatial { get; set; }

    /// <summary>Metres up to which it has its full volume.</summary>
    public float NearDistance { get; set; } = 10;

    static Mixer Mixer => Platform.Audio.Mixer;

    public bool IsPlaying => voice is { HasEnded: false, IsPausing: false };

    /// <summary>It goes on with <see cref="UnPause"/>.</summary>
    public bool IsPaused => voice is { HasEnded: false, IsPausing: true };

    /// <summary>Seconds from the beginning of the clip; 0 once it has ended.</summary>
    public float Time
    {
        get => voice == null ? startTime : voice.HasEnded ? 0 : (float)(voice.Frame / voice.Clip.SampleRate);
        set
        {
            startTime = Math.Clamp(value, 0, Clip?.Length ?? 0);
            if (voice is not { HasEnded: false })
                voice = null;
            else if (IsPlaying)
                Begin();
            else
                LetGo();
        }
    }

    /// <summary>Goes on after a pause, else begins; a clip that is playing begins anew.</summary>
    public void Play()
    {
        if (voice is { HasEnded: false, IsPausing: true } && voice.Clip == Clip)
            Mixer.Change(static v => v.IsPausing = false, voice);
        else
            Begin();
    }

    /// <summary>Begins where the other source is in its turn, so that the same engine at two speeds does not fire against itself.</summary>
    public void PlayInStep(AudioSource? other) => Begin(other?.voice);

    public void Pause()
    {
        if (voice is { HasEnded: false })
            Mixer.Change(static v => v.IsPausing = true, voice);
    }

    public void UnPause()
    {
        if (IsPaused)
            Play();
    }

    public void Stop()
    {
        LetGo();
        startTime = 0;
    }

    void Begin(Voice? inStepWith = null)
    {
        LetGo();
        if (Clip == null || !IsRunning)
            return;
        voice = new Voice(Clip, Bus, Loop, startTime) { InStepWith = inStepWith };
        startTime = 0;
        Hear();
        Mixer.Start(voice);
    }

    void LetGo()
    {
        if (voice is { HasEnded: false })
            Mixer.Change(static v => v.IsStopping = true, voice);
        voice = null;
    }

    protected internal override void OnEnable()
    {
        Platform.Audio.Add(this);
        if (PlaysByItself)
            Play();
    }

    protected internal override void OnDisable()
    {
        Platform.Audio.Remove(this);
        Stop();
    }

    /// <summary>Hands volume, pitch and direction to the mixer; once a frame.</summary>
    internal void Hear()
    {
        if (voice is not { HasEnded: false })
            return;
        var (left, right) = Spatial > 0 && AudioListenerController.CurrentAudioLister is { } listener ? Direction(listener.Transform) : (1, 1);
        voice.WantedLeft = Volume * left;
        voice.WantedRight = Volume * right;
        voice.Pitch = Pitch;
    }

    (float Left, float Right) Direction(Transform listener)
    {
        var way = Transform.Position - listener.Position;
        var distance = Math.Max(way.Length(), 0.01f);
        var nearness = distance > NearDistance ? NearDistance / distance : 1;
        var volume = float.Lerp(1, nearness, Spatial);
        // What is seen lies almost straight ahead, so a little beside the middle must be heard. What is near is all around the ear.
        var side = Vector3.Dot(way, listener.Right) / distance;
        side *= Spatial * (1 - nearness * nearness) / (Math.Abs(side) + 0.03f);
        return (volume * MathF.Sqrt(1 - side), volume * MathF.Sqrt(1 + side));
    }
}
