using NVorbis;

namespace Velmora.Engine.Audio;

/// <summary>
/// A recorded sound. It is decoded beside the loop from the moment it is first needed; a source that plays it waits until it is there.
/// </summary>
public sealed class AudioClip
{
    // Seconds. Music and the sounds of places are longer and would take tens of megabytes: each voice streams them for itself.
    const float LongestKept = 15;

    readonly string? file;
    readonly Lock gate = new();
    DecodedSound? kept;

    AudioClip(string name, int sampleRate, int channels, int frames, string? file) =>
        (Name, SampleRate, Channels, Frames, this.file) = (name, sampleRate, channels, frames, file);

    public string Name { get; }
    public int SampleRate { get; }
    public int Channels { get; }
    internal int Frames { get; }

    /// <summary>How often what turns in it comes round, an engine for example; see <see cref="AudioSource.PlayInStep"/>. 0 when nothing does.</summary>
    public int Turns { get; init; }

    /// <summary>Seconds.</summary>
    public float Length => (float)((double)Frames / SampleRate);

    /// <summary>Reads only the head of an Ogg Vorbis file.</summary>
    public static AudioClip FromFile(string file, int turns = 0)
    {
        using var reader = new VorbisReader(file);
        return new(Path.GetFileNameWithoutExtension(file), reader.SampleRate, reader.Channels, (int)reader.TotalSamples, file) { Turns = turns };
    }

    /// <param name="samples">From -1 to 1; those of several channels side by side.</param>
    public static AudioClip FromSamples(string name, ReadOnlySpan<float> samples, int sampleRate, int channels = 1, int turns = 0) =>
        new(name, sampleRate, channels, samples.Length / channels, null) { kept = new(samples, channels), Turns = turns };

    /// <summary>Decodes it beside the loop, so that it can start at once later.</summary>
    public Task Prepare() => IsStreamed ? Task.CompletedTask : Decode().Decoding;

    bool IsStreamed => file != null && Length > LongestKept;

    internal DecodedSound Decode()
    {
        lock (gate)
            return kept ?? (IsStreamed ? new(this, file!, isStreamed: true) : kept = new(this, file!, isStreamed: false));
    }

    public override string ToString() => Name;
}
