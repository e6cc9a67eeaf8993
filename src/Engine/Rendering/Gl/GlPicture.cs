using System.Numerics;
using Raylib_cs;
using Velmora.Engine.Hosts;
using Memory = System.Runtime.InteropServices.NativeMemory;

namespace Velmora.Engine.Rendering;

/// <summary>
/// Hands pictures to the driver, with smaller copies for drawing them far away. The copies are made here: without a graphics card
/// the driver would first compile code for each kind of picture, at every start.
/// </summary>
static unsafe class GlPicture
{
    const int Texture2D = 0x0DE1, UnpackAlignment = 0x0CF5, Bytes = 0x1401, One = 1;
    const int Red = 0x1903, Rgb = 0x1907, Rgba = 0x1908, Red8 = 0x8229, Rgb8 = 0x8051, Rgba8 = 0x8058;
    const int SourceOfGreen = 0x8E43, SourceOfBlue = 0x8E44, SourceOfAlpha = 0x8E45;

    static readonly nint make = OpenGl.Find("glGenTextures"), align = OpenGl.Find("glPixelStorei"), set = OpenGl.Find("glTexParameteri");
    static readonly nint reserve = OpenGl.Find("glTexStorage2D"), send = OpenGl.Find("glTexSubImage2D");

    public static PixelFormat FormatOf(int channels) => channels switch
    {
        1 => PixelFormat.UncompressedGrayscale,
        3 => PixelFormat.UncompressedR8G8B8,
        _ => PixelFormat.UncompressedR8G8B8A8,
    };

    /// <param name="isMask">Its only channel is that of white which is partly seen.</param>
    /// <returns>The texture's name at the driver.</returns>
    public static uint Make(byte* pixels, int width, int height, int channels, bool isMask = false)
    {
        uint id;
        if (reserve == 0)
        {
            // OpenGL before 4.2.
            id = Rlgl.LoadTexture(pixels, width, height, FormatOf(channels), 1);
            int copies;
            Rlgl.GenTextureMipmaps(id, width, height, FormatOf(channels), &copies);
            if (isMask)
            {
                Rlgl.EnableTexture(id);
                ((delegate* unmanaged<int, int, int, void>)set)(Texture2D, SourceOfAlpha, Red);
                Rlgl.DisableTexture();
            }
            return id;
        }
        ((delegate* unmanaged<int, uint*, void>)make)(1, &id);
        Rlgl.EnableTexture(id);
        // Room for all copies at once. A driver that hears of them one by one moves the picture, which takes twice as long.
        var levels = 1 + BitOperations.Log2((uint)Math.Max(width, height));
        ((delegate* unmanaged<int, int, int, int, int, void>)reserve)(
            Texture2D, levels, channels switch { 1 => Red8, 3 => Rgb8, _ => Rgba8 }, width, height);
        if (channels == 1)
            foreach (var (part, source) in ((int, int)[])[(SourceOfGreen, Red), (SourceOfBlue, Red), (SourceOfAlpha, isMask ? Red : One)])
                ((delegate* unmanaged<int, int, int, void>)set)(Texture2D, part, source);
        Update(id, pixels, width, height, channels);
        return id;
    }

    /// <summary>Changes the whole picture and its copies.</summary>
    public static void Update(uint id, byte* pixels, int width, int height, int channels)
    {
        Rlgl.EnableTexture(id);
        ((delegate* unmanaged<int, int, void>)align)(UnpackAlignment, 1);
        var copy = (byte*)Memory.Alloc((nuint)Math.Max(channels, width * height * channels / 2));
        for (var level = 0; ; level++)
        {
            ((delegate* unmanaged<int, int, int, int, int, int, int, int, void*, void>)send)(
                Texture2D, level, 0, 0, width, height, channels switch { 1 => Red, 3 => Rgb, _ => Rgba }, Bytes, pixels);
            if (width == 1 && height == 1)
                break;
            SmallerCopy.Make(pixels, copy, width, height, channels);
            pixels = copy;
            (width, height) = (Math.Max(1, width / 2), Math.Max(1, height / 2));
        }
        Memory.Free(copy);
        Rlgl.DisableTexture();
    }
}
