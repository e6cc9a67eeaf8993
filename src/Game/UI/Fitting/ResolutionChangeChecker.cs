using System.Numerics;

namespace Drayline.UI;

/// <summary>Tells when the window, or the display that it is on, has another size than in the frame before.</summary>
public static class ResolutionChangeChecker
{
    /// <summary>Gives the new size in pixels. Nothing in the game uses it today.</summary>
    public static Observable<Vector2> ScreenResolutionChanged => Changes(static device => device.ScreenSize);
    /// <summary>Nothing in the game uses it today.</summary>
    public static Observable<Vector2> DisplayResolutionChanged => Changes(static device => device.DisplaySize);

    /// <summary>Nothing in the game uses it today.</summary>
    public static Vector2 GetScreenResolution() => Platform.Device.ScreenSize;
    /// <summary>Nothing in the game uses it today.</summary>
    public static Vector2 GetDisplayResolution() => Platform.Device.DisplaySize;

    static Observable<Vector2> Changes(Func<Velmora.Engine.Device.IDevice, Vector2> read) =>
        Observable.EveryValueChanged(Platform.Device, read).Skip(1);
}
