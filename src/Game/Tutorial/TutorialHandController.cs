using System.Numerics;
using Velmora.Engine.Maths;
using Velmora.Engine.UI;

namespace Drayline.UI.Windows;

/// <summary>The hand that taps on what shall be pressed.</summary>
public sealed class TutorialHandController : Component
{
    // Units of the canvas.
    const float Drop = 20, Width = 220, Length = 230;

    /// <param name="target">None hides the hand.</param>
    /// <returns>What it covers.</returns>
    public Rect PointAt(Rect? target)
    {
        Object.ActiveSelf = target is not null;
        if (target is not { } rect)
            return default;
        var tip = rect.Centre - new Vector2(0, Drop);
        Transform.LocalPosition = new(tip, 0);

        // At the upper edge of the screen it comes from below.
        var isBelow = tip.Y + Length > ((RectTransform)Transform.Parent!).Rect.MaxY;
        Transform.LocalScale = new(1, isBelow ? -1 : 1, 1);
        return new(tip.X - Width / 2, isBelow ? tip.Y - Length : tip.Y, Width, Length);
    }
}
