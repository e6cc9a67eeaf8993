using StbImageSharp;

namespace Velmora.Engine.UI;

/// <summary>
/// A picture in memory, which a painter sends to the graphics card when it first draws it and after each change. Colours are
/// multiplied with their alpha, so that soft edges stay clean when the picture is scaled.
/// </summary>
public sealed class Picture(int width, int height, byte[] pixels, int channels = 4) : ITexture
{
    public int Width { get; } = width;
    public int Height { get; } = height;

    /// <summary>4: red, green, blue, alpha. 1: a single value, such as a distance field.</summary>
    public int Channels { get; } = channels;
    public byte[] Pixels { get; } = pixels;

    /// <summary>Smaller copies for drawing it much smaller than it is.</summary>
    public bool HasMipmaps { get; init; }

    public int Version { get; private set; }
    public IDisposable? PainterData { get; set; }

    public void MarkChanged() => Version++;

    /// <summary>A part of it as a picture of its own.</summary>
    public Picture Copy(Maths.Rect area)
    {
        var (x, y, wide, high) = ((int)area.X, (int)area.Y, (int)area.Width, (int)area.Height);
        var part = new byte[wide * high * Channels];
        for (var row = 0; row < high; row++)
            Pixels.AsSpan(((y + row) * Width + x) * Channels, wide * Channels).CopyTo(part.AsSpan(row * wide * Channels));
        return new(wide, high, part, Channels) { HasMipmaps = HasMipmaps };
    }

    public static Picture Decode(byte[] file)
    {
        var image = ImageResult.FromMemory(file, ColorComponents.RedGreenBlueAlpha);
        var data = image.Data;
        for (var i = 0; i < data.Length; i += 4)
        {
            int alpha = data[i + 3];
            if (alpha == 255)
                continue;
            data[i] = (byte)((data[i] * alpha + 127) / 255);
            data[i + 1] = (byte)((data[i + 1] * alpha + 127) / 255);
            data[i + 2] = (byte)((data[i + 2] * alpha + 127) / 255);
        }
        return new(image.Width, image.Height, data) { HasMipmaps = true };
    }

    /// <summary>Reads a file as one value a pixel.</summary>
    public static Picture DecodeGrey(byte[] file)
    {
        var image = ImageResult.FromMemory(file, ColorComponents.Grey);
        return new(image.Width, image.Height, image.Data, 1);
    }
}
