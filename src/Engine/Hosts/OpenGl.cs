using System.Runtime.InteropServices;

namespace Velmora.Engine.Hosts;

/// <summary>The few things about the driver that the graphics library does not tell.</summary>
static unsafe class OpenGl
{
    const int RendererName = 0x1F01, VersionName = 0x1F02, AllMemory = 0x9048, FreeTextureMemory = 0x87FC;

    static readonly nint library = new[] { "libGL.so.1", "opengl32.dll", "/System/Library/Frameworks/OpenGL.framework/OpenGL" }
        .Select(static name => NativeLibrary.TryLoad(name, out var handle) ? handle : 0).FirstOrDefault(static handle => handle != 0);

    /// <summary>The name of the graphics card, or of the program that draws in its place.</summary>
    public static string Renderer { get; } = Text(RendererName);

    /// <summary>Of OpenGL, and behind it that of the driver.</summary>
    public static string Version { get; } = Text(VersionName);

    /// <summary>Of the graphics card; 0 where the driver does not tell.</summary>
    public static int MemoryMegabytes { get; } = (Number(AllMemory) is > 0 and var all ? all : Number(FreeTextureMemory)) >> 10;

    /// <summary>0 for what the driver does not know.</summary>
    static int Number(int name)
    {
        // The answer may be four numbers long.
        var answer = stackalloc int[4] { 0, 0, 0, 0 };
        if (Find("glGetIntegerv") is not 0 and var getNumber)
            ((delegate* unmanaged<int, int*, void>)getNumber)(name, answer);
        return answer[0];
    }

    static string Text(int name) => Find("glGetString") is not 0 and var getString
        ? Marshal.PtrToStringAnsi((nint)((delegate* unmanaged<int, byte*>)getString)(name)) ?? "unknown" : "unknown";

    static readonly nint clear = Find("glClear"), finish = Find("glFinish");

    /// <summary>Colours, depth and the unused stencil: that shares its bytes with the depth, and keeping it makes clearing slow.</summary>
    public static void ClearAll() => ((delegate* unmanaged<uint, void>)clear)(0x4000 | 0x100 | 0x400);

    /// <summary>Waits until everything is drawn.</summary>
    public static void Finish() => ((delegate* unmanaged<void>)finish)();

    /// <summary>A function of the driver, or 0. Ask when the window is open.</summary>
    public static nint Find(string function)
    {
        if (library == 0)
            return 0;
        if (NativeLibrary.TryGetExport(library, function, out var address))
            return address;
        // Windows exports only the oldest functions and hands out the others on request.
        using var name = new Rendering.Utf8Text(function);
        return NativeLibrary.TryGetExport(library, "wglGetProcAddress", out var ask) ? ((delegate* unmanaged<sbyte*, nint>)ask)(name.Pointer) : 0;
    }
}
