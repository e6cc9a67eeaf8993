/*
 * Holds trial margins, read from text by the nested converter, which DebugConfig cuts from the
 * screen when the device's own area starts at the corner. "10,20,30,40" on 0, 0, 1000, 500 gives
 * 10, 40, 970, 430.
 */
using System.ComponentModel;
using System.Globalization;
using System.Numerics;

namespace Velmora.Debugging;

/// <summary>Margins in pixels of the screen, written as "left,right,top,bottom".</summary>
[TypeConverter(typeof(Converter))]
public readonly record struct DebugSafeArea(float Left, float Right, float Top, float Bottom)
{
    /// <param name="area">Left, bottom, width, height.</param>
    public Vector4 CutFrom(Vector4 area) => new(Left, Bottom, area.Z - Left - Right, area.W - Top - Bottom);

    sealed class Converter : TypeConverter
    {
        public override object ConvertFrom(ITypeDescriptorContext? context, CultureInfo? culture, object value) =>
            value.ToString()!.Split(',') is [var left, var right, var top, var bottom]
                ? new DebugSafeArea(Pixels(left), Pixels(right), Pixels(top), Pixels(bottom))
                : throw new FormatException("Four numbers are needed: left,right,top,bottom.");

        /// <summary>
        /// Invariant culture keeps the point as decimal sign everywhere; the comma already
        /// separates the margins.
        /// </summary>
        static float Pixels(string text) => float.Parse(text, CultureInfo.InvariantCulture);
    }
}
