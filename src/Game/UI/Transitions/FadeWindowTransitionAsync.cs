/*
 * Fades a window in or out as an awaitable task, with an optional blocker held until the method
 * returns. ShowAsync activates the window before the fade, while HideAsync deactivates it only
 * afterwards. Both use Fade, which swallows cancellation, so the code after it still runs.
 */
using Velmora.Engine.Tweens;
using Velmora.Utils.Extensions;

namespace Drayline.UI.Transitions;

public sealed class FadeWindowTransitionAsync(float duration, float hideDuration, bool useBlocker)
    : IWindowShowTransitionAsync, IWindowHideTransitionAsync
{
    readonly float _duration = duration, _hideDuration = hideDuration;
    readonly bool _useBlocker = useBlocker;

    public FadeWindowTransitionAsync(float duration, bool useBlocker = false) : this(duration, duration, useBlocker) { }

    public async Task ShowAsync(Window window, CancellationToken cancellationToken)
    {
        using var blocker = _useBlocker ? GlobalWindowBlockerDisposable.SetBlock() : null;
        window.Show();
        await Fade(window, 0, 1, _duration, cancellationToken);
    }

    public async Task HideAsync(Window window, CancellationToken cancellationToken)
    {
        using var blocker = _useBlocker ? GlobalWindowBlockerDisposable.SetBlock() : null;
        var leaving = window.BeginLeaving();
        // On cancellation this returns early, and the window is then hidden without waiting for
        // the fade's end.
        await Fade(window, 1, 0, _hideDuration, cancellationToken);
        // A window that was destroyed or changed its leaving state during the fade is not hidden.
        if (window.Alive() && window.Leaving == leaving)
            window.Hide();
    }

    static async Task Fade(Window window, float start, float end, float durationMs, CancellationToken cancellationToken)
    {
        // Without a CanvasGroup there is nothing to fade, so show and hide take effect at once.
        if (window.CanvasGroup is not { } group)
            return;
        try
        {
            await group.FadeAsync(start, end, durationMs, Ease.Linear, cancellationToken);
        }
        catch (OperationCanceledException)
        {
            // The fade runs on; only the wait is over.
        }
    }
}
