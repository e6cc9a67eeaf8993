using System.Numerics;
using Drayline.Physics;
using Velmora.Maths;

namespace Drayline.Core;

/// <summary>
/// Drives beside the player's truck and keeps the opponent in the picture: it swings round the nose to look back at one who
/// follows, and goes behind when the opponent is gone. The truck surges in the picture as it pulls; shifts jolt, nitrous widens the view.
/// </summary>
public sealed class InRaceGameCamera : AbstractCameraController
{
    // Seconds after a shift in which the camera backs away, the metres that it may, and their part in a step.
    const float GearChangeTime = 0.4f;
    const float LongestFallBack = 7;
    const float FallBackStep = 0.007f;

    // Metres that the truck gains on the camera for each m/s² of its acceleration, and at most.
    const float Surge = 0.16f;
    const float LongestSurge = 1.5f;

    // Degrees: for nitrous, for each metre a second, and for a hard jolt.
    const float NitrousZoom = 6;
    const float SpeedZoom = 0.05f;
    const float JoltZoom = 2.5f;

    // Seconds of the way round the nose.
    const float SwingTime = 0.8f;

    /// <summary>Seen from the nose of the player's truck: x along the track, z towards the opponent.</summary>
    internal static readonly CameraPose Beside = new(new(4.6f, 1.05f, -4.7f), new(-2.5f, 1.55f, 0.3f), 45);

    // The barriers stand 5.3 m and 9.3 m from the player's lane.
    static readonly CameraPose[] roundTheNose =
    [
        Beside,
        new(new(6.6f, 1.1f, 0.4f), new(-3, 1.6f, 0.6f), 45),
        new(new(4.6f, 1.05f, 5.6f), new(-3.2f, 1.55f, 0.3f), 43),
    ];

    // From the tail.
    static readonly CameraPose chase = new(new(-5.6f, 2.7f, 4.2f), new(9, 1.7f, 0.2f), 50);

    readonly RaceCarView _local;
    readonly RaceCarView _other;
    readonly CameraShake _shake = new();
    Lead _lead = Lead.Nobody;
    float _swing, _swingSpeed;
    float _surge, _surgeSpeed;
    float _zoom, _zoomSpeed;
    float _gearChangeTimeLeft;
    float _fallBack;
    float _nitrousTimeLeft;

    public InRaceGameCamera(RaceCarView local, RaceCarView other)
    {
        _local = local;
        _other = other;
        var truck = local.CarPhysics;
        truck.GearChangeLogic.FireGearChangeUpEvent += rating => OnGearChange(rating <= GearChangeRating.WheelspinLaunch ? 1 : 0.65f);
        truck.GearChangeLogic.FireGearChangeDownEvent += () => OnGearChange(0.4f);
        truck.NitrousUsed += OnNitrous;
    }

    enum Lead
    {
        Player,
        Nobody,
        Opponent,
    }

    public override void Step(float deltaTime)
    {
        _gearChangeTimeLeft = MathF.Max(0, _gearChangeTimeLeft - deltaTime);
        var ease = MathF.Pow(_gearChangeTimeLeft / GearChangeTime, 0.75f);
        var pull = MathF.Sin(ease * MathF.PI / 2);
        _fallBack += pull * FallBackStep * (LongestFallBack - _fallBack - 0.3f * (1 - pull)) - FallBackStep * (1 - ease);
        _fallBack = Math.Clamp(_fallBack, 0, LongestFallBack);
    }

    public override void Refresh(float deltaTime)
    {
        // It stands in a pause and slows with the race.
        deltaTime = Platform.Clock.DeltaTime;
        var truck = _local.CarPhysics;
        var nose = NoseOf(_local);
        var gap = NoseOf(_other).X - nose.X;
        _lead = WhoLeads(gap);

        var acceleration = (truck.SpeedMS - truck.PreviousFrameSpeedMS) / Platform.Clock.PhysicsStep;
        var surge = Math.Clamp(acceleration * Surge, -LongestSurge, LongestSurge) + _fallBack * (_lead == Lead.Opponent ? 0.5f : -0.5f);
        _surge = Smoothing.Damp(_surge, surge, ref _surgeSpeed, 0.22f, deltaTime);
        _swing = Smoothing.Damp(_swing, _lead == Lead.Player ? 1 : 0, ref _swingSpeed, SwingTime, deltaTime);

        var pose = _lead == Lead.Opponent ? BehindTheTail() : BeforeBoth(gap);
        pose = new CameraPose(
            pose.Position - Vector3.UnitX * _surge, pose.Target - Vector3.UnitX * (_surge / 2),
            pose.FieldOfView + Zoom(truck, deltaTime) + truck.SpeedMS * SpeedZoom + _shake.Strength * JoltZoom);
        var rumble = truck.SpeedMS / 900 + (truck.IsUsingNitrous ? 0.1f : 0);
        Pose = _shake.Apply(pose, rumble, deltaTime).At(nose);
    }

    // On its lane: a weaving truck must not lead the camera into the barrier.
    static Vector3 NoseOf(RaceCarView view) =>
        view.ShownPosition with { Z = view.GetCarPath().Origin.Z } + Vector3.UnitX * view.LocalBounds.Max.Z;

    // Each lead is kept for some metres more than it took to gain, or a close race would throw the camera about.
    Lead WhoLeads(float gap) =>
        gap > (_lead == Lead.Opponent ? 3 : 6) ? Lead.Opponent
        : gap < (_lead == Lead.Player ? -2 : -4.5f) ? Lead.Player
        : Lead.Nobody;

    CameraPose BeforeBoth(float gap)
    {
        var pose = CameraPose.Along(roundTheNose, _swing);
        var ahead = Vector3.UnitX * MathF.Max(0, gap);
        return pose with { Position = pose.Position + ahead * 0.8f, Target = pose.Target + ahead * 0.4f };
    }

    // A cut leads here, as the way would lead through a truck.
    CameraPose BehindTheTail()
    {
        var pose = chase.At(Vector3.UnitX * -_local.LocalBounds.Size.Z);
        return _local.TrailerView is { } trailer
            ? pose with { Position = pose.Position + new Vector3(-trailer.LocalBounds.Size.Z, 2, -2.2f) }
            : pose;
    }

    float Zoom(CarPhysics truck, float deltaTime)
    {
        var burnTime = truck.Engine.NitrousTimeLeftAtStart;
        var target = _nitrousTimeLeft > 0 && burnTime > 0 ? NitrousZoom * Math.Clamp(_nitrousTimeLeft / burnTime, 1, 1.5f) : 0;
        _nitrousTimeLeft -= deltaTime;
        return _zoom = Smoothing.Damp(_zoom, target, ref _zoomSpeed, 0.2f, deltaTime, maxSpeed: 15);
    }

    void OnGearChange(float jolt)
    {
        _gearChangeTimeLeft = GearChangeTime;
        _shake.Jolt(jolt);
    }

    void OnNitrous()
    {
        _nitrousTimeLeft = _local.CarPhysics.Engine.NitrousTimeLeftAtStart + 0.5f;
        _shake.Jolt(1);
    }
}
