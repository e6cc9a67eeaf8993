using System.Globalization;
using System.Numerics;

namespace Velmora.Engine.Hosts;

/// <summary>How the player has left the window; the next start opens it so again.</summary>
/// <param name="Width">Pixels of the ordinary window, to which a maximised or full one returns.</param>
public readonly record struct WindowShape(int Width, int Height, bool IsMaximised = false, bool IsFullScreen = false)
{
    public const int LeastWidth = 1024, LeastHeight = 576;

    /// <summary>None for a text that <see cref="ToString"/> has not written.</summary>
    public static WindowShape? Parse(string? text) =>
        text?.Split(' ') is [var size, .. var marks] && size.Split('x') is [var across, var along]
        && int.TryParse(across, NumberStyles.None, CultureInfo.InvariantCulture, out var width)
        && int.TryParse(along, NumberStyles.None, CultureInfo.InvariantCulture, out var height)
            ? new(width, height, marks.Contains("maximised"), marks.Contains("full"))
            : null;

    /// <summary>The largest usual size that leaves room around it: for the first start.</summary>
    public static WindowShape For(Vector2 display)
    {
        const float room = 0.85f;
        var height = new[] { 1800, 1440, 1080, 900 }.FirstOrDefault(h => h <= display.Y * room && h * 16 / 9 <= display.X * room, 720);
        return new WindowShape(height * 16 / 9, height).Within(display);
    }

    /// <summary>No larger than the display, which may be another one than the last time, and no smaller than the game can bear.</summary>
    public WindowShape Within(Vector2 display) => this with
    {
        Width = Math.Max(LeastWidth, Math.Min(Width, (int)display.X)),
        Height = Math.Max(LeastHeight, Math.Min(Height, (int)display.Y)),
    };

    public override string ToString() => $"{Width}x{Height}{(IsMaximised ? " maximised" : "")}{(IsFullScreen ? " full" : "")}";
}
