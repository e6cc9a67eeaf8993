using System.Numerics;
using Velmora.Engine.UI;

namespace Drayline.UI;

/// <summary>For a canvas that is drawn at a fixed size and then stretched over the window. Nothing in the game uses it today.</summary>
public sealed class HackGraphicRaycaster : Component, ICanvasHitTest
{
    public Vector2 Resolution { get; set; } = new(1920, 1080);

    public SceneObject? HitTest(Canvas canvas, Vector2 screenPoint) =>
        Velmora.Engine.UI.HitTest.On(canvas, screenPoint * Resolution / Platform.Ui.ScreenSize);
}
