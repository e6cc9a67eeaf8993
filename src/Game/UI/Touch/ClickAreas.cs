using System.Numerics;
using Velmora.Engine.UI;

namespace Drayline.UI;

/// <summary>A click on it, or on something inside it that takes no clicks, hides the window.</summary>
public sealed class CloseArea : Component, IPointerClick
{
    public void OnPointerClick(PointerData pointer)
    {
        if (Object.GetAbove<Window>() is { } window)
            Managers.Windows.Hide(window);
    }
}

/// <summary>Keeps the clicks on a panel from a <see cref="CloseArea"/> around it.</summary>
public sealed class ClickBlocker : Component, IPointerClick
{
    public void OnPointerClick(PointerData pointer) { }
}

/// <summary>Opens the address of the link that is clicked in the text on its object. Only for texts of our own.</summary>
public sealed class LinkClickHandler : Component, IPointerClick
{
    public void OnPointerClick(PointerData pointer)
    {
        if (Get<TextGraphic>() is { RectTransform.Canvas: { } canvas } text && Platform.Ui.ToWorld(canvas, pointer.Position) is { } point
            && text.FindLink(point) is { } address)
            Platform.Application.OpenAddress(address);
    }
}

/// <summary>For a canvas that is drawn at a fixed size and then stretched over the window.</summary>
public sealed class HackGraphicRaycaster : Component, ICanvasHitTest
{
    public Vector2 Resolution { get; set; } = new(1920, 1080);

    public SceneObject? HitTest(Canvas canvas, Vector2 screenPoint) =>
        Velmora.Engine.UI.HitTest.On(canvas, screenPoint * Resolution / Platform.Ui.ScreenSize);
}
