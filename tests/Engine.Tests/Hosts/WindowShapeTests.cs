/*
 * Checks how the window's size and state survive being written as text, are cut to a display and
 * are chosen for a first start.
 */
using Velmora.Engine.Hosts;

namespace Drayline.Engine.Tests.Hosts;

public sealed class WindowShapeTests
{
    [Theory]
    [InlineData(false, false)]
    [InlineData(true, false)]
    [InlineData(true, true)]
    public void AShapeComesBackAsItWasWritten(bool isMaximised, bool isFullScreen)
    {
        var shape = new WindowShape(1600, 900, isMaximised, isFullScreen);
        Assert.Equal(shape, WindowShape.Parse(shape.ToString()));
    }

    /// <summary>
    /// Text that cannot be read gives null rather than an exception, even where a number is too
    /// large for an int.
    /// </summary>
    [Theory]
    [InlineData(null)]
    [InlineData("")]
    [InlineData("\0\0{ torn")]
    [InlineData("-5x700")]
    [InlineData("99999999999x700")]
    public void ADamagedShapeIsNone(string? text) => Assert.Null(WindowShape.Parse(text));

    /// <summary>
    /// Both sides are held in a range: 3000 falls to the display's 1366, and 10 rises to 576, three
    /// quarters of 768.
    /// </summary>
    [Fact]
    public void AWindowFromALargerDisplayIsMadeToFit() =>
        Assert.Equal(new(1366, 576), new WindowShape(3000, 10).Within(new(1366, 768)));

    /// <summary>
    /// The width never exceeds the display: at 1024 it is cut to that while the height stays 720.
    /// </summary>
    [Theory]
    [InlineData(1024, 768, 1024, 720)]
    [InlineData(1366, 768, 1280, 720)]
    [InlineData(1920, 1080, 1600, 900)]
    [InlineData(3440, 1440, 1920, 1080)]
    [InlineData(3840, 2160, 3200, 1800)]
    public void TheFirstWindowSuitsTheDisplay(int displayWidth, int displayHeight, int width, int height) =>
        Assert.Equal(new(width, height), WindowShape.For(new(displayWidth, displayHeight)));
}
