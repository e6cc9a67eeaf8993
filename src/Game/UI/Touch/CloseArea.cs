using Velmora.Engine.UI;

namespace Drayline.UI;

/// <summary>
/// A click on it, or on something inside it that takes no clicks, hides the window, and declines what that asks as the back key does.
/// </summary>
public sealed class CloseArea : Component, IPointerClick
{
    // Seconds: the second click of the double click that has opened the window is not for it.
    const float DoubleClick = 0.5f;

    float _shownAt;

    protected override void OnEnable() => _shownAt = Platform.Clock.UnscaledTime;

    public void OnPointerClick(PointerData pointer)
    {
        if (pointer.PressTime < _shownAt + DoubleClick || Object.GetAbove<Window>() is not { } window)
            return;
        window.OnBackKey();
        if (window is { IsShowing: true, IsLeaving: false })
            Managers.Windows.Hide(window);
    }
}
