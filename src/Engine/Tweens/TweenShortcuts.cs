/*
 * Builds tweens that move, scale, fade, scroll or count, each from a getter, a setter and an end
 * value. All of them end in Make, which binds the tween to its target; single numbers pass through
 * Float on the way. Count also gives a start, so its setter runs at once and its getter only fills
 * the place. The others read their getter when the tween takes its start.
 */
using System.Numerics;
using Velmora.Engine.Scenes;
using Velmora.Engine.UI;

namespace Velmora.Engine.Tweens;

/// <summary>The usual ways to move things: <c>panel.SlideTo(new(0, 40), 0.25f).With(Ease.OutCubic)</c>.</summary>
public static class TweenShortcuts
{
    /// <summary>
    /// The group clamps its alpha to 0 to 1, so a target or a curve beyond that range stops at the
    /// edge.
    /// </summary>
    public static ValueTween<float> FadeTo(this CanvasGroup group, float alpha, float seconds) =>
        Float(group, () => group.Alpha, value => group.Alpha = value, alpha, seconds);

    public static ValueTween<float> FadeTo(this Graphic graphic, float alpha, float seconds) =>
        Float(graphic, () => graphic.Alpha, value => graphic.Alpha = value, alpha, seconds);

    public static ValueTween<Vector2> SlideTo(this RectTransform rect, Vector2 anchoredPosition, float seconds) =>
        Make(rect, () => rect.AnchoredPosition, value => rect.AnchoredPosition = value, anchoredPosition, seconds, Between);

    public static ValueTween<Vector3> ScaleTo(this Transform transform, Vector3 scale, float seconds) =>
        Make(transform, () => transform.LocalScale, value => transform.LocalScale = value, scale, seconds, Between);

    /// <summary>
    /// One number for all three axes, depth included.
    /// </summary>
    public static ValueTween<Vector3> ScaleTo(this Transform transform, float scale, float seconds) =>
        transform.ScaleTo(new Vector3(scale), seconds);

    /// <summary>Within the parent.</summary>
    public static ValueTween<Vector3> MoveTo(this Transform transform, Vector3 localPosition, float seconds) =>
        Make(transform, () => transform.LocalPosition, value => transform.LocalPosition = value, localPosition, seconds, Between);

    /// <summary>Within the parent, on a smooth line through the points; it takes as long from each to the next.</summary>
    public static ValueTween<float> MoveAlong(this Transform transform, IReadOnlyList<Vector3> localPoints, float seconds)
    {
        // The first and last places stand twice because each piece of the line needs a neighbour
        // on both sides. The position is read now, not when the tween begins, and an empty list
        // throws here.
        Vector3[] points = [transform.LocalPosition, transform.LocalPosition, .. localPoints, localPoints[^1]];
        return transform.Count(0, localPoints.Count, seconds, way =>
        {
            // With three points the array holds six and way runs from 0 to 3. At 3 the clamp keeps
            // part at 2, so t is 1 and the move ends on points[4], the last one given.
            var part = Math.Clamp((int)way, 0, points.Length - 4);
            var (t, a, b, c, d) = (way - part, points[part], points[part + 1], points[part + 2], points[part + 3]);
            // A cubic that gives b at t = 0 and c at t = 1. Its slope at b is half of c - a, so
            // neighbouring pieces meet without a kink.
            transform.LocalPosition = b + t / 2 * (c - a + t * (2 * a - 5 * b + 4 * c - d + t * (3 * (b - c) + d - a)));
        });
    }

    /// <summary>To a place between 0 and 1 on each axis that scrolls.</summary>
    public static ValueTween<Vector2> ScrollTo(this ScrollRect scroll, Vector2 normalizedPosition, float seconds) =>
        Make(scroll, () => scroll.NormalizedPosition, value =>
        {
            // An axis that does not scroll is left untouched, whatever the target says for it.
            if (scroll.Horizontal)
                scroll.HorizontalNormalizedPosition = value.X;
            if (scroll.Vertical)
                scroll.VerticalNormalizedPosition = value.Y;
        }, normalizedPosition, seconds, Between);

    /// <summary>Lets the letters of a text appear one after the other.</summary>
    public static ValueTween<float> Type(this TextGraphic text, float seconds) =>
        text.Count(0, 1, seconds, share => text.VisibleLetters = share < 1 ? (int)(share * text.LetterCount) : int.MaxValue);

    /// <summary>A number on its way, such as money that counts up.</summary>
    /// <param name="target">The tween ends when this is destroyed.</param>
    public static ValueTween<float> Count(this object target, float from, float to, float seconds, Action<float> show) =>
        Float(target, () => from, show, to, seconds).From(from);

    static ValueTween<float> Float(object target, Func<float> get, Action<float> set, float to, float seconds) =>
        Make(target, get, set, to, seconds, static (a, b, t) => a + (b - a) * t);

    /// <summary>
    /// The part is not clamped: a curve that goes above 1 carries the value past its end.
    /// </summary>
    static Vector2 Between(Vector2 a, Vector2 b, float t) => a + (b - a) * t;
    static Vector3 Between(Vector3 a, Vector3 b, float t) => a + (b - a) * t;

    static ValueTween<T> Make<T>(object target, Func<T> get, Action<T> set, T to, float seconds, Func<T, T, float, T> between)
    {
        var tween = new ValueTween<T>(get, set, to, seconds, between);
        tween.Of(target);
        return tween;
    }
}
