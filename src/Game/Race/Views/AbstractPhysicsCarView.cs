/*
 * Joins the physics of a truck to what is seen and heard of it. Setting a model first builds the
 * physics from its figures and upgrades, then lets the base class make the rig. In each physics
 * step the driver calls RunCarPhysics, which moves the truck, runs the path triggers, feeds the
 * sounds and the rig, and then runs the trailer. Between steps OnUpdate moves the truck to a
 * position blended from the last two. Events of the race start the count-down and mark the nearing
 * finish.
 */
using System.Numerics;
using Drayline.Config;
using Drayline.Core.Events;
using Drayline.Core.PerformanceIndex;
using Drayline.Events;
using Drayline.MVVM.Models;
using Drayline.Physics;
using Drayline.Physics.Triggers;
using Velmora.Maths;

namespace Drayline.Core;

/// <summary>A truck that drives. A driver sets its inputs and runs it once in each physics step.</summary>
public abstract class AbstractPhysicsCarView : AbstractCarView, ICarBody
{
    /// <summary>Seconds for which the exhaust follows the throttle after a gear change.</summary>
    const float AFTER_GEAR_CHANGED_MAX_TIME = 0.75f;

    // Height of the body's jumps over the road, metres.
    const float BounceHeight = 0.05f;

    readonly Random _road = new();
    /// <summary>
    /// The body's pose as the rig came with it. Roll and bumps are laid on this pose anew in each
    /// step, so they do not add up.
    /// </summary>
    Quaternion _initialLocalRotation = Quaternion.Identity;
    Vector3 _initialLocalPosition;
    /// <summary>
    /// The smoothed bump that the body shows now, before it is scaled to metres; the field below is
    /// the speed at which it changes.
    /// </summary>
    float _prevCarOffset;
    float _currentOffsetVel;
    /// <summary>
    /// Seconds since the last gear change, or null once AFTER_GEAR_CHANGED_MAX_TIME has passed.
    /// </summary>
    float? _afterGearChangedTime;
    /// <summary>
    /// Set by the event and handed to the sounds in the next step, which then clears it, so the
    /// finish is reported for a single step.
    /// </summary>
    bool _raceBeforeFinishGameEventCatch;
    /// <summary>
    /// The logic whose events this view listens to, kept so that it can let go of them when the
    /// physics get a new one.
    /// </summary>
    GearChangeLogic? _gearChangeLogic;

    // What the last step began with, and when it was.
    Vector3 _positionBefore;
    float _needleBefore;
    /// <summary>
    /// The physics clock's time at the last step. Null after a reset: then there is nothing to
    /// blend, and OnUpdate leaves the transform alone.
    /// </summary>
    long? _steppedAt;

    public CarPhysics CarPhysics { get; } = new();

    public CarSounds? CarSounds { get; private set; }

    /// <summary>
    /// Its mass is part of this truck's while it hangs here, and it is reset and run along with the
    /// truck.
    /// </summary>
    public AbstractPhysicsCarView? TrailerView { get; private set; }

    /// <summary>Where the truck is seen in this frame: between its last two steps, as frames do not keep time with them.</summary>
    public Vector3 ShownPosition => Vector3.Lerp(_positionBefore, CarPhysics.Position, _StepProgress);

    /// <summary>The same for the needle of its tachometer.</summary>
    public float ShownRPM => float.Lerp(_needleBefore, CarPhysics.Engine.GaugeArrowVisibleRPM, _StepProgress);

    /// <summary>Metres up to which it is heard at its full volume.</summary>
    protected virtual float _EarShot => 14;

    // A truck that was left out of the last step stands where it is.
    float _StepProgress => _steppedAt == Platform.Clock.PhysicsTime.GetTimestamp() ? Platform.Clock.StepProgress : 1;

    public Vector3 GetCarPosition() => CarPhysics.Position;

    public ICarPath GetCarPath() => CarPhysics.CarPath;

