using System.Numerics;
using Drayline.Customization;
using Drayline.Visuals;

namespace Drayline.Core;

/// <summary>
/// Looks at a decal as its projector does. A dragged decal is aimed along the line of sight, so the lens is long: that keeps a stripe
/// level. The eye then stands outside the hall, and all that lies before the truck is left out of the picture.
/// </summary>
public sealed class DecalLayerCustomizationCamera : AbstractCameraController
{
    // Metres from the decal, and by how much the zoom comes closer.
    const float Radius = 19, ZoomDeltaRadius = 11;
    const float FieldOfView = 16;

    /// <summary>Degrees. Straight from above, the least drag would spin the picture round.</summary>
    const float Steepest = 72;

    /// <summary>Metres: the eye stays above the floor, and sees so much of it before the decal.</summary>
    const float LowestEye = 0.5f, Foreground = 2.1f;

    /// <summary>Share of the way that is left after a second.</summary>
    const float Lag = 0.0005f;

    GarageCarView? _carView;
    Vector3 _target, _direction = -Vector3.UnitX, _wantedTarget, _wantedDirection = -Vector3.UnitX;
    float _radius = Radius, _radiusProposal = Radius;

    public override bool ScalesWithMenus => true;
    public override int HiddenLayers => 1 << LayerMasks.VehicleLayer;

    public void SetTarget(GarageCarView? carView) => _carView = carView;

    /// <param name="zoom">0 is farthest, 1 nearest.</param>
    public void SetZoom(float zoom) => _radiusProposal = Radius - ZoomDeltaRadius * zoom;

    /// <returns>Whether the decal aims at the truck.</returns>
    public bool LookAt(DecalData decal, bool immediate)
    {
        if (!_carView.Alive() || !DecalPose.IsSound(decal.Transform))
            return false;
        var pose = DecalPose.Of(decal.Transform);
        var spot = _carView.FindSpot(pose.Axis);
        // Beside the truck, it keeps the truck in sight.
        _wantedTarget = spot ?? _carView.LocalBounds.Centre;
        var (sin, cos) = MathF.SinCos(float.DegreesToRadians(MathF.Min(pose.Elevation, Steepest)));
        var heading = MathF.Atan2(pose.Forward.X, pose.Forward.Z);
        _wantedDirection = new(MathF.Sin(heading) * cos, -sin, MathF.Cos(heading) * cos);
        if (immediate)
            (_target, _direction) = (_wantedTarget, _wantedDirection);
        return spot != null;
    }

    /// <summary>Stays where it is, so that the truck does not slide away under the pointer.</summary>
    public void Hold() => (_wantedTarget, _wantedDirection) = (_target, _direction);

    public override void Activate()
    {
        base.Activate();
        _radius = _radiusProposal;
    }

    public override void Refresh(float deltaTime)
    {
        if (!_carView.Alive())
            return;
        var step = 1 - MathF.Pow(Lag, deltaTime);
        _radius = float.Lerp(_radius, _radiusProposal, step);
        _target = Vector3.Lerp(_target, _wantedTarget, step);
        _direction = Vector3.Lerp(_direction, _wantedDirection, step);

        var eye = _target - _direction * _radius;
        eye.Y = MathF.Max(eye.Y, LowestEye);
        var truck = _carView.Transform;
        Pose = new(truck.ToWorld(eye), truck.ToWorld(_target), FieldOfView)
        {
            Near = FreeDistance(eye, _carView),
            // Below the floor that is shown lies only darkness.
            KeepsLowerEdge = Levelness(_target - eye),
        };
    }

    /// <summary>1 for a level sight, 0 for a steep one.</summary>
    static float Levelness(Vector3 sight) => Math.Clamp(1 + Vector3.Normalize(sight).Y * 3, 0, 1);

    /// <summary>Up to the truck's nearest point. From above the lamps hang close over it, and no floor lies before it.</summary>
    float FreeDistance(Vector3 eye, GarageCarView truck)
    {
        const float margin = 0.1f;
        var sight = Vector3.Normalize(_target - eye);
        var free = Vector3.Distance(eye, _target) - Foreground * Levelness(sight);
        foreach (var point in truck.Hull)
            free = MathF.Min(free, Vector3.Dot(point - eye, sight) - margin);
        return free;
    }
}
