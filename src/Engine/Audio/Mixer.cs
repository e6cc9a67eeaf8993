namespace Velmora.Engine.Audio;

public enum AudioBus
{
    /// <summary>Interface and everything else that is no music.</summary>
    Sounds,

    /// <summary>Trucks and places. A part of the sounds, so it falls silent with them.</summary>
    Race,
    Music,
}

/// <summary>
/// Computes the samples of all that is heard. Levels are set by name, in decibels: "MasterVolume", "SoundsVolume", "RaceVolume" and
/// "MusicVolume"; "RacePitch" is a factor.
/// </summary>
public sealed class Mixer
{
    public const int SampleRate = 44100;

    // Volumes and pitches move from piece to piece of this many frames, 1.5 ms.
    const int Piece = 64;

    // Where many sounds together would be louder, all of them step back, and come forward again within a third of a second.
    // Between the samples the curve rises a little above them.
    const float Loudest = 0.78f;
    const float Ceiling = 0.82f;
    const float Recovery = 0.005f;

    readonly Lock gate = new();
    readonly List<Voice> voices = [];
    readonly List<Voice> starting = [];
    readonly Dictionary<string, float> parameters = new()
    {
        ["MasterVolume"] = 0,
        ["SoundsVolume"] = 0,
        ["RaceVolume"] = 0,
        ["MusicVolume"] = 0,
        ["RacePitch"] = 1,
    };
    readonly float[] gains = [1, 1, 1];
    float racePitch = 1, soundsShare = 1, musicShare = 1;
    float headroom = 1, deepest = 1;

    /// <returns>Whether there is such a parameter.</returns>
    public bool Set(string parameter, float value)
    {
        if (!parameters.ContainsKey(parameter) || !float.IsFinite(value))
            return false;
        parameters[parameter] = value;
        Balance();
        return true;
    }

    /// <summary>How loud the player wants it, 0 to 1, on top of what the game does with its levels.</summary>
    public void SetShares(float ofSounds, float ofMusic)
    {
        // Squared, so that the ear hears equal steps.
        static float Gain(float share) => float.IsFinite(share) ? MathF.Pow(Math.Clamp(share, 0, 1), 2) : 1;
        (soundsShare, musicShare) = (Gain(ofSounds), Gain(ofMusic));
        Balance();
    }

    void Balance()
    {
        lock (gate)
        {
            var sounds = Linear("MasterVolume") * Linear("SoundsVolume") * soundsShare;
            gains[(int)AudioBus.Sounds] = sounds;
            gains[(int)AudioBus.Race] = sounds * Linear("RaceVolume");
            gains[(int)AudioBus.Music] = Linear("MasterVolume") * Linear("MusicVolume") * musicShare;
            racePitch = Math.Max(0, parameters["RacePitch"]);
        }
    }

    public bool TryGet(string parameter, out float value) => parameters.TryGetValue(parameter, out value);

    float Linear(string parameter) => MathF.Pow(10, parameters[parameter] / 20);

    /// <summary>How far all sounds had to step back at most since this was last asked: 1 is not at all.</summary>
    public float TakeDeepestStep()
    {
        lock (gate)
        {
            (var step, deepest) = (deepest, 1);
            return step;
        }
    }

    internal void Start(Voice voice)
    {
        starting.Add(voice);
    }

    /// <summary>Changes what the mixer is computing with.</summary>
    internal void Change(Action<Voice> change, Voice voice)
    {
        lock (gate)
            change(voice);
    }

    /// <summary>The end of a frame: what was started in it begins with the same sample.</summary>
    internal void StartTogether()
    {
        if (starting.Count == 0)
            return;
        var together = starting.Count > 1 ? starting.ToList() : null;
        lock (gate)
            foreach (var voice in starting)
            {
                voice.FallIntoStep();
                voice.StartsWith = together;
                voices.Add(voice);
            }
        starting.Clear();
    }

    /// <summary>A recording of a test, which runs faster than time, waits until every sound is decoded.</summary>
    internal void WaitForClips()
    {
        foreach (var voice in voices)
            voice.WaitUntilReady();
    }

    /// <summary>Computes the next samples, left and right side by side. The sound card's thread calls this.</summary>
    public void Render(Span<float> output)
    {
        output.Clear();
        lock (gate)
        {
            for (var start = 0; start < output.Length; start += Piece * 2)
            {
                var piece = output[start..Math.Min(output.Length, start + Piece * 2)];
                for (var i = 0; i < voices.Count; i++)
                    if (Plays(voices[i]))
                        voices[i].Mix(piece, gains[(int)voices[i].Bus], PitchOf(voices[i]), SampleRate);
                Limit(piece);
            }
            RemoveEnded(isHeard: true);
        }
    }

    void Limit(Span<float> piece)
    {
        var peak = 0f;
        foreach (var sample in piece)
            peak = Math.Max(peak, Math.Abs(sample));
        if (peak <= Loudest && headroom > 0.999f)
            return;
        var next = peak * headroom > Loudest ? Loudest / peak : headroom + (1 - headroom) * Recovery;
        // Steeply enough to have stepped back at each peak, so that none is cut off.
        var slope = (next - headroom) / piece.Length;
        for (var i = 0; i < piece.Length; i++)
            if (Math.Abs(piece[i]) * headroom > Ceiling)
                slope = Math.Min(slope, (Ceiling / Math.Abs(piece[i]) - headroom) / (i + 1));
        var lowest = Math.Min(next, headroom);
        for (var i = 0; i < piece.Length; i++)
            piece[i] *= headroom = Math.Max(lowest, headroom + slope);
        headroom = next;
        deepest = Math.Min(deepest, headroom);
    }

    /// <summary>Lets time pass for a machine without a sound card: clips move on and end as if they were heard.</summary>
    public void Skip(int frames)
    {
        lock (gate)
        {
            foreach (var voice in voices)
                if (!voice.IsPausing && !voice.IsStopping)
                    voice.Skip((double)frames * voice.Pitch * PitchOf(voice) * voice.Clip.SampleRate / SampleRate);
            RemoveEnded(isHeard: false);
        }
    }

    float PitchOf(Voice voice) => voice.Bus == AudioBus.Race ? racePitch : 1;

    static bool Plays(Voice voice)
    {
        if (voice.HasEnded || voice.StandsStill)
            return false;
        if (voice.StartsWith is { } others)
        {
            for (var i = 0; i < others.Count; i++)
                if (!others[i].GetReady())
                    return false;
            voice.StartsWith = null;
        }
        return voice.GetReady();
    }

    void RemoveEnded(bool isHeard)
    {
        for (var i = voices.Count - 1; i >= 0; i--)
            if (voices[i].HasEnded || voices[i].IsStopping && (!isHeard || voices[i].IsSilent))
            {
                voices[i].HasEnded = true;
                voices.RemoveAt(i);
            }
    }
}