    /// <summary>Nothing in the game uses it today.</summary>
    public float GetCarPathPosition() => CarPhysics.PathPosition;

    /// <summary>Nothing in the game uses it today.</summary>
    public float GetDeltaDistance() => CarPhysics.DeltaDistance;

    /// <summary>Nothing in the game uses it today.</summary>
    public float GetDistanceTravelled() => CarPhysics.DistanceTravelled;

    /// <summary>Where along the lane the truck's nose is.</summary>
    public float GetCarForwardPathPosition() => CarPhysics.PathPosition + LocalBounds.Max.Z;

    public override void SetCarModel(CarModel? carModel)
    {
        // This must come before the base call, which stores the new model. Afterwards the model
        // would look unchanged and the old physics would stay.
        SetupPhysics(carModel);
        base.SetCarModel(carModel);
    }

    public override Task SetCarModelAsync(CarModel? carModel, IProgress<float>? progress = null)
    {
        // Also before the base call, for the same reason; the physics are thus set up without
        // waiting for the rig to load.
        SetupPhysics(carModel);
        return base.SetCarModelAsync(carModel, progress);
    }

    public void SetCarPath(ICarPath carPath)
    {
        CarPhysics.CarPath = carPath;
        // A step of zero seconds follows a change of path, position or curve, so that the truck
        // takes its new place without time passing.
        CarPhysics.PostIntegrate(0);
    }

    public void SetCarPathPosition(float position)
    {
        CarPhysics.PathPosition = position;
        CarPhysics.PostIntegrate(0);
    }

    /// <summary>Puts the truck's nose there.</summary>
    public void SetCarForwardToPathPosition(float position) => SetCarPathPosition(position - LocalBounds.Max.Z);

    public void SetOrthoMovementCurve(Velmora.Maths.Curve? curve)
    {
        CarPhysics.OrthoMovementCurve = curve;
        CarPhysics.PostIntegrate(0);
    }

    /// <summary>Hangs a trailer on the truck, or takes it off.</summary>
    public void AttachTrailer(AbstractPhysicsCarView? trailerView)
    {
        // Hanging on the same trailer twice would add its mass twice.
        if (ReferenceEquals(trailerView, TrailerView))
            return;
        if (TrailerView is { } former)
        {
            // The mass is read from the trailer again, so it must still be what was added. A truck
            // of 7000 with a trailer of 3000 counts as 10000; for a new one of 2000 it first goes
            // back to 7000, then to 9000.
            CarPhysics.ChassisInfo.Mass -= former.CarPhysics.ChassisInfo.Mass;
            former._SetupTrailer(null);
        }
        if (trailerView is not null)
        {
            // The trailer takes its direction from a truck that stands on its lane.
            CarPhysics.PostIntegrate(0);
            CarPhysics.ChassisInfo.Mass += trailerView.CarPhysics.ChassisInfo.Mass;
            trailerView._SetupTrailer(this);
        }
        TrailerView = trailerView;
        // Comes after the property is set, so that the new trailer is reset together with the
        // truck.
        ResetPhysics();
    }

    public virtual void ResetPhysics()
    {
        // Until the next step the truck is shown where it stands, not on its way from a place it
        // held before the reset.
        _steppedAt = null;
        CarVisuals?.ResetTopPipesParticleSystem();
        CarPhysics.ResetPhysics();
        TrailerView?.ResetPhysics();
    }

