using System.Runtime.InteropServices;

namespace Velmora.Engine.Hosts;

/// <summary>The few things about the driver that the graphics library does not tell.</summary>
static unsafe class OpenGl
{
    const int RendererName = 0x1F01;

    /// <summary>The name of the graphics card, or of the program that draws in its place.</summary>
    public static string Renderer { get; } = Read(RendererName);

    static string Read(int name)
    {
        foreach (var library in new[] { "libGL.so.1", "opengl32.dll", "/System/Library/Frameworks/OpenGL.framework/OpenGL" })
            if (NativeLibrary.TryLoad(library, out var handle) && NativeLibrary.TryGetExport(handle, "glGetString", out var getString))
                return Marshal.PtrToStringAnsi((IntPtr)((delegate* unmanaged<int, byte*>)getString)(name)) ?? "unknown";
        return "unknown";
    }
}
