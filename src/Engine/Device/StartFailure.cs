using System.Runtime.InteropServices;

namespace Velmora.Engine.Device;

/// <summary>
/// Why the program ends before it has a window to say so in: a line of the log, and on Windows, where a game has no terminal, a box.
/// </summary>
public static class StartFailure
{
    const uint ErrorSign = 0x10;

    public static void Tell(string message)
    {
        Log.Error(message);
        if (OperatingSystem.IsWindows() && GetConsoleWindow() == 0)
            _ = MessageBoxW(0, message, "Drayline", ErrorSign);
    }

    [DllImport("kernel32", ExactSpelling = true)]
    static extern nint GetConsoleWindow();

    [DllImport("user32", ExactSpelling = true, CharSet = CharSet.Unicode)]
    static extern int MessageBoxW(nint owner, string text, string title, uint kind);
}
