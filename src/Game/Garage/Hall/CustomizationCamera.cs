using System.Numerics;
using Drayline.Config;
using Drayline.Visuals;

namespace Drayline.Core;

/// <summary>Looks closely at one part of a truck, from the side on which the picture already is.</summary>
public sealed class CustomizationCamera(GarageCameraManager cameraBrain) : AbstractCameraController
{
    /// <summary>Metres from the truck's centre plane, within which a flight would graze it.</summary>
    const float Berth = 2.7f;

    /// <summary>Metres before the part that belong to the truck. What is nearer to the eye, such as the crane's hook, is left out.</summary>
    const float Foreground = 2.5f;

    GarageCarView? _carView;
    CarVisuals.CustomizationPivot? _pivot;
    float _side = 1;

    public override float BlendTime => 0.6f;
    public override bool ScalesWithMenus => true;
    public override int HiddenLayers => 1 << LayerMasks.VehicleLayer;

    public bool IsCameraOnAWayToPart => IsActive && cameraBrain.IsGliding;

    public override void Activate()
    {
        base.Activate();
        CameraFocusWeight = 1;
    }

    public void SetTarget(GarageCarView? carView) => (_carView, _pivot) = (carView, null);

    /// <summary>False when the truck has no place from which to look at the part.</summary>
    public bool LookAt(CustomizablePart part) => _carView?.CarVisuals is CarVisuals visuals && visuals.SetupCustomizationCamera(part, this);

    public void Follow(CarVisuals.CustomizationPivot pivot)
    {
        _pivot = pivot;
        if (_carView.Alive())
            _side = _carView.Transform.ToLocal(cameraBrain.Shown.Position).X < 0 ? -1 : 1;
    }

    public override void Refresh(float deltaTime)
    {
        if (_pivot is not { } pivot || !_carView.Alive() || pivot.Follow.Object.IsDestroyed)
            return;
        var truck = _carView.Transform;
        Vector3 OnSide(Transform place) => truck.ToWorld(truck.ToLocal(place.Position) * new Vector3(_side, 1, 1));
        Pose = new(OnSide(pivot.Follow), OnSide(pivot.LookAt), pivot.FOV)
        {
            Near = Vector3.Distance(pivot.Follow.Position, pivot.LookAt.Position) - Foreground,
        };
    }

    /// <summary>From behind, the straight way would lead through the cab.</summary>
    public override CameraPose Glide(in CameraPose from, float progress)
    {
        var pose = base.Glide(from, progress);
        if (!_carView.Alive())
            return pose;
        var eye = _carView.Transform.ToLocal(pose.Position);
        var swing = MathF.Min(1, 2 * MathF.Sin(progress * MathF.PI));
        eye.X += _side * MathF.Max(0, Berth - eye.X * _side) * swing;
        return pose with { Position = _carView.Transform.ToWorld(eye) };
    }
}
