/*
 * Holds a framebuffer whose colours, and depth if wanted, have several samples a pixel. TryMake is
 * the only way to get one, as it first checks that the driver can do it. After drawing into
 * Framebuffer, CopyTo blends the samples into an ordinary framebuffer of the same size.
 */
using Raylib_cs;
using Velmora.Engine.Hosts;

namespace Velmora.Engine.Rendering;

/// <summary>A picture with several samples a pixel. The graphics library has none, so the driver is asked itself.</summary>
sealed unsafe class GlSamples : IDisposable
{
    // Names of OpenGL.
    const uint Renderbuffer = 0x8D41, ReadFramebuffer = 0x8CA8, DrawFramebuffer = 0x8CA9, Rgba8 = 0x8058, Depth24 = 0x81A6, MaxSamples = 0x8D57;
    const uint Rgba16F = 0x881A, ColourBits = 0x4000, Nearest = 0x2600;

    static readonly nint getInteger = OpenGl.Find("glGetIntegerv"), generate = OpenGl.Find("glGenRenderbuffers"),
        bind = OpenGl.Find("glBindRenderbuffer"), reserve = OpenGl.Find("glRenderbufferStorageMultisample"),
        copy = OpenGl.Find("glBlitFramebuffer"), delete = OpenGl.Find("glDeleteRenderbuffers");

    readonly int width, height;
    readonly uint colours;

    GlSamples(RenderTexture texture)
    {
        (width, height) = (texture.Width, texture.Height);
        var most = 0;
        ((delegate* unmanaged<uint, int*, void>)getInteger)(MaxSamples, &most);
        // A texture that asks for 8 samples gets 4 where the driver allows no more. Colours and
        // depth share this count, without which the framebuffer would not be complete.
        var count = Math.Min(most, texture.Samples);
        Framebuffer = Rlgl.LoadFramebuffer();
        colours = Attach(FramebufferAttachType.ColorChannel0, texture.IsFloat ? Rgba16F : Rgba8, count);
        if (texture.HasDepth)
            Attach(FramebufferAttachType.Depth, Depth24, count);
    }

    public uint Framebuffer { get; }

    /// <summary>None where the driver refuses; edges then stay hard.</summary>
    public static GlSamples? TryMake(RenderTexture texture)
    {
        // A function that was not found is 0, and calling it would crash the process.
        if (getInteger == 0 || generate == 0 || bind == 0 || reserve == 0 || copy == 0 || delete == 0)
            return null;
        var made = new GlSamples(texture);
        if (Rlgl.FramebufferComplete(made.Framebuffer))
            return made;
        // The framebuffer and its buffers exist already when the driver refuses them, so they must
        // be freed here.
        made.Dispose();
        return null;
    }

    /// <summary>
    /// Storage is reserved for whichever renderbuffer is bound, so binding has to come first.
    /// </summary>
    uint Attach(FramebufferAttachType place, uint format, int count)
    {
        uint buffer;
        ((delegate* unmanaged<int, uint*, void>)generate)(1, &buffer);
        ((delegate* unmanaged<uint, uint, void>)bind)(Renderbuffer, buffer);
        ((delegate* unmanaged<uint, int, uint, int, int, void>)reserve)(Renderbuffer, count, format, width, height);
        Rlgl.FramebufferAttach(Framebuffer, buffer, place, FramebufferAttachTextureType.Renderbuffer, 0);
        return buffer;
    }

    /// <summary>
    /// Copies colours only, not depth. Both rectangles are equal because OpenGL does not stretch a
    /// picture with several samples. The two bindings stay changed, so the caller must bind its
    /// next target itself.
    /// </summary>
    public void CopyTo(uint framebuffer)
    {
        Rlgl.BindFramebuffer(ReadFramebuffer, Framebuffer);
        Rlgl.BindFramebuffer(DrawFramebuffer, framebuffer);
        ((delegate* unmanaged<int, int, int, int, int, int, int, int, uint, uint, void>)copy)(0, 0, width, height, 0, 0, width, height, ColourBits, Nearest);
    }

    public void Dispose()
    {
        // The library takes the depth along, but not the colours.
        Rlgl.UnloadFramebuffer(Framebuffer);
        // The driver wants an address, and a local has a fixed one where a field of an object
        // would need pinning.
        var buffer = colours;
        ((delegate* unmanaged<int, uint*, void>)delete)(1, &buffer);
    }
}
