using System.Numerics;
using Velmora.Engine.Maths;
using Curve = Velmora.Maths.Curve;

namespace Velmora.Engine.Rendering;

/// <summary>The pictures on the sheet of flares, row by row.</summary>
public enum FlareSprite
{
    Star,
    Streak,
    Ring,
    Hexagon,
}

/// <summary>One picture of a lens flare.</summary>
/// <param name="Scale">Width and height in metres, at the distance of the source.</param>
public sealed record LensFlareElement(FlareSprite Sprite, Colour Color, Vector2 Scale)
{
    /// <summary>Metres by which it has left the source at the widest angle; below 0 it moves to the middle of the picture.</summary>
    public float Offset { get; init; }

    /// <summary>It turns with the direction in which it has left.</summary>
    public bool Rotate { get; init; }

    /// <summary>Left out where the processor draws.</summary>
    public bool IsDetail { get; init; }

    /// <summary>From 0 at the widest angle to 1 straight on.</summary>
    public Curve AlphaAngleAnimationCurve { get; init; } = Curve.Linear(0, 0, 1, 1);

    public Curve ScaleAngleAnimationCurve { get; init; } = Curve.Linear(0, 0, 1, 1);
}
