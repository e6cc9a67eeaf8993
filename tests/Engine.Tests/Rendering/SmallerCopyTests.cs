/*
 * Halves an image again and again with SmallerCopy and compares each size with a plain mean of
 * four pixels, worked out from a separate array because the tested copy overwrites its own source.
 */
using Velmora.Engine.Rendering;

namespace Drayline.Engine.Tests.Rendering;

public sealed class SmallerCopyTests
{
    /// <summary>Each copy is made from the one before in its own place, down to a single pixel.</summary>
    [Theory]
    [InlineData(1, 8, 8), InlineData(3, 8, 4), InlineData(4, 16, 2), InlineData(4, 7, 5), InlineData(3, 1, 9), InlineData(1, 6, 1)]
    public void EachPixelIsTheMeanOfFour(int channels, int width, int height)
    {
        // The product wraps at 256, so neighbouring values jump. In the 8 by 8 case the first four
        // pixels are 0, 37, 40 and 77, whose mean with rounding is 156 / 4 = 39.
        var pixels = Enumerable.Range(0, width * height * channels).Select(static value => (byte)(value * 37)).ToArray();
        var inPlace = pixels.ToArray();
        while (width > 1 || height > 1)
        {
            var (wide, high) = (Math.Max(1, width / 2), Math.Max(1, height / 2));
            // Clamping repeats the last row or column where a side is already 1. An odd side above
            // 1 loses its last line instead: a width of 7 becomes 3 and reads columns 0 to 5.
            int At(int x, int y, int part) => pixels[(Math.Min(y, height - 1) * width + Math.Min(x, width - 1)) * channels + part];
            var expected = Enumerable.Range(0, wide * high * channels).Select(index =>
            {
                var (x, y, part) = (index / channels % wide * 2, index / channels / wide * 2, index % channels);
                return (byte)((At(x, y, part) + At(x + 1, y, part) + At(x, y + 1, part) + At(x + 1, y + 1, part) + 2) / 4);
            }).ToArray();
            SmallerCopy.Make(inPlace, inPlace, width, height, channels);
            // Only the front of the array holds the new image; the bytes behind it are left over
            // from the larger one.
            Assert.Equal(expected, inPlace[..expected.Length]);
            (pixels, width, height) = (expected, wide, high);
        }
    }
}
