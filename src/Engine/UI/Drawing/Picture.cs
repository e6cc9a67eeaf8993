using System.Buffers.Binary;
using System.Runtime.InteropServices;
using Velmora.Engine.Rendering;

namespace Velmora.Engine.UI;

/// <summary>
/// A picture in memory, which a painter sends to the graphics card when it first draws it and after each change. Colours are
/// multiplied with their alpha, so that soft edges stay clean when the picture is scaled.
/// </summary>
public sealed class Picture(int width, int height, byte[] pixels, int channels = 4) : ITexture
{
    public int Width { get; } = width;
    public int Height { get; } = height;

    /// <summary>4: red, green, blue, alpha. 3: without alpha. 1: a single value, such as a distance field.</summary>
    public int Channels { get; private set; } = channels;

    /// <summary>Empty once the graphics card has them, unless they are kept.</summary>
    public byte[] Pixels { get; private set; } = pixels;

    /// <summary>The picture will be changed or copied from.</summary>
    public bool IsKept { get; set; }

    /// <summary>Smaller copies for drawing it much smaller than it is.</summary>
    public bool HasMipmaps { get; init; }

    /// <summary>Nothing of it is see-through.</summary>
    public bool IsOpaque { get => field && !IsAway; private set; }

    /// <summary>White, with one value a pixel that says how much of it is seen.</summary>
    public bool IsMask { get; private set; }

    /// <summary>Known of pictures that come from files and have clear parts.</summary>
    internal Coverage? Coverage { get; private set; }

    public int Version { get; private set; }
    public IDisposable? PainterData { get; set; }

    public void MarkChanged() => Version++;

    Func<Picture>? read;
    Task? reading;

    /// <summary>Its pixels are only in its file: nobody has drawn it yet, or it has given its memory back.</summary>
    internal bool IsAway => read != null;

    /// <summary>Its pixels are read when it is first drawn.</summary>
    internal static Picture FromFile(int width, int height, Func<Picture> read) => new(width, height, []) { HasMipmaps = true, read = read };

    /// <summary>Set by who draws it, for <see cref="SheetMemory"/>, which keeps the frame in which it last found it so.</summary>
    internal bool WasUsed;
    internal int LastUsed;

    /// <summary>Read ahead, and not yet drawn.</summary>
    internal bool IsAwaited;

    internal long Bytes => (long)Width * Height * Channels;

    internal void Release(Func<Picture> readAgain)
    {
        PainterData?.Dispose();
        (PainterData, Pixels, read) = (null, [], readAgain);
    }

    /// <summary>For whoever draws it and does not wait. A picture that cannot be read is told once, and stays unseen.</summary>
    internal async void AskFor()
    {
        if (reading != null)
            return;
        try
        {
            await Fetch();
        }
        catch (Exception error) when (error is InvalidDataException or IOException)
        {
            Log.Error(error, "A picture is left out");
        }
    }

    /// <summary>Reads it beside the loop. Until then nothing of it is seen, and frames go on.</summary>
    internal Task Fetch()
    {
        return IsAway ? reading ??= Read(read!) : Task.CompletedTask;

        async Task Read(Func<Picture> read)
        {
            var file = await Platform.Loop.Beside(read);
            (Pixels, Channels, IsOpaque, IsMask, Coverage) = (file.Pixels, file.Channels, file.IsOpaque, file.IsMask, file.Coverage);
            (this.read, reading) = (null, null);
            Arrived?.Invoke();
            Arrived = null;
        }
    }

    /// <summary>Once, when its pixels, and with them its clear parts, are known.</summary>
    internal event Action? Arrived;

    internal void Forget()
    {
        if (!IsKept)
            Pixels = [];
    }

    /// <summary>The same in a quarter of the memory, if nothing but white is in it.</summary>
    internal Picture AsMaskIfWhite()
    {
        if (Channels != 4)
            return this;
        var mask = new byte[Width * Height];
        var all = MemoryMarshal.Cast<byte, uint>(Pixels);
        for (var i = 0; i < mask.Length; i++)
            if ((mask[i] = (byte)all[i]) * 0x01010101u != all[i])
                return this;
        return new(Width, Height, mask, 1) { HasMipmaps = HasMipmaps, Coverage = Coverage, IsMask = true };
    }

    /// <summary>A part of it as a picture of its own.</summary>
    public Picture Copy(Maths.Rect area)
    {
        var (x, y, wide, high) = ((int)area.X, (int)area.Y, (int)area.Width, (int)area.Height);
        var part = new byte[wide * high * Channels];
        for (var row = 0; row < high; row++)
            Pixels.AsSpan(((y + row) * Width + x) * Channels, wide * Channels).CopyTo(part.AsSpan(row * wide * Channels));
        return new(wide, high, part, Channels) { HasMipmaps = HasMipmaps };
    }

    /// <exception cref="InvalidDataException">The file is no picture.</exception>
    public static Picture Decode(byte[] file)
    {
        var image = Read(file);
        var data = image.Channels switch { 4 => image.Premultiply().Data, 3 => image.Data, _ => Widen(image.Data) };
        return new(image.Width, image.Height, data, Math.Max(image.Channels, 3))
        {
            HasMipmaps = true,
            IsOpaque = image.Channels != 4,
            Coverage = image.Channels == 4 ? new(image.Width, image.Height, data) : null,
        };
    }

    /// <summary>From the head of a PNG file or a whole JPG file, without unpacking it; none for anything else.</summary>
    public static (uint Width, uint Height)? SizeOf(ReadOnlySpan<byte> file)
    {
        if (file is [0x89, (byte)'P', ..] && file.Length >= 24 && file[12..].StartsWith("IHDR"u8))
            return (BinaryPrimitives.ReadUInt32BigEndian(file[16..]), BinaryPrimitives.ReadUInt32BigEndian(file[20..]));
        if (file is not [0xFF, 0xD8, ..] || file.LastIndexOf((ReadOnlySpan<byte>)[0xFF, 0xD9]) < 0)
            return null;

        // Segments of a marker and a length, up to the one that begins the frame.
        for (var at = 2; at + 9 <= file.Length && file[at] == 0xFF; at += 2 + BinaryPrimitives.ReadUInt16BigEndian(file[(at + 2)..]))
            if (file[at + 1] is >= 0xC0 and <= 0xC2)
                return (BinaryPrimitives.ReadUInt16BigEndian(file[(at + 7)..]), BinaryPrimitives.ReadUInt16BigEndian(file[(at + 5)..]));
        return null;
    }

    /// <summary>Reads a grey picture as one value a pixel.</summary>
    /// <exception cref="InvalidDataException">The file is no such picture.</exception>
    public static Picture DecodeGrey(byte[] file)
    {
        var image = Read(file);
        return image.Channels == 1
            ? new(image.Width, image.Height, image.Data, 1)
            : throw new InvalidDataException("expected a grey picture, and this one has colours.");
    }

    static Pixels Read(byte[] file)
    {
        var isPng = file.Length > 1 && file[0] == 0x89 && file[1] == (byte)'P';
        return PictureFiles.Decode(file, isPng ? ".png" : ".jpg") ?? throw new InvalidDataException("expected a whole PNG or JPG picture.");
    }

    static byte[] Widen(byte[] grey)
    {
        var wide = new byte[grey.Length * 3];
        for (var i = 0; i < wide.Length; i++)
            wide[i] = grey[i / 3];
        return wide;
    }
}
