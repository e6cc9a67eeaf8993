/*
 * Shows a window and waits for its own animations, but hides it without waiting. Both ways of
 * showing go through Play, which holds the optional blocker until the animations end; HideAsync is
 * the plain Hide with a finished task.
 */
using Velmora.UI;

namespace Drayline.UI.Transitions;

/// <summary>Shows a window with its own animations, and hides it at once.</summary>
public sealed class WindowAnimationsTransition(bool useBlocker = false)
    : IWindowShowTransition, IWindowHideTransition, IWindowShowTransitionAsync, IWindowHideTransitionAsync
{
    readonly bool _useBlocker = useBlocker;

    public void Show(Window window, Action? onShown)
    {
        window.Show();
        Play(window.WindowAnimations, onShown);
    }

    public void Hide(Window window, Action? onHidden)
    {
        // Animations are brought to their end before the window is hidden.
        WindowAnimation.CompleteAll(window);
        window.Hide();
        onHidden?.Invoke();
    }

    public async Task ShowAsync(Window window, CancellationToken cancellationToken)
    {
        window.Show();
        var isShown = false;
        Play(window.WindowAnimations, () => isShown = true);
        // Play has already called back if the window has no animations, so no wait is needed.
        if (isShown)
            return;
        await Platform.Loop.Until(() => isShown || cancellationToken.IsCancellationRequested);
        // Reached without isShown only after a cancellation: the animations are completed rather
        // than left to run on.
        if (!isShown && window.Alive())
            WindowAnimation.CompleteAll(window);
    }

    public Task HideAsync(Window window, CancellationToken cancellationToken)
    {
        Hide(window, null);
        return Task.CompletedTask;
    }

    void Play(List<WindowAnimation> animations, Action? onShown)
    {
        // An empty list calls back at once and never sets a blocker.
        if (animations.Count == 0)
        {
            onShown?.Invoke();
            return;
        }
        var blocker = _useBlocker ? GlobalWindowBlockerDisposable.SetBlock() : null;
        WindowAnimation.WhenAllEnd(animations, () =>
        {
            blocker?.Dispose();
            onShown?.Invoke();
        });
    }
}
