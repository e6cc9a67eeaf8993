namespace Velmora.Engine.UI;

/// <summary>
/// The screen below, blurred and darkened: the first element of a window that lies over another one. The picture is taken once,
/// when the window appears.
/// </summary>
public sealed class Backdrop : Graphic
{
    /// <summary>What lies below is copied at this part of its size.</summary>
    const int Part = 4;

    /// <summary>Pixels of the small picture over which each of the three rounds spreads.</summary>
    const int Reach = 3;

    Picture? picture;

    public Backdrop() => Colour = new(0.34f, 0.34f, 0.34f);

    internal bool WantsPicture => picture == null;

    public override ITexture? Texture => picture;

    // Its own kind, so that the painter comes by when everything below is drawn.
    internal override object? MaterialKey => this;

    protected internal override void OnEnable()
    {
        Release();
        base.OnEnable();
    }

    protected internal override void OnDisable()
    {
        Release();
        base.OnDisable();
    }

    void Release()
    {
        picture?.PainterData?.Dispose();
        picture = null;
    }

    protected override void BuildMesh(UiMesh mesh) =>
        mesh.AddQuad(RectTransform.Rect.Min, RectTransform.Rect.Max, default, System.Numerics.Vector2.One, 0xffffffff);

    /// <summary>Takes over what was drawn so far.</summary>
    /// <param name="pixels">Red, green, blue, alpha from the upper left corner.</param>
    public Picture Take(ReadOnlySpan<byte> pixels, int width, int height)
    {
        var (wide, high) = (Math.Max(1, width / Part), Math.Max(1, height / Part));
        var small = new byte[wide * high * 4];
        for (var y = 0; y < high; y++)
            for (var x = 0; x < wide; x++)
                for (var channel = 0; channel < 3; channel++)
                {
                    // Four of the sixteen pixels are enough below a blur.
                    var from = (y * Part * width + x * Part) * 4 + channel;
                    var down = width * 4 * (Part / 2);
                    var right = 4 * (Part / 2);
                    small[(y * wide + x) * 4 + channel] =
                        (byte)((pixels[from] + pixels[from + right] + pixels[from + down] + pixels[from + down + right]) / 4);
                }
        var other = new byte[small.Length];
        for (var round = 0; round < 3; round++)
        {
            Spread(small, other, wide, high, 4, wide * 4);
            Spread(other, small, high, wide, wide * 4, 4);
        }
        for (var i = 3; i < small.Length; i += 4)
            small[i] = 255;
        MarkChanged();
        return picture = new(wide, high, small);
    }

    /// <summary>Each pixel becomes the average of its neighbours along a line.</summary>
    static void Spread(byte[] from, byte[] to, int length, int lines, int step, int lineStep)
    {
        const int count = Reach * 2 + 1;
        for (var line = 0; line < lines; line++)
            for (var channel = 0; channel < 3; channel++)
            {
                var start = line * lineStep + channel;
                int At(int i) => from[start + Math.Clamp(i, 0, length - 1) * step];
                var sum = 0;
                for (var i = -Reach; i <= Reach; i++)
                    sum += At(i);
                for (var i = 0; i < length; i++)
                {
                    to[start + i * step] = (byte)(sum / count);
                    sum += At(i + Reach + 1) - At(i - Reach);
                }
            }
    }
}
