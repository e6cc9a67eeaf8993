using Velmora.Engine.UI;

namespace Drayline.UI;

/// <summary>Asks a row or a column for as much room as the whole canvas has: a page of a list that is turned over.</summary>
public sealed class CanvasSizeLayoutElement : LayoutElement
{
    protected override void OnEnable()
    {
        base.OnEnable();
        OnLateUpdate();
    }

    protected override void OnLateUpdate()
    {
        if (((RectTransform)Transform).Canvas is { } canvas)
            (PreferredWidth, PreferredHeight) = (canvas.RectTransform.Width, canvas.RectTransform.Height);
    }
}
