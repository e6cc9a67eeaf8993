using System.Numerics;
using Velmora.Engine.Maths;

namespace Velmora.Engine.UI;

/// <summary>A part of a texture, in pixels from its upper left corner.</summary>
/// <param name="Area">The part, glow and shadow included.</param>
/// <param name="Border">Distance of the four lines that cut it into nine, from the edges of the area. Nothing: it has one part.</param>
/// <param name="Outside">Glow and shadow that reach over the edges of the rectangle it is drawn in.</param>
/// <param name="PixelsPerUnit">Of the design; pictures for large screens have more than one.</param>
public sealed record Sprite(ITexture Texture, Rect Area, Edges Border = default, Edges Outside = default, float PixelsPerUnit = 1)
{
    public string Name { get; init; } = "";

    /// <summary>Natural size of the body in units.</summary>
    public Vector2 Size => new Vector2(Area.Width - Outside.Sum(0), Area.Height - Outside.Sum(1)) / PixelsPerUnit;

    /// <summary>What is not clear of it, in shares of the area from its upper left. None: all.</summary>
    internal Rect[]? Parts => (Texture as Picture)?.Coverage?.PartsOf(Area);

    public bool IsSliced => Border != default;

    public Vector2 UvMin => Area.Min / new Vector2(Texture.Width, Texture.Height);
    public Vector2 UvMax => Area.Max / new Vector2(Texture.Width, Texture.Height);

    public static Sprite Whole(ITexture texture, float pixelsPerUnit = 1) =>
        new(texture, new(0, 0, texture.Width, texture.Height), PixelsPerUnit: pixelsPerUnit);

    public override string ToString() => Name;
}
