/*
 * Turns what the mixer renders into a WAV file. A header with a data length of zero goes out
 * first, samples follow with each Write, and Dispose fills in the real length.
 */
namespace Velmora.Engine.Audio;

/// <summary>Stereo with 16 bits, as every player reads it.</summary>
sealed class WaveFile : IDisposable
{
    const int HeaderSize = 44, BytesPerFrame = 4;

    readonly BinaryWriter writer;
    float[] buffer = [];

    public WaveFile(string file)
    {
        writer = new BinaryWriter(File.Create(file));
        WriteHeader(0);
    }

    public bool IsOpen { get; private set; } = true;

    public void Write(Mixer mixer, int frames)
    {
        if (buffer.Length < frames * 2)
            buffer = new float[frames * 2];
        var samples = buffer.AsSpan(0, frames * 2);
        // Render clears the span first, so samples left from the last call are not heard again.
        mixer.Render(samples);
        foreach (var sample in samples)
            writer.Write((short)(sample * short.MaxValue));
    }

    void WriteHeader(int bytes)
    {
        writer.Write("RIFF"u8);
        // This size leaves out the first 8 bytes: 36 plus the samples.
        writer.Write(HeaderSize - 8 + bytes);
        writer.Write("WAVEfmt "u8);
        writer.Write(16);
        writer.Write((short)1);
        writer.Write((short)2);
        writer.Write(Mixer.SampleRate);
        writer.Write(Mixer.SampleRate * BytesPerFrame);
        writer.Write((short)BytesPerFrame);
        writer.Write((short)16);
        writer.Write("data"u8);
        writer.Write(bytes);
    }

    public void Dispose()
    {
        if (!IsOpen)
            return;
        IsOpen = false;
        var bytes = (int)writer.BaseStream.Length - HeaderSize;
        // The second header is as long as the first, so it overwrites no samples.
        writer.Seek(0, SeekOrigin.Begin);
        WriteHeader(bytes);
        writer.Dispose();
    }
}
