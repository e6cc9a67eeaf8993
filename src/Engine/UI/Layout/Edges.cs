/*
 * Holds the padding of layout groups, which add Sum to what their children need and start placing
 * at Near; axis 0 is across, axis 1 the height.
 */
using System.Globalization;

namespace Velmora.Engine.UI;

/// <summary>Four distances. Written as one number for all, "across along", or "left top right bottom".</summary>
public readonly record struct Edges(float Left, float Top, float Right, float Bottom)
{
    public Edges(float all) : this(all, all, all, all) { }
    public Edges(float across, float along) : this(across, along, across, along) { }

    public float Near(int axis) => axis == 0 ? Left : Top;
    public float Sum(int axis) => axis == 0 ? Left + Right : Top + Bottom;

    public static Edges Parse(string text)
    {
        var parts = text.Split([' ', ','], StringSplitOptions.RemoveEmptyEntries);
        var v = new float[parts.Length];
        // Commas already separate, so "1,5" gives 1 and 5; the invariant culture keeps the point
        // as decimal sign on every machine.
        for (var i = 0; i < parts.Length; i++)
            if (!float.TryParse(parts[i], NumberStyles.Float, CultureInfo.InvariantCulture, out v[i]))
                throw new FormatException($"\"{text}\" are no edges. Write \"16\", \"24 16\" or \"left top right bottom\".");
        // "24 16" gives 24 left and right, 16 above and below; three numbers or an empty text
        // throw.
        return v.Length switch
        {
            1 => new(v[0]),
            2 => new(v[0], v[1], v[0], v[1]),
            4 => new(v[0], v[1], v[2], v[3]),
            _ => throw new FormatException($"\"{text}\" are no edges. Write \"16\", \"24 16\" or \"left top right bottom\"."),
        };
    }
}
