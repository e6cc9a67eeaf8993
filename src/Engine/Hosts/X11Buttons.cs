using System.Collections.Concurrent;
using System.Numerics;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using Velmora.Engine.Input;

namespace Velmora.Engine.Hosts;

/// <summary>
/// Hears the mouse buttons at the X server's connection. The graphics library only compares them from frame to frame, and so loses
/// a tap on a touchpad, and any click that falls into one long frame.
/// </summary>
static unsafe class X11Buttons
{
    // Numbers and places of the X protocol.
    const int ButtonPress = 4, ButtonRelease = 5;
    const int ButtonAt = 1, XAt = 24, YAt = 26;

    static delegate* unmanaged[Cdecl]<nint, nint, byte*, int> readPress, readRelease;

    /// <summary>In their order, with pixels from the upper left corner.</summary>
    public static ConcurrentQueue<(PointerButton Button, bool IsDown, Vector2 Place)> Heard { get; } = new();

    /// <returns>False where the window is no window of an X server.</returns>
    public static bool Listen()
    {
        if (!OperatingSystem.IsLinux() || Export("libGL.so.1", "glXGetCurrentDisplay") is not (not 0 and var getDisplay)
            || Export("libX11.so.6", "XESetWireToEvent") is not (not 0 and var setReader)
            || ((delegate* unmanaged[Cdecl]<nint>)getDisplay)() is not (not 0 and var display))
            return false;
        var set = (delegate* unmanaged[Cdecl]<nint, int, delegate* unmanaged[Cdecl]<nint, nint, byte*, int>,
            delegate* unmanaged[Cdecl]<nint, nint, byte*, int>>)setReader;
        readPress = set(display, ButtonPress, &Read);
        readRelease = set(display, ButtonRelease, &Read);
        return true;
    }

    static nint Export(string library, string name) =>
        NativeLibrary.TryLoad(library, out var handle) && NativeLibrary.TryGetExport(handle, name, out var export) ? export : 0;

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    static int Read(nint display, nint result, byte* wire)
    {
        // The highest bit marks what another program has sent.
        var isDown = (wire[0] & 0x7F) == ButtonPress;
        PointerButton? button = wire[ButtonAt] switch
        {
            1 => PointerButton.Left,
            2 => PointerButton.Middle,
            3 => PointerButton.Right,
            _ => null,
        };
        if (button != null)
            Heard.Enqueue((button.Value, isDown, new(*(short*)(wire + XAt), *(short*)(wire + YAt))));
        return (isDown ? readPress : readRelease)(display, result, wire);
    }
}
