using Velmora.Engine.Tweens;
using Velmora.Utils.Extensions;

namespace Drayline.UI.Transitions;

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
