/*
 * Checks that PNG files are written and read without loss, and that damaged ones are refused.
 * Picture makes pixels for the way through encoder and decoder. Png builds a file by hand instead,
 * chunk by chunk, for a form with a colour table, so that the decoder is also tested without the
 * encoder.
 */
using System.Buffers.Binary;
using System.IO.Compression;
using Velmora.Engine.Rendering;

namespace Drayline.Engine.Tests.Rendering;

public sealed class PictureFileTests
{
    const int Width = 61, Height = 40;

    /// <summary>Slopes and noise, so that the encoder finds a use for each way to guess a pixel.</summary>
    static Pixels Picture(int channels)
    {
        // A fixed seed gives the same noise in every run.
        var random = new Random(1);
        var data = new byte[Width * Height * channels];
        for (var i = 0; i < data.Length; i++)
        {
            // i counts bytes, so it is first divided by the channels: with 3 of them, byte 184
            // belongs to pixel 61, which is row 1, column 0.
            var (row, column) = (i / channels / Width, i / channels % Width);
            // Each eight rows follow another rule, five bands in 40 rows. The cast keeps the low
            // eight bits, so 60 * 39 / 9 = 260 becomes 4.
            data[i] = (byte)((row / 8) switch
            {
                0 => column * 3,
                1 => row * 5 + i % channels * 40,
                2 => column * 2 + row * 3,
                3 => random.Next(256),
                _ => column * row / 9,
            });
        }
        return new(Width, Height, channels, data);
    }

    [Theory]
    [InlineData(1)]
    [InlineData(3)]
    [InlineData(4)]
    public void APictureComesBackPixelByPixelAndACutOneDoesNot(int channels)
    {
        var picture = Picture(channels);
        var file = PictureFiles.EncodePng(picture);
        var read = PictureFiles.Decode(file)!;
        Assert.Equal((Width, Height, channels), (read.Width, read.Height, read.Channels));
        Assert.Equal(picture.Data, read.Data);
        // The cuts fall inside the signature, the header and the later chunks; each must give
        // null, not an exception or half a picture.
        Assert.All([0, 7, 20, 40, file.Length / 2], length => Assert.Null(PictureFiles.Decode(file[..length])));
    }

    [Fact]
    public void ColoursOfATableKeepTheirAlpha()
    {
        byte[] colours = [10, 20, 30, 40, 50, 60], alphas = [128];
        // Each row begins with its filter. The second row has filter 2, which adds the row above:
        // 1 0 0 on 0 1 0 gives the indices 1 1 0.
        var file = Png(kind: 3, 3, 2, [0, 0, 1, 0, /* as above */ 2, 1, 0, 0], ("PLTE", colours), ("tRNS", alphas));
        // The alpha table covers only the first colour; those beyond its end are opaque.
        byte[] half = [10, 20, 30, 128], full = [40, 50, 60, 255];
        Assert.Equal([.. half, .. full, .. half, .. full, .. full, .. half], PictureFiles.Decode(file)!.Data);
    }

    static byte[] Png(byte kind, byte width, byte height, byte[] rows, params (string Name, byte[] Data)[] chunks)
    {
        var packed = new MemoryStream();
        // The stream must be closed before packed is read, as closing it writes the rest of the
        // data.
        using (var packing = new ZLibStream(packed, CompressionLevel.Optimal, leaveOpen: true))
            packing.Write(rows);
        var file = new MemoryStream();
        file.Write([0x89, (byte)'P', (byte)'N', (byte)'G', 13, 10, 26, 10]);
        foreach (var (name, data) in chunks.Prepend(("IHDR", [0, 0, 0, width, 0, 0, 0, height, 8, kind, 0, 0, 0])).Append(("IDAT", packed.ToArray())).Append(("IEND", [])))
        {
            var length = new byte[4];
            BinaryPrimitives.WriteInt32BigEndian(length, data.Length);
            // The length counts the data alone, without name and checksum. The checksum is left at
            // zero, so the test relies on a decoder that accepts that.
            file.Write([.. length, .. System.Text.Encoding.ASCII.GetBytes(name), .. data, 0, 0, 0, 0]);
        }
        return file.ToArray();
    }
}
