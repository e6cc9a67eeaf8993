using System.Numerics;
using Velmora.Engine.Maths;
using Velmora.Engine.UI;

namespace Drayline.UI.Windows;

/// <summary>The hand that taps on what shall be pressed.</summary>
public sealed class TutorialHandController : Component
{
    // Units of the canvas.
    const float Reach = 16, Inset = 50, Width = 220, Length = 230;

    /// <param name="target">None hides the hand.</param>
    /// <returns>What it covers.</returns>
    public Rect PointAt(Rect? target)
    {
        Object.ActiveSelf = target is not null;
        if (target is not { } rect)
            return default;

        // At the upper edge of the screen it comes from below.
        var screen = ((RectTransform)Transform.Parent!).Rect;
        var isBelow = rect.MaxY + Length > screen.MaxY;

        // It touches the edge near the right end, so that the word in the middle stays free.
        var tip = new Vector2(
            MathF.Max(rect.Centre.X, MathF.Min(rect.MaxX - Inset, screen.MaxX - Width / 2)), isBelow ? rect.MinY + Reach : rect.MaxY - Reach);
        Transform.LocalPosition = new(tip, 0);
        Transform.LocalScale = new(1, isBelow ? -1 : 1, 1);
        return new(tip.X - Width / 2, isBelow ? tip.Y - Length : tip.Y, Width, Length);
    }
}
