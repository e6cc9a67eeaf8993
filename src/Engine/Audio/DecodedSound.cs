using NVorbis;

namespace Velmora.Engine.Audio;

/// <summary>
/// The samples of a clip. Those of a file fill up beside the loop, from the beginning on. Of a streamed one only the beginning stays,
/// so that it can loop without a gap; the rest passes through a ring, a few seconds ahead of its voice.
/// </summary>
sealed class DecodedSound
{
    // Frames: a second and a half, and six.
    const int StreamedHead = 1 << 16, Ring = 1 << 18;

    // Frames of the ring that are never filled ahead: the voice still looks back into them.
    const int Behind = Ring / 8;

    readonly short[] samples;
    readonly int head, length, channels;
    readonly string file = "";
    VorbisReader? reader;
    volatile int frames;
    int read;
    bool isBroken;

    public DecodedSound(ReadOnlySpan<float> all, int channels)
    {
        samples = new short[all.Length];
        Store(all, samples);
        (frames, this.channels) = (head = length = all.Length / channels, channels);
    }

    /// <param name="isStreamed">It then serves one voice, which must tell where it is: <see cref="Follow"/>.</param>
    public DecodedSound(AudioClip clip, string file, bool isStreamed)
    {
        (this.file, length, channels) = (file, clip.Frames, clip.Channels);
        head = isStreamed ? StreamedHead : length;
        samples = new short[(isStreamed ? head + Ring : length) * channels];
        if (!isStreamed)
            DecodeUpTo(length);
    }

    public Task Decoding { get; private set; } = Task.CompletedTask;
    public ReadOnlySpan<short> Samples => samples;

    /// <summary>So many are there by now.</summary>
    public int Frames => frames;

    /// <summary>Where a frame's first sample lies.</summary>
    public int IndexOf(int frame) => (frame < head ? frame : head + ((frame - head) & (Ring - 1))) * channels;

    /// <summary>Keeps a streamed sound ahead of its voice.</summary>
    public void Follow(int frame)
    {
        if (head == length || !Decoding.IsCompleted || isBroken)
            return;
        frame = Math.Max(frame, head);
        // It has looped.
        if (frame < frames - Ring)
            (frames, read) = (head, 0);
        if (frames < Math.Min(length, frame + Ring / 2))
            DecodeUpTo(Math.Min(length, frame + Ring - Behind), frame);
    }

    /// <param name="from">The voice looks back no further than one frame before this.</param>
    void DecodeUpTo(int end, int from = 0) => Decoding = Task.Run(() =>
    {
        try
        {
            Decode(end, from);
        }
        catch (Exception error)
        {
            Log.Error($"The sound {Path.GetFileNameWithoutExtension(file)} cannot be read and stays silent: {error.Message}");
            Array.Clear(samples);
            (isBroken, frames) = (true, length);
        }
        if (frames < length)
            return;
        reader?.Dispose();
        reader = null;
    });

    void Decode(int end, int from)
    {
        const int piece = 2048;
        from = (from - 1) / piece * piece;
        if (read == 0)
        {
            reader?.Dispose();
            reader = new(file);
        }
        Span<float> buffer = stackalloc float[piece * channels];
        while (read < end)
        {
            // A voice that begins in the middle needs the beginning only when it loops, and nothing in between.
            if (read >= head && read < from)
            {
                reader!.SeekTo(from);
                frames = read = from;
            }
            // No piece runs over the end of the head or of the ring.
            var wanted = buffer[..(Math.Min(end - read, piece - read % piece) * channels)];
            var count = reader!.ReadSamples(wanted);
            // A file that is shorter than its head says ends in silence.
            if (count == 0)
            {
                wanted.Clear();
                count = wanted.Length;
            }
            Store(wanted[..count], samples.AsSpan(IndexOf(read)));
            read += count / channels;
            frames = Math.Max(frames, read);
        }
    }

    static void Store(ReadOnlySpan<float> from, Span<short> to)
    {
        for (var i = 0; i < from.Length; i++)
            to[i] = (short)(Math.Clamp(from[i], -1, 1) * short.MaxValue);
    }
}
