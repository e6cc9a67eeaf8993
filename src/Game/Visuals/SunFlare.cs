using System.Numerics;
using Velmora.Engine.Rendering;
using Curve = Velmora.Maths.Curve;

namespace Drayline.Visuals;

/// <summary>The sun in the picture, with a chain of ghosts through its middle. Trucks hide it by their boxes, scenery by its baked shade.</summary>
public sealed class SunFlare : DraylineLensFlare
{
    // Metres: half the picture's height is about 45 there.
    const float Distance = 100;

    // Metres from the middle of the road up to which its light is known.
    const float RoadEdge = 5.4f;

    // The sun is seldom in the middle of a picture.
    static readonly Curve early = new([new(0, 0), new(0.2f, 0.8f), new(1, 1)]), whole = Curve.Constant(0, 1, 1);

    static readonly LensFlareElement[] elements =
    [
        Element(FlareSprite.Star, new(1, 0.82f, 0.55f, 0.6f), 46, 0),
        Element(FlareSprite.Hexagon, new(1, 0.6f, 0.25f, 0.14f), 6, -18),
        Element(FlareSprite.Hexagon, new(0.45f, 1, 0.6f, 0.1f), 3.5f, -32),
        Element(FlareSprite.Hexagon, new(0.4f, 0.6f, 1, 0.12f), 10, -64) with { IsDetail = true },
        Element(FlareSprite.Ring, new(1, 0.55f, 0.4f, 0.1f), 24, -88) with { IsDetail = true },
    ];

    public SunFlare()
    {
        (FlareElements, UseScreenPosition, FadeSpeed, CheckBlockedPhysicsObjectsTime) = (elements, true, 0.25f, 0.05f);
        BlockLayerMask = LayerMasks.VehicleMask;
    }

    static LensFlareElement Element(FlareSprite sprite, Velmora.Engine.Maths.Colour colour, float size, float offset) =>
        new(sprite, colour, new(size)) { Offset = offset, Rotate = true, AlphaAngleAnimationCurve = early, ScaleAngleAnimationCurve = whole };

    protected override Vector3 SourceFor(CameraView view) => view.Eye + view.Lighting.SunDirection * Distance;

    protected override bool IsBlocked(Vector3 source, CameraView view)
    {
        // The ray that passes the eye goes on to the road, and is in the shade there if anything stood in its way.
        var toSun = view.Lighting.SunDirection;
        var toEdge = MathF.Max(0, view.Eye.Z * MathF.Sign(toSun.Z) + RoadEdge) / MathF.Max(MathF.Abs(toSun.Z), 0.01f);
        var ground = view.Eye - toSun * MathF.Min(view.Eye.Y / MathF.Max(toSun.Y, 0.01f), toEdge);
        return view.Lighting.SunAt(ground) < 0.5f || base.IsBlocked(source, view);
    }
}
