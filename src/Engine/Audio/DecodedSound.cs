using NVorbis;

namespace Velmora.Engine.Audio;

/// <summary>The samples of a clip. Those of a file fill up beside the loop, from the beginning on.</summary>
sealed class DecodedSound
{
    readonly short[] samples;
    volatile int frames;

    public DecodedSound(ReadOnlySpan<float> all, int channels)
    {
        samples = new short[all.Length];
        Store(all, samples);
        (frames, Decoding) = (all.Length / channels, Task.CompletedTask);
    }

    public DecodedSound(AudioClip clip, string file)
    {
        samples = new short[clip.Frames * clip.Channels];
        Decoding = Task.Run(() => Decode(clip, file));
    }

    public Task Decoding { get; }
    public ReadOnlySpan<short> Samples => samples;

    /// <summary>So many are there by now.</summary>
    public int Frames => frames;

    void Decode(AudioClip clip, string file)
    {
        try
        {
            using var reader = new VorbisReader(file);
            var buffer = new float[clip.SampleRate / 10 * clip.Channels];
            for (var done = 0; done < samples.Length;)
            {
                var read = Math.Min(reader.ReadSamples(buffer), samples.Length - done);
                if (read == 0)
                    break;
                Store(buffer.AsSpan(0, read), samples.AsSpan(done));
                done += read;
                frames = done / clip.Channels;
            }
        }
        catch (Exception error)
        {
            Log.Error($"The sound {clip.Name} cannot be read and stays silent: {error.Message}");
            Array.Clear(samples);
        }
        frames = clip.Frames;
    }

    static void Store(ReadOnlySpan<float> from, Span<short> to)
    {
        for (var i = 0; i < from.Length; i++)
            to[i] = (short)(Math.Clamp(from[i], -1, 1) * short.MaxValue);
    }
}
