using Velmora.Engine.Tweens;
using Velmora.Engine.UI;

namespace Velmora.Utils.Extensions;

/// <summary>Fades of whole groups, in milliseconds. They run on while the game's time stands, as in a paused race.</summary>
public static class CanvasGroupExtensions
{
    public static ValueTween<float> CreateFadeTween(this CanvasGroup group, float start, float endValue, float seconds) =>
        group.FadeTo(endValue, seconds).From(start);

    public static Tween Fade(this CanvasGroup group, float start, float end, float durationMs, Ease ease, Action? onComplete = null) =>
        group.CreateFadeTween(start, end, durationMs / 1000).With(ease).InRealTime().OnEnd(onComplete);

    public static void FadeIn(this CanvasGroup group, float durationMs, Ease ease, Action? onComplete = null) =>
        group.Fade(0, 1, durationMs, ease, onComplete);

    public static void FadeOut(this CanvasGroup group, float durationMs, Ease ease, Action? onComplete = null) =>
        group.Fade(1, 0, durationMs, ease, onComplete);

    /// <summary>Nothing in the game uses it today.</summary>
    public static Tween FadeInFromCurrent(this CanvasGroup group, float durationMs, Ease ease, Action? onComplete = null) =>
        group.Fade(group.Alpha, 1, durationMs, ease, onComplete);

    /// <summary>Nothing in the game uses it today.</summary>
    public static Tween FadeOutFromCurrent(this CanvasGroup group, float durationMs, Ease ease, Action? onComplete = null) =>
        group.Fade(group.Alpha, 0, durationMs, ease, onComplete);

    /// <summary>Nothing in the game uses it today.</summary>
    public static void FadeFromCurrent(
        this CanvasGroup group, float targetValue, float durationMs, Ease ease, Action? onComplete = null) =>
        group.Fade(group.Alpha, targetValue, durationMs, ease, onComplete);

    /// <summary>Cancelling ends the wait; the fade runs on.</summary>
    public static Task FadeAsync(
        this CanvasGroup group, float start, float end, float durationMs, Ease ease, CancellationToken cancellationToken = default) =>
        group.Fade(start, end, durationMs, ease).Wait(cancellationToken);

    public static Task FadeInAsync(this CanvasGroup group, float durationMs, Ease ease, CancellationToken cancellationToken = default) =>
        group.FadeAsync(0, 1, durationMs, ease, cancellationToken);

    public static Task FadeOutAsync(this CanvasGroup group, float durationMs, Ease ease, CancellationToken cancellationToken = default) =>
        group.FadeAsync(1, 0, durationMs, ease, cancellationToken);
}
