/*
 * Builds a disc or ring from bands of quads around the centre of its rectangle, without a texture.
 * BuildMesh lays a solid band first and then narrow bands that fade to clear, which smooth the
 * edges. The radius is half the shorter side, for drawing as for Covers.
 */
using System.Numerics;

namespace Velmora.Engine.UI;

/// <summary>A round area, or a ring, as large as its rectangle.</summary>
public sealed class Disc : Shape
{
    const int Segments = 48;

    /// <summary>Units over which an edge fades out.</summary>
    const float Softness = 1.6f;

    float thickness;

    /// <summary>Of the ring; 0 fills it.</summary>
    public float Thickness { get => thickness; set => Set(ref thickness, value); }

    public override ITexture? Texture => null;
    public override UiShading Shading => UiShading.Plain;

    float Radius => MathF.Min(RectTransform.Rect.Width, RectTransform.Rect.Height) / 2;

    /// <summary>
    /// The hole of a ring counts as covered too.
    /// </summary>
    public override bool Covers(Vector2 localPoint) => Vector2.Distance(localPoint, RectTransform.Rect.Centre) <= Radius;

    protected override void BuildMesh(UiMesh mesh)
    {
        // Clear is still white, so only the opacity changes across a fading band.
        const uint solid = 0xffffffff, clear = 0x00ffffff;
        // Each fade straddles its nominal edge: radius 20 and thickness 5 give a solid band from
        // 15.8 to 19.2, fading out at 14.2 and 20.8. When filled, the inner radius is 0 and the
        // quads shrink to triangles at the centre.
        var (outer, inner) = (Radius - Softness / 2, thickness > 0 ? Radius - thickness + Softness / 2 : 0);
        AddBand(mesh, inner, solid, outer, solid);
        AddBand(mesh, outer, solid, outer + Softness, clear);
        if (inner > 0)
            AddBand(mesh, inner - Softness, clear, inner, solid);
    }

    void AddBand(UiMesh mesh, float inner, uint innerColour, float outer, uint outerColour)
    {
        var centre = RectTransform.Rect.Centre;
        for (var i = 0; i < Segments; i++)
        {
            // Neighbouring quads share a direction, so the bands have no gaps.
            Vector2 from = Direction(i), to = Direction(i + 1);
            var quad = mesh.AddQuad();
            quad[0] = new() { Position = centre + from * inner, Colour = innerColour };
            quad[1] = new() { Position = centre + to * inner, Colour = innerColour };
            quad[2] = new() { Position = centre + to * outer, Colour = outerColour };
            quad[3] = new() { Position = centre + from * outer, Colour = outerColour };
        }
    }

    static Vector2 Direction(int segment) => new(MathF.Cos(segment * MathF.Tau / Segments), MathF.Sin(segment * MathF.Tau / Segments));
}
