using Velmora.Engine.UI;

namespace Drayline.UI;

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
