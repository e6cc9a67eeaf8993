using System.Numerics;
using Velmora.Engine.Maths;
using Velmora.Engine.UI;

namespace Drayline.UI;

/// <summary>Where one rectangle appears in another, even when one is on the screen and the other stands in the scene.</summary>
public static class RectTransformUtils
{
    /// <summary>Nothing in the game uses it today.</summary>
    public static Vector2 GetLocalPositionInRectangle(RectTransform rectangle, RectTransform transform) =>
        _GetLocalPointInRectangle(rectangle, transform, Vector2.Zero);

    /// <summary>Nothing in the game uses it today.</summary>
    public static Rect GetLocalRectInRectangle(RectTransform rectangle, RectTransform transform) => Rect.FromCorners(
        _GetLocalPointInRectangle(rectangle, transform, transform.Rect.Min),
        _GetLocalPointInRectangle(rectangle, transform, transform.Rect.Max));

    /// <summary>The pixel at which a point of a canvas is seen; none without a camera.</summary>
    public static Vector2? ToScreen(Canvas? canvas, Vector3 world)
    {
        if (canvas is not { Space: CanvasSpace.World })
            return world.AsVector2();
        var screen = Platform.Ui.ScreenSize;
        return Platform.Graphics.MainCamera?.ToViewport(world, screen.X / screen.Y).AsVector2() * screen;
    }

    /// <returns>Zero when the point does not appear in the rectangle's plane.</returns>
    static Vector2 _GetLocalPointInRectangle(RectTransform rectangle, RectTransform transform, Vector2 point)
    {
        var (from, to) = (transform.Canvas?.Root, rectangle.Canvas?.Root);
        Vector3? world = transform.ToWorld(new(point, 0));
        if (from != to && to != null)
        {
            world = ToScreen(from, world.Value) is { } seen ? Platform.Ui.ToWorld(to, seen) : null;
        }
        return world is { } met ? rectangle.ToLocal(met).AsVector2() : Vector2.Zero;
    }
}
