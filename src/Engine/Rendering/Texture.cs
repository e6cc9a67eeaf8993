namespace Velmora.Engine.Rendering;

public enum TextureWrap
{
    Repeat,
    Clamp,
}

/// <summary>The pixels of a picture, from the upper left, row by row.</summary>
/// <param name="Channels">4: red, green, blue, alpha. 3: without alpha. 1: a single value.</param>
public sealed record Pixels(int Width, int Height, int Channels, byte[] Data)
{
    /// <summary>Multiplies its colours with their alpha, in place: filtering then mixes nothing unseen into soft edges.</summary>
    public Pixels Premultiply()
    {
        var data = Data;
        for (var i = 0; Channels == 4 && i < data.Length; i += 4)
        {
            int alpha = data[i + 3];
            if (alpha == 255)
                continue;
            data[i] = (byte)((data[i] * alpha + 127) / 255);
            data[i + 1] = (byte)((data[i + 1] * alpha + 127) / 255);
            data[i + 2] = (byte)((data[i + 2] * alpha + 127) / 255);
        }
        return this;
    }

    /// <summary>The same picture with four channels.</summary>
    public Pixels WithAlpha()
    {
        if (Channels == 4)
            return this;
        var wide = new byte[Width * Height * 4];
        for (int from = 0, to = 0; to < wide.Length; from += Channels, to += 4)
            (wide[to], wide[to + 1], wide[to + 2], wide[to + 3]) = (Data[from], Data[from + Channels / 2], Data[from + Channels - 1], 255);
        return new(Width, Height, 4, wide);
    }

    /// <summary>It and its copies, each half as wide and high, down to a single pixel.</summary>
    public Pixels[] WithSmallerCopies()
    {
        List<Pixels> levels = [this];
        while (levels[^1] is { Width: > 1 } or { Height: > 1 })
        {
            var last = levels[^1];
            var (width, height) = (Math.Max(1, last.Width / 2), Math.Max(1, last.Height / 2));
            levels.Add(new(width, height, Channels, new byte[width * height * Channels]));
            SmallerCopy.Make(last.Data, levels[^1].Data, last.Width, last.Height, Channels);
        }
        return [.. levels];
    }
}

/// <summary>
/// A picture on the graphics card. It is sent there when it is first drawn, or before by <see cref="IRenderer.Prepare(Texture)"/>;
/// so it can be made on any thread.
/// </summary>
public class Texture : UI.ITexture, IDisposable
{
    internal IDisposable? DeviceData;

    /// <summary>Waits to be sent; further entries are the smaller copies, each half as wide and high.</summary>
    internal Pixels[]? Waiting;

    protected Texture(int width, int height) => (Width, Height) = (width, height);

    public Texture(params Pixels[] levels) : this(levels[0].Width, levels[0].Height) => Waiting = levels;

    public int Width { get; }
    public int Height { get; }
    public TextureWrap Wrap { get; init; }

    /// <summary>Smaller copies are made for drawing it far away.</summary>
    public bool HasMipmaps { get; init; } = true;

    /// <summary>Smoke or a glow, without any edge: a processor that draws reads one pixel of it in place of four.</summary>
    public bool IsSoft { get; init; }

    public bool IsAlive { get; private set; } = true;

    public virtual void Dispose()
    {
        IsAlive = false;
        Waiting = null;
        DeviceData?.Dispose();
        DeviceData = null;
        GC.SuppressFinalize(this);
    }
}