    /// <summary>
    /// The position and the needle are kept before the physics change them, as the frames blend
    /// from these to the new values.
    /// </summary>
    public virtual void RunCarPhysics(float deltaTime)
    {
        (_positionBefore, _needleBefore) = (CarPhysics.Position, CarPhysics.Engine.GaugeArrowVisibleRPM);
        // The blend holds while the physics clock still shows this time. Once the clock moves on
        // without this truck, it is shown at its last position.
        _steppedAt = Platform.Clock.PhysicsTime.GetTimestamp();
        CarPhysics.RunCarPhysics(deltaTime);
        // The triggers run after the move, so they see the truck where this step has brought it.
        for (var i = 0; i < CarPathTrigger.CarPathTriggers.Count; i++)
            CarPathTrigger.CarPathTriggers[i].OrderedUpdate(this);
        _UpdateCarSounds(deltaTime);
        CarVisuals?.SetPhysicsAnimationState(CarPhysics.SpeedMS, CarPhysics.GearBox.Clutch);
        _UpdateWheelRotations(deltaTime);
        _UpdateBodyRoll(deltaTime);
        _UpdateEngineThrottle(deltaTime);
        // The trailer comes last, when the truck has already taken its new place.
        TrailerView?.RunCarPhysics(deltaTime);
    }

    /// <summary>
    /// The way for the physics to move the truck in the scene; OnWake hands them this view as their
    /// body.
    /// </summary>
    void ICarBody.Place(Vector3 position, Quaternion rotation)
    {
        Transform.Position = position;
        Transform.Rotation = rotation;
    }

    protected override void OnWake()
    {
        base.OnWake();
        CarSounds = Get<CarSounds>();
        CarPhysics.Body = this;
    }

    /// <summary>
    /// Paired with OnDisable, so a truck that is switched off does not start its count-down.
    /// </summary>
    protected override void OnEnable()
    {
        EventSystem<RaceBeforeFinishGameEvent>.Subscribe(OnBeforeFinish);
        EventSystem<RaceCountDownGameEvent>.Subscribe(OnCountDown);
    }

    protected override void OnDisable()
    {
        EventSystem<RaceBeforeFinishGameEvent>.Unsubscribe(OnBeforeFinish);
        EventSystem<RaceCountDownGameEvent>.Unsubscribe(OnCountDown);
    }

    protected override void OnUpdate()
    {
        if (_steppedAt is null)
            return;
        // Only the position is blended; the rotation stays as it was last placed. The trailer
        // follows after this, so that it goes by the position seen in this frame.
        Transform.Position = ShownPosition;
        TrailerView?.FollowTruck();
    }

    /// <summary>
    /// The rest pose is taken anew from each rig. Without a body node it falls back to no turn and
    /// no offset.
    /// </summary>
    protected override void _SetCarVisuals(ICarVisuals? carVisuals)
    {
        base._SetCarVisuals(carVisuals);
        var body = carVisuals?.BodyNode?.Transform;
        _initialLocalRotation = body?.LocalRotation ?? Quaternion.Identity;
        _initialLocalPosition = body?.LocalPosition ?? Vector3.Zero;
    }

    /// <summary>
    /// Called on the trailer with its truck when it is hung on, and with null when it is taken off;
    /// a plain truck has nothing to do here.
    /// </summary>
    protected virtual void _SetupTrailer(AbstractPhysicsCarView? truckView) { }

    /// <summary>
    /// Called on the trailer in each frame in which its truck has been moved; a plain truck ignores
    /// it.
    /// </summary>
    protected virtual void FollowTruck() { }

    protected virtual void _UpdateCarSounds(float deltaTime)
    {
        if (CarSounds is { } sounds)
        {
            sounds.IdleRPM = CarPhysics.Engine.IdleRPM;
            sounds.CurrentRPM = CarPhysics.Engine.CurrentRPM;
            sounds.RedLineRPM = _GetRedLineRPM();
            sounds.NormalizedClutch = _GetLoadUnloadEngineSoundsMixingNormalizedValue(deltaTime);
            // The cut is heard when the driver gives gas in neutral but the engine gets none.
            sounds.IsCut = CarPhysics.GearBox.IsInNeutral && CarPhysics.DriverInputs.Throttle > 0 && CarPhysics.Engine.Throttle <= 0;
            sounds.NormalizedWheelSpin = CarPhysics.Wheels.WheelSpin;
            sounds.NormalizedSpeed = CarPhysics.SpeedKPH;
            sounds.IsUsingNitrous = CarPhysics.HasUsedNitrous && CarPhysics.IsUsingNitrous;
            sounds.CurrentGear = CarPhysics.GearBox.CurrentGear;
            sounds.GearUp = CarPhysics.GearUpped;
            // A rating goes out only in the step of the upshift; in other steps NotSet keeps the
            // last one from being reported again.
            sounds.GearChangeRating = CarPhysics.GearUpped ? CarPhysics.LastGearChangeRating : GearChangeRating.NotSet;
            sounds.GearDown = CarPhysics.GearDowned;
            sounds.HandBrake = CarPhysics.GearBox.CurrentHandBrake;
            sounds.Start = CarPhysics.Started;
            sounds.Finish = _raceBeforeFinishGameEventCatch;
            sounds.UpdateSounds(deltaTime);
        }
        // Cleared even without sounds, so that a finish does not wait here for sounds that come
        // later.
        _raceBeforeFinishGameEventCatch = false;
    }

