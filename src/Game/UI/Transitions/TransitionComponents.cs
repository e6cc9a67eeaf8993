using Velmora.Engine.Tweens;
using Velmora.UI;
using Velmora.Utils.Extensions;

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

/// <summary>It also ends when its window is taken away meanwhile, so that no cover stays behind.</summary>
public sealed class FadeComponent(float durationMs) : IWindowTransitionComponent
{
    readonly float _durationMs = durationMs;

    public void Show(Window window, Action onShown)
    {
        if (window.CanvasGroup is { } group)
            group.Fade(0, 1, _durationMs, Ease.Linear).OnStop(onShown);
        else
            onShown();
    }

    public void Hide(Window window, Action onHidden) => NextFrame.IfStillLeaving(window, onHidden, () =>
    {
        if (window.CanvasGroup is { } group)
            group.Fade(1, 0, _durationMs, Ease.Linear).OnStop(onHidden);
        else
            onHidden();
    });
}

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

static class NextFrame
{
    /// <summary>A window that is gone by then, or was called back, is left alone.</summary>
    public static async void IfStillLeaving(Window window, Action otherwise, Action hide)
    {
        var leaving = window.Leaving;
        await Platform.Loop.NextFrame();
        (window.Alive() && window.Leaving == leaving ? hide : otherwise)();
    }
}
