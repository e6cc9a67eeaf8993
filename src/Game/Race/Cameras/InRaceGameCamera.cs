using System.Numerics;
using Drayline.Physics;
using Velmora.Maths;

namespace Drayline.Core;

/// <summary>
/// Drives beside the player's truck and keeps the opponent in the picture: it looks back at one who follows and ahead at one
/// who leads. A shift makes it fall back a little, nitrous widens its view.
/// </summary>
public sealed class InRaceGameCamera : AbstractCameraController
{
    // Seconds after a shift in which the camera falls back.
    const float GearChangeTime = 0.4f;

    // Metres that it may fall back, and the part of them in a step.
    const float LongestFallBack = 7;
    const float FallBackStep = 0.007f;

    // Degrees.
    const float NitrousZoom = 6;

    // Metres that the opponent is ahead when the camera cuts to the view from behind, and back again.
    const float LostLead = 8;
    const float RegainedLead = 4;

    // Seconds in which it follows a change of the lead.
    const float LeadTime = 0.5f;

    // Seen from the nose of the player's truck: x along the track, z towards the opponent. The barrier stands 4.5 m beside it.
    static readonly CameraPose follower = new(new(5.8f, 1.4f, 0.4f), new(-6, 2, 1.5f));
    static readonly CameraPose level = new(new(6.4f, 1.7f, -1.4f), new(-4, 2, 1.5f));
    static readonly CameraPose leader = new(new(-15, 3.6f, -2.6f), new(12, 1.8f, 1.6f));

    readonly RaceCarView _local;
    readonly RaceCarView _other;
    float _lead;
    float _leadSpeed;
    bool _isBehind;
    float _gearChangeTimeLeft;
    float _fallBack;
    float _zoom;
    float _zoomSpeed;
    float _nitrousTimeLeft = -1;

    public InRaceGameCamera(RaceCarView local, RaceCarView other)
    {
        _local = local;
        _other = other;
        local.CarPhysics.GearChangeLogic.FireGearChangeUpEvent += _ => _gearChangeTimeLeft = GearChangeTime;
        local.CarPhysics.GearChangeLogic.FireGearChangeDownEvent += () => _gearChangeTimeLeft = GearChangeTime;
    }

    public override void Activate()
    {
        base.Activate();
        Step(0);
    }

    public override void Step(float deltaTime)
    {
        var truck = _local.CarPhysics;
        var laneZ = truck.CarPath.Origin.Z;
        var (place, other) = (truck.Position, _other.GetCarPosition());

        var lead = Math.Clamp(other.X - place.X, -LostLead * 2, LostLead * 2);
        _lead = Smoothing.Damp(_lead, lead, ref _leadSpeed, LeadTime, deltaTime);
        // A cut, as the way from one side to the other leads through the truck.
        _isBehind = _lead > (_isBehind ? RegainedLead : LostLead);
        var pose = _isBehind ? leader : CameraPose.Lerp(level, follower, Math.Clamp(-_lead / LostLead, 0, 1));

        StepFallBack(deltaTime);
        StepZoom(truck, deltaTime);
        var nose = new Vector3(place.X + _local.LocalBounds.Max.Z, place.Y, laneZ);
        var shift = _isBehind && _local.TrailerView is { } trailer
            ? new Vector3(-trailer.LocalBounds.Size.Z, 2, 0)
            // It keeps ahead of both.
            : new Vector3(_isBehind ? 0 : MathF.Max(0, _lead), 0, 0);
        Pose = new CameraPose(
            pose.Position + nose + shift - new Vector3(_fallBack, 0, 0), pose.Target + nose, pose.FieldOfView + _zoom);
    }

    void StepFallBack(float deltaTime)
    {
        _gearChangeTimeLeft = MathF.Max(0, _gearChangeTimeLeft - deltaTime);
        var ease = MathF.Pow(_gearChangeTimeLeft / GearChangeTime, 0.75f);
        var pull = MathF.Sin(ease * MathF.PI / 2);
        _fallBack += pull * FallBackStep * (LongestFallBack - _fallBack - 0.3f * (1 - pull)) - FallBackStep * (1 - ease);
        _fallBack = Math.Clamp(_fallBack, 0, LongestFallBack);
    }

    void StepZoom(CarPhysics truck, float deltaTime)
    {
        if (!truck.HasUsedNitrous)
            return;
        var burnTime = truck.Engine.NitrousTimeLeftAtStart;
        if (_nitrousTimeLeft < 0)
            _nitrousTimeLeft = burnTime + 0.5f;
        var target = _nitrousTimeLeft > 0.001f && burnTime > 0 ? NitrousZoom * Math.Clamp(_nitrousTimeLeft / burnTime, 1, 1.5f) : 0;
        _nitrousTimeLeft = MathF.Max(0, _nitrousTimeLeft - deltaTime);
        _zoom = Smoothing.Damp(_zoom, target, ref _zoomSpeed, 0.25f, deltaTime, maxSpeed: 15);
    }
}