    /// <summary>How hard the engine works, as it sounds: 0 to 1.</summary>
    protected virtual float _GetLoadUnloadEngineSoundsMixingNormalizedValue(float deltaTime)
    {
        // In neutral the clutch counts as closed, so that revving at the line is heard as load. A
        // throttle of 0.8 with a power factor of 2 gives 0.4 there, and 0.2 in gear with the
        // clutch at 0.5.
        var clutch = CarPhysics.GearBox.IsInNeutral ? 1 : CarPhysics.GearBox.Clutch;
        return clutch * CarPhysics.Engine.Throttle / CarPhysics.PowerFactor;
    }

    /// <summary>Where the engine's sound reaches its top.</summary>
    protected virtual float _GetRedLineRPM() => CarPhysics.Engine.RedLineRPM;

    protected virtual void _UpdateWheelRotations(float deltaTime)
    {
        TurnWheels(CarPhysics.Wheels.WheelSpin);
        // In the garage preview the wheels are told a fifth of the speed: 10 becomes 2.
        CarVisuals?.UpdateWheelPosition(deltaTime, CarPhysics.Velocity * (CarPhysics.GaragePreview ? 0.2f : 1));
    }

    /// <summary>
    /// The angle comes in turns and goes out in degrees, so 0.25 becomes 90. Spin reaches just the
    /// driven axles; the others get 0.
    /// </summary>
    protected void TurnWheels(float spin) => CarVisuals?.UpdateWheelRotation(
        CarPhysics.WheelAngleDelta * 360,
        CarPhysics.TireInfo.FrontAxleDriven ? spin : 0,
        CarPhysics.TireInfo.RearAxleDriven ? spin : 0);

    protected virtual void _UpdateBodyRoll(float deltaTime)
    {
        if (CarVisuals?.BodyNode?.Transform is not { } body)
            return;

        // The nose rises as the truck pulls, and the engine shakes the body about its length.
        var lift = CarPhysics.TransversalBodyRollAmount * (MathF.PI / 180);
        // The shake is a share of the lift, so a body that does not lift does not shake either.
        var shake = Quaternion.CreateFromAxisAngle(Vector3.UnitZ, CarPhysics.LongitudinalRollAmount * lift);
        // The rightmost turn acts first: the rest pose, then the shake about the length, then the
        // lift of the nose.
        body.LocalRotation = Quaternion.CreateFromAxisAngle(Vector3.UnitX, lift) * shake * _initialLocalRotation;

        // Bumps lie along the road, longer ones for a faster truck.
        var speed = MathF.Abs(CarPhysics.Velocity);
        // Half the length of a bump, never zero at a standstill. A velocity of 20 in a step of
        // 0.02 s gives 1.8.
        var length = 2 * CarPhysics.Velocity * deltaTime + 1;
        // For a positive X the last factor runs from -1 to 1 along each bump, and the random one
        // roughens it up to 0.5. With a length of 1.8, an X of 0.9 and a draw of 0.8 it is 0.5 *
        // (0.9 - 1.8) / 1.8 = -0.25.
        var bump = MathF.Min(_road.NextSingle(), 0.5f) * (CarPhysics.Position.X % (2 * length) - length) / length;
        // The result is dropped; what counts is the velocity it leaves in the ref argument, which
        // moves the offset at the end of the method.
        Smoothing.Damp(_prevCarOffset, bump, ref _currentOffsetVel, 0.1f, deltaTime);
        // The fourth root lets the jumps grow slowly with speed and makes them vanish at rest. At
        // a speed of 15 the factor is 2 - 1 = 1, so an offset of 0.25 lifts the body by 0.0125 m.
        body.LocalPosition = _initialLocalPosition
            + Vector3.UnitY * (_prevCarOffset * BounceHeight * (MathF.Sqrt(MathF.Sqrt(speed + 1)) - 1));
        _prevCarOffset += _currentOffsetVel * deltaTime;
    }

