/*
 * Derives colours with another alpha and writes hex text, where channels are cut, not rounded: 0.5
 * gives 7F.
 */
using Velmora.Engine.Maths;

namespace Drayline.UI;

public static class ColorExtensions
{
    /// <summary>
    /// Alpha 1 makes the colour opaque.
    /// </summary>
    public static Colour WithoutAlpha(this Colour color) => color.WithAlpha(1);
    /// <summary>Nothing in the game uses it today.</summary>
    public static Colour MultiplyAlpha(this Colour color, float alpha) => color.WithAlpha(color.A * alpha);

    /// <summary>RRGGBB.</summary>
    public static string ToHexStringColor(this Colour color) => $"{(int)(color.R * 255):X2}{(int)(color.G * 255):X2}{(int)(color.B * 255):X2}";
}
