using System.Numerics;
using Velmora.Engine.Rendering;
using Curve = Velmora.Maths.Curve;

namespace Drayline.Visuals;

/// <summary>The sun in the picture, with a chain of ghosts through its middle. Trucks hide it by their boxes, scenery by its walls.</summary>
public sealed class SunFlare : DraylineLensFlare
{
    // Metres: half the picture's height is about 45 there.
    const float Distance = 100;

    // The sun is seldom in the middle of a picture.
    static readonly Curve _early = new([new(0, 0), new(0.12f, 0.85f), new(1, 1)]), _whole = Curve.Constant(0, 1, 1);

    static readonly LensFlareElement[] _elements =
    [
        Element(FlareSprite.Star, new(1, 0.7f, 0.35f, 0.55f), 95, 0) with { IsDetail = true },
        Element(FlareSprite.Star, new(1, 0.85f, 0.6f, 0.5f), 26, 0),
        Element(FlareSprite.Hexagon, new(1, 0.6f, 0.25f, 0.26f), 7, -26),
        Element(FlareSprite.Hexagon, new(0.45f, 1, 0.6f, 0.18f), 4, -44),
        Element(FlareSprite.Hexagon, new(0.4f, 0.6f, 1, 0.16f), 10, -84) with { IsDetail = true },
        Element(FlareSprite.Ring, new(1, 0.55f, 0.4f, 0.1f), 24, -116) with { IsDetail = true },
    ];

    public SunFlare()
    {
        (FlareElements, UseScreenPosition, FadeSpeed, CheckBlockedPhysicsObjectsTime) = (_elements, true, 0.2f, 0.08f);
        // Behind the player's truck the camera has the low sun just beside its picture.
        (BlockLayerMask, ScreenMargin) = (LayerMasks.VehicleMask, 0.4f);
    }

    static LensFlareElement Element(FlareSprite sprite, Velmora.Engine.Maths.Colour colour, float size, float offset) =>
        new(sprite, colour, new(size)) { Offset = offset, Rotate = true, AlphaAngleAnimationCurve = _early, ScaleAngleAnimationCurve = _whole };

    protected override Vector3 SourceFor(CameraView view) => view.Eye + view.Lighting.SunDirection * Distance;

    // The baked shade on the road cannot tell: a low sun's shadows come from the next cell, which is another one in each race.
    protected override bool IsBlocked(Vector3 source, CameraView view) =>
        base.IsBlocked(source, view) || Scenery.Current?.Hides(view, view.Lighting.SunDirection) == true;
}
