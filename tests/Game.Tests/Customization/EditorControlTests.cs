/*
 * Tests three controls of the editor apart from the game, each built from markup or a template on
 * a stage that has only its windows. The stage is made anew for each test case and disposed after
 * it.
 */
using System.Numerics;
using Drayline.UI;
using Velmora.Engine;
using Velmora.Engine.Maths;
using Velmora.UI.Helpers;

namespace Drayline.Game.Tests.Customization;

public sealed class EditorControlTests : IDisposable
{
    readonly Stage stage = new Stage().WithWindows();

    public void Dispose() => stage.Dispose();

    /// <summary>
    /// Black has neither hue nor saturation, so those keep 1 and 0.6; white sets saturation 0 but
    /// has no hue. Red is hue 0 or 1 alike, so the slider stays at 1 instead of jumping. Green sets
    /// all three.
    /// </summary>
    [Theory]
    [InlineData("#000000", 1f, 0.6f, 0f)]
    [InlineData("#FFFFFF", 1f, 0f, 1f)]
    [InlineData("#FF0000", 1f, 1f, 1f)]
    [InlineData("#00FF00", 1 / 3f, 1f, 1f)]
    public void AColourMovesOnlyTheSlidersThatItSaysSomethingAbout(string colour, float hue, float saturation, float value)
    {
        var root = stage.Build("""
            <Column with="HSVColorPicker" width="400">
              <Slider with="HSVColorSlider" id="_hueSlider" mode="Hue"/>
              <Slider with="HSVColorSlider" id="_saturationSlider" mode="Saturation"/>
              <Slider with="HSVColorSlider" id="_valueSlider" mode="Value"/>
            </Column>
            """);
        // The sliders come in the order of the markup: hue, saturation, value.
        var (picker, sliders) = (root.Get<HSVColorPicker>()!, root.GetAllBelow<Velmora.Engine.UI.Slider>());
        (sliders[0].Value, sliders[1].Value, sliders[2].Value) = (1, 0.6f, 0.8f);
        Assert.Equal(Colour.FromHsv(1, 0.6f, 0.8f), picker.Color.Value);

        picker.Color.Value = Colour.Parse(colour);
        Assert.True(Vector3.Distance(new(hue, saturation, value), picker.HSV) < 1e-4f, $"{picker.HSV}");
    }

    [Fact]
    public void AStickStopsAtItsRimAndGoesBackWhenItIsSwitchedOff()
    {
        var stick = stage.Build("""<Disc with="UIJoystickView" width="192" height="192" centreX="0" centreY="0"/>""").Get<UIJoystickView>()!;
        stage.Game.Frame();
        var centre = stick.Transform.Position.AsVector2();
        stage.Game.PressAt(centre);
        // 300 is well outside the disc of 192, so the value must stop at Reach, straight up.
        stage.Game.Input.MovePointer(centre + new Vector2(0, 300));
        stage.Game.Frame();
        Assert.Equal((new Vector2(0, stick.Reach), true), (stick.JoystickAxisValue.Value, stick.IsDragging.CurrentValue));

        // The pointer is still down here: switching off alone has to end the drag and centre the
        // stick.
        stick.Object.ActiveSelf = false;
        Assert.Equal((Vector2.Zero, false), (stick.JoystickAxisValue.Value, stick.IsDragging.CurrentValue));
    }

    [Fact]
    public void TheAxisButtonGoesThroughItsThreeStates()
    {
        var button = Platform.Templates.Create("parts/ScaleAxisButton", stage.Build("<Object/>").Transform);
        button.ActiveSelf = true;
        List<(bool, bool)> shown = [];
        // Reads the state before each press, so four readings show three presses: none,
        // horizontal, vertical and none again.
        for (var i = 0; i < 4; i++)
        {
            shown.Add((stage.Game.Shows("_horizontalAxisEnabledImage"), stage.Game.Shows("_verticalAxisEnabledImage")));
            button.Get<UIButton>()!.Submit();
        }
        Assert.Equal([(false, false), (true, false), (false, true), (false, false)], shown);
    }
}
