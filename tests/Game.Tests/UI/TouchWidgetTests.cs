/*
 * Drives a draggable handle and a zoom area the way fingers or a mouse would, and compares the
 * result in screen pixels. The handle is tried on the stage's flat canvas and on one that stands
 * in the world before a camera. The zoom test calls the widget's pointer method directly with two
 * PointerData objects, while the others go through the simulated game. After each input a frame
 * runs, in which the widgets take over the new state.
 */
using System.Numerics;
using Drayline.UI;
using Velmora.Engine;
using Velmora.Engine.Rendering;
using Velmora.Engine.Scenes;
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
        // After the drag, the published position and the object's real one must agree.
        Assert.Equal(handle.Position.Value, handle.Transform.Position);

        handle.Transform.Position += new Vector3(5, 0, 0);
        stage.Game.Frame();
        // The handle is now moved from outside and must report it: 40 from the drag plus 5 from
        // the code make 45.
        Assert.Equal(start + new Vector2(45, 20), handle.ScreenPosition.Value);
    }

    /// <summary>However the camera has moved since the last drag.</summary>
    [Fact]
    public void AHandleInTheWorldStaysBelowThePointer()
    {
        var camera = new SceneObject("Camera").Add<Camera>();
        camera.Transform.Position = new(0, 0, -10);
        var board = new SceneObject("Board", transform: new RectTransform());
        board.Add(new Canvas { Space = CanvasSpace.World });
        var handle = stage.Build("""<Image with="UIPositionHandleView" width="1" height="1"/>""").Get<UIPositionHandleView>()!;
        handle.Transform.SetParent(board.Transform);
        // SetParent may leave the handle anywhere, so place and scale are set by hand; at the
        // origin it lies straight ahead of the camera, in the middle of the screen.
        handle.Transform.Position = Vector3.Zero;
        handle.Transform.LocalScale = Vector3.One;
        stage.Game.Frame(2);
        var middle = Platform.Device.ScreenSize / 2;
        Assert.Equal(middle, handle.ScreenPosition.Value);

        stage.Game.Drag(middle, middle + new Vector2(90, 0));
        stage.Game.Frame();
        Assert.Equal(middle + new Vector2(90, 0), handle.ScreenPosition.Value);
        Assert.Equal(middle.X + 90, RectTransformUtils.ToScreen(handle.Canvas.Value, handle.Transform.Position)!.Value.X, 0.1f);

        // The camera now faces the handle from 20 away instead of 10, so the handle is back in the
        // middle, but a pixel covers twice the distance in the world. A handle that kept the
        // measure of its first drag would miss the pointer.
        camera.Transform.Position = handle.Transform.Position with { Z = -20 };
        stage.Game.Drag(middle, middle + new Vector2(0, 40));
        stage.Game.Frame();
        Assert.Equal(middle.Y + 40, RectTransformUtils.ToScreen(handle.Canvas.Value, handle.Transform.Position)!.Value.Y, 0.1f);
    }

    [Fact]
    public void TwoPointersThatPartZoomOnceTheyMeanIt()
    {
        var area = stage.Build("""<Image with="UIDragTouchesHandlerWidget" left="0" right="0" top="0" bottom="0"/>""").Get<UIDragTouchesHandlerWidget>()!;
        stage.Game.Frame(2);
        stage.Game.Scroll(new(960, 540), 1);
        stage.Game.Frame();
        // One step of the wheel has set the zoom to 0.75, the value from which the fingers start.
        Assert.Equal(0.75f, area.Zoom.Value);

        var inch = Platform.Device.Dpi;
        PointerData[] fingers = [new() { Id = 1, Over = area.Object }, new() { Id = 2, Over = area.Object }];
        // Moves only the second finger and tells the widget nothing; the widget has to read the
        // change from the pointer objects it got in OnPointerDown. Distances are in inches, so the
        // test does not depend on the dots per inch of the device.
        void Part(float inches)
        {
            fingers[1].Delta = new(inches * inch, 0);
            fingers[1].Position += fingers[1].Delta;
            stage.Game.Frame();
        }
        foreach (var finger in fingers)
            area.OnPointerDown(finger);
        // At 0.4 inch the zoom must not react yet. Another 0.2 makes 0.6 and passes the threshold,
        // and the tiny step back after it must hardly alter the result.
        Part(0.4f);
        Assert.Equal(0.75f, area.Zoom.Value);
        Part(0.2f);
        Part(-0.001f);
        Assert.Equal(0.5f, area.Zoom.Value, 0.01f);
    }
}
