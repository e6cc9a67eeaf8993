/*
 * Shows a notification as a balloon of a task bar icon, through the Windows shell. Show takes away
 * the icon of an earlier notice, fills a fresh record and adds the icon again. From the first call
 * on, a change of focus or the end of the game removes it.
 */
using System.Runtime.InteropServices;
using Raylib_cs;

namespace Velmora.Engine.Device;

/// <summary>A notice on Windows. It comes from an icon in the task bar, which stays until the player is back or the game ends.</summary>
static unsafe class TrayBalloon
{
    const uint Add = 0, Delete = 2;
    /// <summary>
    /// HasInfo and NoSound share a number but not a field: the first goes into Flags, the second
    /// into InfoFlags.
    /// </summary>
    const uint HasIcon = 0x2, HasTip = 0x4, HasInfo = 0x10, NoSound = 0x10;
    const nint ApplicationIcon = 32512;

    static bool isWatching;

    /// <summary>NOTIFYICONDATAW.</summary>
    [StructLayout(LayoutKind.Sequential, CharSet = CharSet.Unicode)]
    struct IconData
    {
        /// <summary>
        /// Windows reads this record by position, so the fields keep their order and sizes, even
        /// those that are not set here.
        /// </summary>
        public uint Size;
        public nint Window;
        public uint Id, Flags, CallbackMessage;
        public nint Icon;
        public fixed char Tip[128];
        public uint State, StateMask;
        public fixed char Text[256];
        public uint Version;
        public fixed char Title[64];
        public uint InfoFlags;
        public Guid Item;
        public nint BalloonIcon;
    }

    /// <summary>The program's, which has the same number as the system's own one.</summary>
    static nint GameIcon => LoadIconW(GetModuleHandleW(0), ApplicationIcon) is not 0 and var icon ? icon : LoadIconW(0, ApplicationIcon);

    /// <summary>
    /// Window and Id together name the icon, so adding and deleting must use the same pair. All
    /// other fields start at zero.
    /// </summary>
    static IconData OwnIcon => new() { Size = (uint)sizeof(IconData), Window = (nint)Raylib.GetWindowHandle(), Id = 1 };

    public static void Show(Notification notification)
    {
        // Subscribes once, or each notice would add another pair of handlers.
        if (!isWatching)
        {
            isWatching = true;
            Platform.Application.FocusChanged += static _ => Remove();
            Platform.Application.Quitting += Remove;
        }
        // The shell refuses to add an icon whose window and id are already there.
        Remove();
        var data = OwnIcon;
        (data.Flags, data.Icon, data.InfoFlags) = (HasIcon | HasTip | HasInfo, GameIcon, notification.IsQuiet ? NoSound : 0);
        // Longer texts are cut: a title of 70 characters keeps its first 63.
        Write(Platform.Application.ProductName, new(data.Tip, 128));
        Write(notification.Title, new(data.Title, 64));
        Write(notification.Text, new(data.Text, 256));
        if (Shell_NotifyIconW(Add, &data) == 0)
            Log.Info($"\"{notification.Title}\" was not shown: the task bar takes no notices.");
    }

    static void Remove()
    {
        var data = OwnIcon;
        // Without an icon the call merely fails, which does no harm, so its result is dropped.
        _ = Shell_NotifyIconW(Delete, &data);
    }

    /// <summary>The last place stays 0, which ends the text.</summary>
    static void Write(string text, Span<char> place) => text.AsSpan(0, Math.Min(text.Length, place.Length - 1)).CopyTo(place);

    [DllImport("shell32", ExactSpelling = true)]
    static extern int Shell_NotifyIconW(uint message, void* data);

    [DllImport("kernel32", ExactSpelling = true)]
    static extern nint GetModuleHandleW(nint name);

    [DllImport("user32", ExactSpelling = true)]
    static extern nint LoadIconW(nint instance, nint name);
}
