using System.Numerics;
using Velmora.Engine.Maths;

namespace Drayline.UI.Windows;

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
