using System.Numerics;
using Velmora.Engine.Maths;
using Velmora.Engine.UI;

namespace Drayline.UI.Windows;

// Both measure in the rectangle of the hint's window.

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

/// <summary>The arrow at what shall be looked at.</summary>
public sealed class TutorialArrowController : Component
{
    /// <summary>Units of the canvas.</summary>
    const float Length = 130;

    /// <summary>Stands at a place of the target and points to its middle, along the nearest axis.</summary>
    /// <param name="target">None hides the arrow.</param>
    /// <param name="localOffset">The place, in parts of the target.</param>
    /// <returns>What it covers.</returns>
    public Rect PointAt(Rect? target, Vector2 localOffset)
    {
        Object.ActiveSelf = target is not null;
        if (target is not { } rect)
            return default;
        var head = rect.Min + rect.Size * localOffset;
        var way = rect.Centre - head;
        var angle = MathF.Round(MathF.Atan2(way.Y, way.X) / (MathF.PI / 2)) * MathF.PI / 2;
        Transform.LocalPosition = new(head, 0);
        Transform.LocalEuler = new(0, 0, float.RadiansToDegrees(angle));
        var middle = head - new Vector2(MathF.Cos(angle), MathF.Sin(angle)) * Length / 2;
        return new Rect(middle.X, middle.Y, 0, 0).Grow(Length / 2);
    }
}
