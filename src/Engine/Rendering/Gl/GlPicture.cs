using System.Numerics;
using Raylib_cs;
using Velmora.Engine.Hosts;

namespace Velmora.Engine.Rendering;

/// <summary>Hands pictures to the driver, with smaller copies for drawing them far away.</summary>
static unsafe class GlPicture
{
    const int Texture2D = 0x0DE1, UnpackAlignment = 0x0CF5, Rgb8 = 0x8051, Rgba8 = 0x8058;

    static readonly nint make = OpenGl.Find("glGenTextures"), align = OpenGl.Find("glPixelStorei"), reserve = OpenGl.Find("glTexStorage2D");

    public static PixelFormat FormatOf(int channels) => channels switch
    {
        1 => PixelFormat.UncompressedGrayscale,
        3 => PixelFormat.UncompressedR8G8B8,
        _ => PixelFormat.UncompressedR8G8B8A8,
    };

    public static uint Make(byte* pixels, int width, int height, int channels)
    {
        var format = FormatOf(channels);
        var levels = 1 + BitOperations.Log2((uint)Math.Max(width, height));
        uint id;
        if (reserve != 0 && channels > 1)
        {
            // Room for all copies at once. A driver that hears of them afterwards moves the picture, which takes twice as long.
            ((delegate* unmanaged<int, uint*, void>)make)(1, &id);
            Rlgl.EnableTexture(id);
            ((delegate* unmanaged<int, int, void>)align)(UnpackAlignment, 1);
            ((delegate* unmanaged<int, int, int, int, int, void>)reserve)(Texture2D, levels, channels == 3 ? Rgb8 : Rgba8, width, height);
            Rlgl.UpdateTexture(id, 0, 0, width, height, format, pixels);
        }
        else
            id = Rlgl.LoadTexture(pixels, width, height, format, 1);
        Rlgl.GenTextureMipmaps(id, width, height, format, &levels);
        return id;
    }
}
