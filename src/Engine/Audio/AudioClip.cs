using NVorbis;

namespace Velmora.Engine.Audio;

/// <summary>
/// A recorded sound. It is decoded beside the loop from the moment it is first needed; a source that plays it waits until it is there.
/// </summary>
public sealed class AudioClip
{
    // Of a long piece only the beginning must be decoded before it starts.
    const double HeadStart = 1;

    readonly Func<Stream>? open;
    readonly Lock gate = new();
    short[]? samples;
    Task? decoding;
    volatile int decodedFrames;

    AudioClip(string name, int sampleRate, int channels, int frames, Func<Stream>? open)
    {
        (Name, SampleRate, Channels, Frames) = (name, sampleRate, channels, frames);
        this.open = open;
    }

    public string Name { get; }
    public int SampleRate { get; }
    public int Channels { get; }
    internal int Frames { get; }

    /// <summary>Seconds.</summary>
    public float Length => (float)((double)Frames / SampleRate);

    /// <summary>Reads only the head of an Ogg Vorbis file.</summary>
    public static AudioClip FromFile(string file)
    {
        using var reader = new VorbisReader(file);
        return new AudioClip(Path.GetFileNameWithoutExtension(file), reader.SampleRate, reader.Channels, (int)reader.TotalSamples,
            () => File.OpenRead(file));
    }

    /// <param name="samples">From -1 to 1; those of several channels side by side.</param>
    public static AudioClip FromSamples(string name, ReadOnlySpan<float> samples, int sampleRate, int channels = 1)
    {
        var clip = new AudioClip(name, sampleRate, channels, samples.Length / channels, null) { samples = new short[samples.Length] };
        Store(samples, clip.samples);
        clip.decodedFrames = clip.Frames;
        return clip;
    }

    /// <summary>Decodes it beside the loop, so that it can start at once later.</summary>
    public Task Prepare()
    {
        lock (gate)
            return decoding ??= samples == null ? Task.Run(Decode) : Task.CompletedTask;
    }

    /// <summary>Whether it can be heard from a moment on.</summary>
    internal bool IsReady(double frame) => decodedFrames >= Math.Min(Frames, frame + HeadStart * SampleRate);

    internal ReadOnlySpan<short> Samples => samples;
    internal int DecodedFrames => decodedFrames;

    void Decode()
    {
        try
        {
            using var reader = new VorbisReader(open!(), closeOnDispose: true);
            samples = new short[Frames * Channels];
            var buffer = new float[SampleRate / 10 * Channels];
            for (var done = 0; done < samples.Length;)
            {
                var read = reader.ReadSamples(buffer);
                if (read == 0)
                    break;
                read = Math.Min(read, samples.Length - done);
                Store(buffer.AsSpan(0, read), samples.AsSpan(done));
                done += read;
                decodedFrames = done / Channels;
            }
        }
        catch (Exception error)
        {
            Log.Error($"The sound {Name} cannot be read and stays silent: {error.Message}");
            samples = new short[Frames * Channels];
        }
        decodedFrames = Frames;
    }

    static void Store(ReadOnlySpan<float> from, Span<short> to)
    {
        for (var i = 0; i < from.Length; i++)
            to[i] = (short)(Math.Clamp(from[i], -1, 1) * short.MaxValue);
    }

    public override string ToString() => Name;
}
