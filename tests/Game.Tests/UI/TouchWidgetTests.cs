using System.Numerics;
using Drayline.UI;
using Velmora.Engine;
using Velmora.Engine.UI;

namespace Drayline.Game.Tests.UI;

public sealed class TouchWidgetTests : IDisposable
{
    readonly Stage stage = new Stage().WithWindows();

    public void Dispose() => stage.Dispose();

    [Fact]
    public void AHandleFollowsThePointerAndThenWhoeverMovesIt()
    {
        var handle = stage.Build("""<Image with="UIPositionHandleView" width="100" height="100" centreX="0" centreY="0"/>""").Get<UIPositionHandleView>()!;
        stage.Game.Frame(2);
        var start = handle.ScreenPosition.Value;

        stage.Game.Drag(start, start + new Vector2(40, 20));
        stage.Game.Frame();
        Assert.False(handle.IsDragging.CurrentValue);
        Assert.Equal(start + new Vector2(40, 20), handle.ScreenPosition.Value);
        Assert.Equal(handle.Position.Value, handle.Transform.Position);

        handle.Transform.Position += new Vector3(5, 0, 0);
        stage.Game.Frame();
        Assert.Equal(start + new Vector2(45, 20), handle.ScreenPosition.Value);
    }

    [Fact]
    public void TwoPointersThatPartZoomOnceTheyMeanIt()
    {
        var area = stage.Build("""<Image with="UIDragTouchesHandlerWidget" left="0" right="0" top="0" bottom="0"/>""").Get<UIDragTouchesHandlerWidget>()!;
        stage.Game.Frame(2);
        stage.Game.Scroll(new(960, 540), 1);
        stage.Game.Frame();
        Assert.Equal(0.75f, area.Zoom.Value);

        var inch = Platform.Device.Dpi;
        PointerData[] fingers = [new() { Id = 1, Over = area.Object }, new() { Id = 2, Over = area.Object }];
        void Part(float inches)
        {
            fingers[1].Delta = new(inches * inch, 0);
            fingers[1].Position += fingers[1].Delta;
            stage.Game.Frame();
        }
        foreach (var finger in fingers)
            area.OnPointerDown(finger);
        Part(0.4f);
        Assert.Equal(0.75f, area.Zoom.Value);
        Part(0.2f);
        Part(-0.001f);
        Assert.Equal(0.5f, area.Zoom.Value, 0.01f);
    }
}
