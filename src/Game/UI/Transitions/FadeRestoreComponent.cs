/*
 * Sets the opacity without a tween, to the target on show and to 0 a frame after hide begins; a
 * window without a CanvasGroup only gets the callback.
 */
namespace Drayline.UI.Transitions;

/// <summary>Sets the opacity at once.</summary>
public sealed class FadeRestoreComponent(float targetAlpha = 1) : IWindowTransitionComponent
{
    readonly float _targetAlpha = targetAlpha;

    public void Show(Window window, Action onShown)
    {
        if (window.CanvasGroup is { } group)
            group.Alpha = _targetAlpha;
        onShown();
    }

    public void Hide(Window window, Action onHidden) => NextFrame.IfStillLeaving(window, onHidden, () =>
    {
        if (window.CanvasGroup is { } group)
            group.Alpha = 0;
        onHidden();
    });
}
