using System.Numerics;
using Drayline.Physics;
using Velmora.Maths;

namespace Drayline.Core;

/// <summary>
/// Rides ahead of both trucks, and goes behind the player's when the opponent is getting away. The truck surges in the picture as it
/// pulls; shifts jolt, speed and nitrous widen the view.
/// </summary>
public sealed class InRaceGameCamera : AbstractCameraController
{
    // Seconds after a shift in which the camera backs away, the metres that it may, and their part in a step.
    const float GearChangeTime = 0.4f;
    const float LongestFallBack = 7;
    const float FallBackStep = 0.007f;

    // Metres that the truck gains on the camera for each m/s² of its acceleration, and at most.
    const float Surge = 0.12f;
    const float LongestSurge = 0.9f;

    // Degrees: for nitrous, for each metre a second, and for a hard jolt.
    const float NitrousZoom = 6;
    const float SpeedZoom = 0.05f;
    const float JoltZoom = 2.5f;

    // Metres a second at which the camera trembles like after a hard jolt; half the speed gives a quarter of it.
    const float RumbleSpeed = 230;

    // Metres of the opponent's lead. The way back begins later, or a close race would throw the camera about.
    const float ChaseFrom = 8, ChaseUntil = 5;

    // Metres behind the start line at which the lights between the lanes end.
    const float LightTreeEnd = 10.5f;

    // From the tail of the player's truck. With a trailer it goes beside the cab, which the trailer would hide.
    static readonly CameraPose _chase = new(new(-4.8f, 2.1f, 3.8f), new(9, 1.5f, 1.6f), 44);
    static readonly CameraPose _besideCab = new(new(-1.4f, 2.4f, 4.3f), new(9, 1.6f, 0.3f), 48);

    // Metres that the camera keeps from the opponent's trailer, in whose lane it rides.
    const float TrailerRoom = 5;

    // Seconds for which a truck that drives alone is shown from one place, and for two thirds of the way to the next.
    const float Rest = 7, Way = 1.2f;

    // Metres from the usual place; the first is the usual one.
    static readonly Vector3[] _aheadOfAll = [default, new(0.9f, 1.9f, -0.8f), new(0.4f, 0.3f, -9.2f), new(1.2f, 1.7f, -8.4f)];
    static readonly Vector3[] _behindAll = [default, new(0.6f, 1.3f, 0.4f), new(-0.8f, -0.7f, 0.6f)];

    readonly IRaceLines _lines;
    readonly RaceCarView _local, _other;
    readonly RaceDolly _dolly;
    readonly CameraShake _shake = new();
    bool _isChasing;
    float _surge, _surgeSpeed;
    float _zoom, _zoomSpeed;
    float _gearChangeTimeLeft;
    float _fallBack;
    float _nitrousTimeLeft;
    float _aloneTime;
    Vector3 _aside;

    public InRaceGameCamera(IRaceLines lines, RaceCarView local, RaceCarView other)
    {
        _lines = lines;
        (_local, _other) = (local, other);
        _dolly = new(local, other);
        var truck = local.CarPhysics;
        truck.GearChangeLogic.FireGearChangeUpEvent += rating => OnGearChange(rating <= GearChangeRating.WheelspinLaunch ? 1 : 0.65f);
        truck.GearChangeLogic.FireGearChangeDownEvent += () => OnGearChange(0.4f);
        truck.NitrousUsed += OnNitrous;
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
        var (nose, gap) = (_dolly.Nose, _dolly.Gap);

        // While the lights could come between camera and truck, it keeps to the player's side of them.
        var behindLights = nose.X - _lines.GetStartLineWorldPosition().X - LightTreeEnd;
        var behind = BehindTheTail();
        var wasChasing = _isChasing;
        _isChasing = gap > LeadOfChase(behind.Position.X) - (wasChasing ? ChaseFrom - ChaseUntil : 0) && behindLights + behind.Position.X > 0;
        _dolly.Follow(deltaTime, behindLights < _local.LocalBounds.Size.Z ? RaceDolly.OwnSide : 0);

        var acceleration = (truck.SpeedMS - truck.PreviousFrameSpeedMS) / Platform.Clock.PhysicsStep;
        var surge = Math.Clamp(acceleration * Surge, -LongestSurge, LongestSurge) + _fallBack * (_isChasing ? 0.5f : -0.5f);
        _surge = Smoothing.Damp(_surge, surge, ref _surgeSpeed, 0.22f, deltaTime);

        // Whoever is further ahead has left the picture, and would only draw the camera away from the player's truck.
        gap = MathF.Min(gap, _local.LocalBounds.Size.Z);
        Wander(isAlone: _isChasing || gap < -RaceDolly.LongestLead, isCut: _isChasing != wasChasing, deltaTime);
        var pose = _isChasing ? behind with { Position = behind.Position + _aside }
            : _dolly.Frame(_dolly.Position(MathF.Max(0, gap)) + _aside, gap);
        pose = new CameraPose(
            pose.Position - Vector3.UnitX * _surge, pose.Target - Vector3.UnitX * (_surge / 2),
            pose.FieldOfView + Zoom(truck, deltaTime) + truck.SpeedMS * SpeedZoom + _shake.Strength * JoltZoom);
        var rumble = truck.SpeedMS / RumbleSpeed;
        Pose = _shake.Apply(pose, rumble * rumble + (truck.IsUsingNitrous ? 0.1f : 0), deltaTime).At(nose);
    }

    /// <summary>Metres that the opponent must be ahead, so that its trailer leaves room for the eye.</summary>
    float LeadOfChase(float eye) => _other.TrailerView is not { } trailer ? ChaseFrom
        : MathF.Max(ChaseFrom, _other.LocalBounds.Size.Z + trailer.LocalBounds.Size.Z + TrailerRoom + eye);

    // A cut leads here, as the way would lead through a truck.
    CameraPose BehindTheTail()
    {
        var tail = Vector3.UnitX * -_local.LocalBounds.Size.Z;
        return (_local.TrailerView is null ? _chase : _besideCab).At(tail);
    }

    /// <summary>Moves slowly to another place now and then, while there is nothing but one truck to look at.</summary>
    void Wander(bool isAlone, bool isCut, float deltaTime)
    {
        _aloneTime = isAlone && !isCut ? _aloneTime + deltaTime : 0;
        var places = _isChasing ? _behindAll : _aheadOfAll;
        _aside = isCut ? default : Vector3.Lerp(_aside, places[(int)(_aloneTime / Rest) % places.Length], MathF.Min(1, deltaTime / Way));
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
