/*
 * Checks how the tachometer turns engine speeds into arcs, what the race tutorial leaves in its
 * notification, and how a cropped circle shares an angle among its pictures. Each case works on
 * its own Stage with windows, built with the test object and disposed after it. Values go in
 * through the setters, and the tests read back the resulting parts.
 */
using Drayline.Core.States;
using Drayline.UI;
using Velmora.Engine.States;
using Velmora.Engine.UI;

namespace Drayline.Game.Tests.RaceScreens;

public sealed class TachometerTests : IDisposable
{
    readonly Stage stage = new Stage().WithWindows();

    public void Dispose() => stage.Dispose();

    /// <summary>The scale is a half circle from the left, up to the next quarter of a thousand above the red line.</summary>
    [Theory]
    [InlineData(3000, 1625, 2437.5f, 90, -45, 0.6913f)]
    [InlineData(3249, 0, 1625, 180, -90, 0.1464f)]
    [InlineData(3250, 1750, 9999, 90, -90, 0.8536f)]
    public void AZoneSpansItsPartOfTheScale(float redLine, float from, float to, float start, float amount, float middle)
    {
        var gauge = stage.Windows.GetWindow<GameWindow>().Tachometer;
        // The red line sets the end of the scale: 3000 gives 3250, and 3250 itself gives 3500. So
        // 1625 of 3250 is half of 180 degrees and starts at 90.
        gauge.SetTrueRedLineRPM(redLine);

        gauge.SetPerfectGearStartRPM(from);
        gauge.SetPerfectGearEndRPM(to);
        gauge.SetEarlyGearStartRPM(from);
        gauge.SetLateGearStartRPM(to);

        foreach (var name in new[] { "_greenZoneCircle", "_orangeZoneCircle" })
        {
            var arc = gauge.Object.GetAllBelow<UICroppedCircle>(alsoInactive: true).First(arc => arc.Object.Id == name);
            Assert.Equal((start, amount), (arc.StartAngle, arc.AmountAngle));
        }
        // The offset is (1 + cos of the middle angle) / 2: 90 - 22.5 = 67.5 degrees gives 0.6913.
        Assert.Equal(middle, gauge.GreenZoneOffset, 0.001f);
    }

    [Fact]
    public void AtTheLineABeginnerDoesNotReadTheLastWordsOfTheRaceBefore()
    {
        var words = stage.Windows.GetWindow<GameWindow>().Tachometer.Notification;
        words.Set("Late", UINotification.Type.Urgent, UINotification.Style.Negative);

        new StateMachine("line") { StartState = new RaceInitialPreCountDownRaceTutorialState() }.Start();

        Assert.DoesNotContain(words.Object.GetAllBelow<Text>(alsoInactive: true), static text => text.Text == "Late");
    }

    [Theory]
    [InlineData(135, new[] { 0.25f, 0.125f, 0, 0 }, FillMode.AgainstClock)]
    [InlineData(-135, new[] { 0, 0, 0.125f, 0.25f }, FillMode.Clockwise)]
    [InlineData(370, new[] { 10 / 360f, 0, 0, 0 }, FillMode.AgainstClock)]
    public void AnArcFillsItsPicturesFromWhereItBegins(float angle, float[] shares, FillMode direction)
    {
        var quarter = """<Image with="CroppedImage" id="_croppedImages" sprite="dial/zone" amountAngle="90" width="100" height="100"/>""";
        var arc = stage.Build($"<UICroppedCircle>{quarter}{quarter}{quarter}{quarter}</UICroppedCircle>").Get<UICroppedCircle>()!;

        // Each picture covers a quarter: 135 is 90 + 45, so 0.25 and 0.125 of a turn. A negative
        // angle fills from the last picture, and 370 wraps to 10.
        arc.AmountAngle = angle;

        var pictures = arc.Object.GetAllBelow<Image>();
        Assert.Equal(shares, pictures.Select(static picture => picture.FillAmount), static (one, other) => MathF.Abs(one - other) < 0.0001f);
        Assert.All(pictures, picture => Assert.Equal(direction, picture.Fill));
    }
}
