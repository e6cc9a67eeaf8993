/*
 * Shrinks a picture in one pass from the upper left, each block of two by two pixels giving one.
 * The span overload only pins the memory for the pointer overload, which checks no lengths: the
 * caller's buffers must hold the full sizes.
 */
namespace Velmora.Engine.Rendering;

/// <summary>Makes pictures half as wide and high.</summary>
public static unsafe class SmallerCopy
{
    /// <summary>Each pixel becomes the mean of four. Both may be the same memory.</summary>
    public static void Make(ReadOnlySpan<byte> pixels, Span<byte> copy, int width, int height, int channels)
    {
        fixed (byte* from = pixels, to = copy)
            Make(from, to, width, height, channels);
    }

    internal static void Make(byte* from, byte* to, int width, int height, int channels)
    {
        // The mask leaves 16 bits for each byte, so four of them plus 2 for rounding, at most
        // 1022, cannot carry into the neighbour. Bytes 1, 2, 2, 2 give 9 >> 2 = 2.
        const uint evenBytes = 0x00FF00FF, half = 0x00020002;
        // A row or column of one pixel is its own neighbour.
        int right = width > 1 ? channels : 0, below = height > 1 ? width * channels : 0;
        // An odd last column or row is left out: a width of 5 gives 2 columns, from pixels 0 to 3.
        int columns = Math.Max(1, width / 2), rows = Math.Max(1, height / 2);
        // Going forwards lets both be the same memory, as writing never overtakes reading.
        for (var row = 0; row < rows; row++)
        {
            var source = from + row * 2 * below;
            if (channels == 4)
                for (var column = 0; column < columns; column++, source += 2 * right, to += 4)
                {
                    uint a = *(uint*)source, b = *(uint*)(source + right), c = *(uint*)(source + below), d = *(uint*)(source + below + right);
                    var even = (a & evenBytes) + (b & evenBytes) + (c & evenBytes) + (d & evenBytes) + half;
                    var odd = (a >> 8 & evenBytes) + (b >> 8 & evenBytes) + (c >> 8 & evenBytes) + (d >> 8 & evenBytes) + half;
                    *(uint*)to = even >> 2 & evenBytes | (odd >> 2 & evenBytes) << 8;
                }
            else
                for (var column = 0; column < columns; column++, source += 2 * right)
                    for (var part = 0; part < channels; part++)
                        *to++ = (byte)(source[part] + source[part + right] + source[part + below] + source[part + below + right] + 2 >> 2);
        }
    }
}
