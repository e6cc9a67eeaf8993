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
