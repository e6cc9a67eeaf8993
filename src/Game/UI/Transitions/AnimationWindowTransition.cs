/*
 * Lets a composite transition wait for the window's animations on show, and on hide completes them
 * a frame later before it calls back.
 */
using Velmora.UI;

namespace Drayline.UI.Transitions;

/// <summary>Waits for the window's own animations.</summary>
public sealed class AnimationWindowTransition : IWindowTransitionComponent
{
    public void Show(Window window, Action onShown) => WindowAnimation.WhenAllEnd(window.WindowAnimations, onShown);

    public void Hide(Window window, Action onHidden) => NextFrame.IfStillLeaving(window, onHidden, () =>
    {
        WindowAnimation.CompleteAll(window);
        onHidden();
    });
}
