using Raylib_cs;
using Velmora.Engine.Resources;

namespace Velmora.Engine.Rendering;

/// <summary>Reads and writes pictures. Any thread may do so.</summary>
public static unsafe class PictureFiles
{
    // A host without a window would otherwise tell of each picture.
    static PictureFiles() => Raylib.SetTraceLogLevel(TraceLogLevel.Warning);

    /// <summary>A PNG or JPG below the content folder.</summary>
    public static Pixels Load(ContentFiles files, string name)
    {
        var file = files.Find(name, ".png", ".jpg") ?? throw new FileNotFoundException($"The content has no picture {name}.");
        return Decode(File.ReadAllBytes(file), Path.GetExtension(file))
            ?? throw new InvalidDataException($"{file}: expected a whole PNG or JPG picture.");
    }

    /// <param name="extension">".png" or ".jpg".</param>
    /// <returns>Null when the data is no picture.</returns>
    public static Pixels? Decode(byte[] data, string extension = ".png")
    {
        if (PngReader.Read(data) is { } read)
            return read;
        // The decoder makes a picture even of a JPG that was cut off in its head, long before the mark of its end.
        if (extension == ".jpg" && data.AsSpan().LastIndexOf((ReadOnlySpan<byte>)[0xFF, 0xD9]) < 0)
            return null;
        using var lasting = new NativeMemory.Lasting();
        var image = Raylib.LoadImageFromMemory(extension, data);
        if (image.Data == null)
            return null;
        var channels = image.Format switch
        {
            PixelFormat.UncompressedGrayscale => 1,
            PixelFormat.UncompressedR8G8B8 => 3,
            _ => 4,
        };
        if (channels == 4)
            Raylib.ImageFormat(ref image, PixelFormat.UncompressedR8G8B8A8);
        var pixels = new Span<byte>(image.Data, image.Width * image.Height * channels).ToArray();
        Raylib.UnloadImage(image);
        return new(image.Width, image.Height, channels, pixels);
    }

    public static byte[] EncodePng(Pixels pixels)
    {
        fixed (byte* data = pixels.Data)
        {
            var image = new Image
            {
                Data = data,
                Width = pixels.Width,
                Height = pixels.Height,
                Mipmaps = 1,
                Format = pixels.Channels switch
                {
                    1 => PixelFormat.UncompressedGrayscale,
                    3 => PixelFormat.UncompressedR8G8B8,
                    _ => PixelFormat.UncompressedR8G8B8A8,
                },
            };
            var size = 0;
            using var type = new Utf8Text(".png");
            var file = Raylib.ExportImageToMemory(image, type.Pointer, &size);
            if (file == null)
                throw new InvalidOperationException($"A picture of {pixels.Width} x {pixels.Height} could not be written.");
            var bytes = new Span<byte>(file, size).ToArray();
            Raylib.MemFree(file);
            return bytes;
        }
    }
}
