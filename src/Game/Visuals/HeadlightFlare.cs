using Velmora.Engine.Rendering;
using Curve = Velmora.Maths.Curve;

namespace Drayline.Visuals;

/// <summary>A headlight that looks into the camera at night: a level streak, a small star, and a ghost that slides along the streak.</summary>
public sealed class HeadlightFlare : DraylineLensFlare
{
    static readonly Curve _late = new([new(0, 0), new(0.45f, 0.18f), new(1, 1)]);

    static readonly LensFlareElement[] _elements =
    [
        new(FlareSprite.Streak, new(0.55f, 0.72f, 1, 0.85f), new(5.2f, 0.3f)),
        new(FlareSprite.Star, new(1, 0.92f, 0.78f, 0.35f), new(1.9f, 1.9f)) { AlphaAngleAnimationCurve = _late, IsDetail = true },
        new(FlareSprite.Hexagon, new(0.3f, 0.6f, 1, 0.16f), new(0.45f, 0.45f)) { Offset = 2.6f, Rotate = true, IsDetail = true },
    ];

    public HeadlightFlare()
    {
        (FlareElements, FadeSpeed, CheckBlockedPhysicsObjectsTime) = (_elements, 0.15f, 0.05f);
        (XAngleRange, YAngleRange, BlockLayerMask) = ((-50, 50), (-35, 35), LayerMasks.VehicleMask);
    }
}
