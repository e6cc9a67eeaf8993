using System.ComponentModel;
using System.Diagnostics;
using System.Security;

namespace Velmora.Engine.Device;

/// <summary>Shows a message as the desktop's own notice. Texts are arguments of a program or a call, and never part of a command.</summary>
public static class DesktopNotice
{
    public static void Show(Notification notification)
    {
        if (OperatingSystem.IsWindows())
        {
            TrayBalloon.Show(notification);
            return;
        }
        var icon = Platform.Content.Find("ui/icon", ".png") ?? "";
        var command = OperatingSystem.IsMacOS() ? MacCommand(notification) : LinuxCommand(notification, Platform.Application.ProductName, icon);
        try
        {
            using var notifier = Process.Start(command);
        }
        catch (Win32Exception error)
        {
            Log.Info($"\"{notification.Title}\" was not shown, as {command.FileName} cannot be started: {error.Message}");
        }
    }

    /// <summary>The text of a notice may hold markup and escapes there, so its signs are masked.</summary>
    public static ProcessStartInfo LinuxCommand(Notification notification, string game, string icon) => new("notify-send",
    [
        $"--app-name={game}", $"--icon={icon}", $"--urgency={(notification.IsQuiet ? "low" : "normal")}", "--",
        notification.Title, SecurityElement.Escape(notification.Text).Replace(@"\", @"\\"),
    ]);

    static ProcessStartInfo MacCommand(Notification notification) => new("/usr/bin/osascript",
    [
        "-e", "on run texts", "-e", "display notification (item 2 of texts) with title (item 1 of texts)", "-e", "end run", "--",
        notification.Title, notification.Text,
    ]);
}
