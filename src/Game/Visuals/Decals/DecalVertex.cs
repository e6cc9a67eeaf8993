using System.Numerics;

namespace Drayline.Visuals;

/// <summary>A corner of a triangle that is drawn into a truck's decal picture.</summary>
/// <param name="Place">In the paint layout.</param>
/// <param name="TexCoord">In the decal, from its upper left corner.</param>
/// <param name="Facing">1 where the surface faces the projector squarely, 0 where it is seen edge on.</param>
public readonly record struct DecalVertex(Vector2 Place, Vector2 TexCoord = default, float Facing = 1)
{
    public static DecalVertex Lerp(in DecalVertex from, in DecalVertex to, float t) =>
        new(Vector2.Lerp(from.Place, to.Place, t), Vector2.Lerp(from.TexCoord, to.TexCoord, t), float.Lerp(from.Facing, to.Facing, t));
}
