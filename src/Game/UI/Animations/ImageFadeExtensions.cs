/*
 * The short forms all lead to one method that converts the time and builds the tween; the async
 * ones wait on that tween.
 */
using Velmora.Engine.Tweens;
using Velmora.Engine.UI;

namespace Velmora.Utils.Extensions;

/// <summary>Fades of single pictures, in milliseconds. They follow the game's time.</summary>
public static class ImageFadeExtensions
{
    public static Tween Fade(this Graphic image, float start, float end, float durationMs, Ease ease, Action? onComplete = null) =>
        image.FadeTo(end, durationMs / 1000).From(start).With(ease).OnEnd(onComplete);

    /// <summary>
    /// Starts from 0 whatever the alpha is now, so a half visible picture jumps to unseen first.
    /// </summary>
    public static void FadeIn(this Graphic image, float durationMs, Ease ease, Action? onComplete = null) =>
        image.Fade(0, 1, durationMs, ease, onComplete);

    public static void FadeOut(this Graphic image, float durationMs, Ease ease, Action? onComplete = null) =>
        image.Fade(1, 0, durationMs, ease, onComplete);

    /// <summary>
    /// Takes no cancellation token, and while the game's time stands the fade stands too, and the
    /// wait with it.
    /// </summary>
    public static Task FadeAsync(this Graphic image, float start, float end, float durationMs, Ease ease) =>
        image.Fade(start, end, durationMs, ease).Wait();

    public static Task FadeInAsync(this Graphic image, float durationMs, Ease ease) => image.FadeAsync(0, 1, durationMs, ease);
    public static Task FadeOutAsync(this Graphic image, float durationMs, Ease ease) => image.FadeAsync(1, 0, durationMs, ease);
}
