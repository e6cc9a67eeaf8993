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