    protected virtual void _UpdateEngineThrottle(float deltaTime)
    {
        // Null plus a time stays null, so the clock runs only after a gear change has set it to 0.
        _afterGearChangedTime += deltaTime;
        if (_afterGearChangedTime >= AFTER_GEAR_CHANGED_MAX_TIME)
            _afterGearChangedTime = null;
        var followsThrottle = _afterGearChangedTime is not null || CarPhysics.GearBox.IsInNeutral;
        // The sign makes the exhaust a switch: any positive throttle gives 1, however small.
        CarVisuals?.UpdateThrottleEffects(
            followsThrottle ? MathF.Sign(CarPhysics.Engine.Throttle) : 0, CarPhysics.IsUsingNitrous ? 1 : 0);
    }

    void OnBeforeFinish(RaceBeforeFinishGameEvent gameEvent) => _raceBeforeFinishGameEventCatch = true;

    void OnCountDown(RaceCountDownGameEvent gameEvent) => CarPhysics.StartCountDown();

    void _GearChanged() => _afterGearChangedTime = 0;

    /// <summary>
    /// Upshifts bring a rating that the exhaust has no use for; this fits the event's signature and
    /// passes the change on.
    /// </summary>
    void GearChangedUp(GearChangeRating rating) => _GearChanged();

    void SetupPhysics(CarModel? carModel)
    {
        // The same truck keeps its physics. The second test lets the first call through even for
        // null, which equals the model a new view starts with.
        if (carModel == CarModel && _gearChangeLogic is not null)
            return;

        // Without a truck the physics are still built, from blank figures.
        var carInfo = carModel?.CarInfo ?? new CarInfo();
        if (RaceLinks.Audio.GetTruckSounds(carInfo.baseCarTier) is { } sounds)
            CarSounds?.Initialise(sounds, RaceLinks.Audio.CreateVoice(Object, _EarShot));
        // The order matters: the basic figures first, then the upgrades on top, and then the best
        // gear-change speeds, which are worked out from the physics as upgraded.
        var setup = new CarPhysicsSetupCreator(carInfo, CarPhysics);
        setup.InitialiseCarPhysics();
        if (carModel is not null)
            setup.ApplyCarUpgrades(carModel.Components);
        new OptimalGearChangeSpeedCalculator(CarPhysics).CalculateGearChangeSpeeds();
        // A fresh truck counts as having just changed gear, so its exhaust follows the throttle
        // for the first 0.75 s.
        _afterGearChangedTime = 0;

        // The model has made a new one.
        if (_gearChangeLogic is not null)
        {
            // Without this the former logic would keep calling into this view.
            _gearChangeLogic.FireGearChangeDownEvent -= _GearChanged;
            _gearChangeLogic.FireGearChangeUpEvent -= GearChangedUp;
        }
        _gearChangeLogic = CarPhysics.GearChangeLogic;
        _gearChangeLogic.FireGearChangeDownEvent += _GearChanged;
        _gearChangeLogic.FireGearChangeUpEvent += GearChangedUp;
    }
}
