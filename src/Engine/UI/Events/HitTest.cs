/*
 * Searches the canvases from the end of the list to its start and stops at the first hit. At
 * leaves a canvas to its own enabled ICanvasHitTest, or else to On, which finds the point in the
 * canvas' plane and sends Visit down the tree. Visit goes against the order of drawing, so what
 * lies on top answers first. Nothing is kept between calls.
 */
using System.Numerics;
using Velmora.Engine.Scenes;

namespace Velmora.Engine.UI;

/// <summary>Finds what lies below a point of the window: the last drawn graphic that catches the pointer.</summary>
public static class HitTest
{
    /// <summary>Asks all canvases, the highest first.</summary>
    public static SceneObject? At(Vector2 screenPoint)
    {
        var canvases = Platform.Ui.Canvases;
        for (var i = canvases.Count - 1; i >= 0; i--)
        {
            var canvas = canvases[i];
            if (canvas.Owner != canvas || !canvas.IsShown)
                continue;
            var hit = canvas.Get<ICanvasHitTest>() is Component { Enabled: true } own
                ? ((ICanvasHitTest)own).HitTest(canvas, screenPoint)
                : On(canvas, screenPoint);
            if (hit != null)
                return hit;
        }
        return null;
    }

    /// <summary>The usual test of one canvas.</summary>
    public static SceneObject? On(Canvas canvas, Vector2 screenPoint)
    {
        if (Platform.Ui.ToWorld(canvas, screenPoint) is not { } point)
            return null;
        var catches = CanvasGroup.Allows(canvas.Transform, static group => group.BlocksPointer);
        return Visit(canvas.Transform, canvas, screenPoint, point, catches);
    }

    static SceneObject? Visit(Transform at, Canvas canvas, Vector2 screenPoint, Vector3 point, bool catches)
    {
        var target = at.Object;
        if (!target.IsActive)
            return null;
        Graphic? graphic = null;
        var components = target.Components;
        for (var i = 0; i < components.Count; i++)
        {
            var component = components[i];
            // Comes before the check of Enabled, because a nested canvas that is switched off must
            // still take its whole branch out of the search.
            if (component is Canvas other && other != canvas && (!other.Enabled || other.OverrideSorting))
                return null;
            if (!component.Enabled)
                continue;
            if (component is Graphic found)
                graphic = found;
            // Even when this turns false the children are visited, since a group further down that
            // blocks the pointer and ignores its parent groups turns it on again.
            if (component is CanvasGroup group)
                catches = group.BlocksPointer && (catches || group.IgnoresParentGroups);
            if (component is RectMask && !((RectTransform)at).Contains(point) || component is IHitFilter filter && !filter.IsHit(screenPoint))
                return null;
        }
        // Children lie over their parent and later siblings over earlier ones, so both are asked
        // first.
        for (var i = at.Children.Count - 1; i >= 0; i--)
            if (Visit(at.Children[i], canvas, screenPoint, point, catches) is { } hit)
                return hit;
        if (!catches || graphic is not { CatchesPointer: true })
            return null;
        // What was turned out of the plane of its canvas is met where it stands.
        if (canvas.Space == CanvasSpace.World && Platform.Ui.ToWorld(at, screenPoint) is { } met)
            point = met;
        var local = at.ToLocal(point);
        // A miss gives null, so the caller goes on to the sibling before, then to the parent, and
        // at last to a lower canvas.
        return graphic.Covers(new(local.X, local.Y)) ? target : null;
    }
}
