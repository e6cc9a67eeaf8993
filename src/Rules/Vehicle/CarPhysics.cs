using System.Numerics;
using Drayline.Config;
using Drayline.Core.PerformanceIndex;
using Drayline.MVVM;

namespace Drayline.Physics;

/// <summary>
/// Moves one truck along its lane, one step at a time, from what its driver does. The same steps drive the race, the
/// garage and the off-screen runs, and the same inputs always give the same run.
/// </summary>
public sealed class CarPhysics
{
    // 1 / (150 mph in m/s): engine friction reaches its full 200 N there.
    const float Inverse150MPH = 0.014906667f;
    const float EngineFriction = 200;

    // Half the density of air, times a frontal area that is not quite a rectangle.
    const float DragFactor = 0.5f * PhysicsConstants.AIR_DENSITY * 0.85f;

    // Below this speed, m/s, neither rolling friction nor the hand brake hold the truck back.
    const float Standstill = 0.01f;

    /// <summary>For the next step.</summary>
    public DriverInputs DriverInputs;

    readonly BodyRoll bodyRoll;
    float cachedDragCoefficient;
    float cachedRollingFrictionMagnitude;
    float dragForceMagnitude;
    float engineFrictionMagnitude;
    float rollingFrictionForceMagnitude;
    bool startTimer = true;

    public CarPhysics()
    {
        Engine = new Engine(this);
        GearBox = new GearBox(this);
        Wheels = new Wheels(this);
        bodyRoll = new BodyRoll(this);
        SpeedMileStoneTimer = new SpeedMileStoneTimer(this);
        GearChangeLogic = new GearChangeLogic(this, CarGearChangeLightRangesInfo);
    }

    /// <summary>The first step with nitrous since the truck was reset.</summary>
    public event Action? NitrousUsed;

    /// <summary>None for an off-screen run.</summary>
    public ICarBody? Body { get; set; }

    /// <summary>Nothing in the game uses it today.</summary>
    public bool FrontendMode => Body is null;

    /// <summary>Metres along <see cref="CarPath"/>.</summary>
    public float PathPosition { get; set; }

    public ICarPath CarPath { get; set; } = new DefaultCarPath();

    /// <summary>Metres to the side over metres travelled.</summary>
    public Velmora.Maths.Curve? OrthoMovementCurve { get; set; }

    public Vector3 OrthoPositionOffset { get; private set; }

    /// <summary>Set by the garage for its preview drive, until the next reset.</summary>
    public bool GaragePreview { get; set; }

    public ChassisInfo ChassisInfo { get; set; } = new();

    public EngineInfo EngineInfo { get; set; } = new();

    public GearBoxInfo GearBoxInfo { get; set; } = new();

    public NitrousInfo NitrousInfo { get; set; } = new();

    public TireInfo TireInfo { get; set; } = new();

    public CarGearChangeLightRangesInfo CarGearChangeLightRangesInfo { get; set; } = new();

    public CarTierEnum CarTierEnum { get; set; }

    public float PowerFactor { get; set; } = 1;

    public float FettledEngineFactor { get; set; } = 1;

    public int FettledTyreFactor { get; set; }

    public int ConsumableTyreFactor { get; set; }

    /// <summary>Kilograms taken off while nitrous burns.</summary>
    public float ConsumableNitrousBodyFactor { get; set; }

    public bool IsUsingNitrous { get; internal set; }

    public bool HasUsedNitrous { get; private set; }

    public bool GearUpped { get; private set; }

    public bool GearDowned { get; private set; }

    public GearChangeRating LastGearChangeRating { get; private set; } = GearChangeRating.NotSet;

    /// <summary>From the model's horsepower to the one that is shown.</summary>
    public float HorsePowerDisplayRatio { get; set; } = 1;

    public float TransmissionPowerLossMultiplier { get; set; } = 1;

    public float OptimalLaunchRPM { get; set; }

    public float RedLineRPM
    {
        get => Engine.RedLineRPM;
        set => Engine.RedLineRPM = value;
    }

    public float TrueRedLineRPM
    {
        get => Engine.TrueRedLineRPM;
        set => Engine.TrueRedLineRPM = value;
    }

    public float IdleRPM => Engine.IdleRPM;

    public bool HasLaunched => Engine.HasLaunched;

    /// <summary>Metres of the last step.</summary>
    public float DeltaDistance { get; private set; }

    /// <summary>Metres since the reset.</summary>
    public float DistanceTravelled { get; private set; }

    /// <summary>Metres per second.</summary>
    public float Velocity { get; private set; }

    /// <summary>Turns of the wheels in the last step.</summary>
    public float WheelAngleDelta { get; private set; }

    /// <summary>Metres per second; infinite in neutral.</summary>
    public float TheoreticalMaxSpeedForThisGear { get; private set; }

    public float MaxSpeedMPH { get; private set; }

    public float FirstGearTheoreticalSpeedMPH { get; private set; }

    public Engine Engine { get; }

    public GearBox GearBox { get; }

    public Wheels Wheels { get; }

    public GearChangeLogic GearChangeLogic { get; private set; }

    public SpeedMileStoneTimer SpeedMileStoneTimer { get; private set; }

    public bool HasHadStart { get; private set; }

    /// <summary>Only in the first step after a reset.</summary>
    public bool Started { get; private set; }

    public bool HasHadWheelSpinStart { get; private set; }

    public bool NitrousAvailable { get; private set; }

    /// <summary>Newtons, as the tyres let through.</summary>
    public float DriveForceMagnitude { get; private set; }

    public float LastVelocity { get; private set; }

    public float PreviousFrameSpeedMS { get; private set; }

    public float SpeedMS { get; private set; }

    public float SpeedMPH => SpeedMS * PhysicsConstants.METRES_SEC_TO_MPH;

    public float SpeedKPH => SpeedMS * PhysicsConstants.METRES_SEC_TO_KPH;

    /// <summary>The body rolls about the truck's forward axis by this times <see cref="TransversalBodyRollAmount"/>, degrees.</summary>
    public float LongitudinalRollAmount => bodyRoll.Longitudinal;

    /// <summary>The body pitches by this, degrees.</summary>
    public float TransversalBodyRollAmount => bodyRoll.Transversal;

    /// <summary>Metres driven with spinning wheels.</summary>
    public float WheelSpinDistance { get; private set; }

    public float EffectiveMass => IsUsingNitrous ? ChassisInfo.Mass - ConsumableNitrousBodyFactor : ChassisInfo.Mass;

    public Vector3 Position => CarPath.GetPoint(PathPosition) + OrthoPositionOffset;

    public Quaternion Rotation => LookAlong(CarPath.Direction);

    /// <summary>Takes over the parts that were set. Once before the first reset, and after every change of them.</summary>
    public void Initialise()
    {
        Engine.EngineInfo = EngineInfo;
        GearBox.GearBoxInfo = GearBoxInfo;
        Wheels.TireInfo = TireInfo;
        Engine.Initialise(FettledEngineFactor);
        Wheels.Initialise(FettledTyreFactor);
        GearBox.Initialise();
        SpeedMileStoneTimer = new SpeedMileStoneTimer(this);
        IsUsingNitrous = false;
        NitrousAvailable = NitrousInfo.Duration > 0;
        GearChangeLogic = new GearChangeLogic(this, CarGearChangeLightRangesInfo);
    }

    /// <summary>Brings the truck to rest where it stands on its lane.</summary>
    public void ResetPhysics()
    {
        DriveForceMagnitude = 0;
        Velocity = 0;
        dragForceMagnitude = 0;
        engineFrictionMagnitude = 0;
        DeltaDistance = 0;
        DistanceTravelled = 0;
        PreviousFrameSpeedMS = 0;
        SpeedMS = 0;
        MaxSpeedMPH = 0;
        WheelSpinDistance = 0;
        HasHadStart = false;
        Started = false;
        HasHadWheelSpinStart = false;
        IsUsingNitrous = false;
        HasUsedNitrous = false;
        GearUpped = false;
        GearDowned = false;
        GaragePreview = false;
        LastGearChangeRating = GearChangeRating.NotSet;
        OrthoPositionOffset = Vector3.Zero;
        bodyRoll.Reset();
        Body?.Place(Position, Rotation);

        GearBox.ResetGearBox();
        Engine.ResetEngine();
        Wheels.ResetWheels();
        DriverInputs.Reset();
        SpeedMileStoneTimer.Reset();
        startTimer = true;
        cachedRollingFrictionMagnitude = ChassisInfo.Mass * PhysicsConstants.GRAVITY * TireInfo.RollingFrictionCoefficient;
        cachedDragCoefficient = ChassisInfo.Height * ChassisInfo.Width * ChassisInfo.DragCoefficient * DragFactor;
        GearChangeLogic.Setup();
    }

    /// <summary>From now on the body rolls as a truck does that waits for the start. Ends with the next reset.</summary>
    public void StartCountDown() => bodyRoll.IsCountDown = true;

    /// <summary>One step; the rest of the game steps by 0.02 s.</summary>
    public void RunCarPhysics(float deltaTime)
    {
        HandleInputs();
        HasHadWheelSpinStart = (Wheels.WheelSpin > 0 || HasHadWheelSpinStart) && GearBox.CurrentGear == 1 && !Engine.BustingTheEngine;
        FirstGearTheoreticalSpeedMPH = CarPhysicsCalculations.CalculateTheoreticalTopSpeedForThisGear(
            RedLineRPM, GearBox.GearRatio(1) * GearBox.GearRatioFinal, TireInfo.WheelRadius) * PhysicsConstants.METRES_SEC_TO_MPH;

        Engine.OrderedUpdate(deltaTime);
        NitrousAvailable = Engine.NitrousTimeLeft > 0;
        GearBox.OrderedUpdate(deltaTime);
        Wheels.OrderedUpdate(deltaTime);
        GearChangeLogic.OrderedUpdate(deltaTime);
        TheoreticalMaxSpeedForThisGear = CarPhysicsCalculations.CalculateTheoreticalTopSpeedForThisGear(
            RedLineRPM, GearBox.GearRatioFinal * GearBox.GearRatioCurrent, TireInfo.WheelRadius);

        engineFrictionMagnitude = EngineFriction * Math.Clamp(SpeedMS * Inverse150MPH, 0, 1);
        dragForceMagnitude = Velocity * cachedDragCoefficient * Velocity;
        rollingFrictionForceMagnitude = Velocity < Standstill ? 0 : cachedRollingFrictionMagnitude;
        CalculateDriveForce();

        IntegrateEuler(deltaTime);
        bodyRoll.Step(deltaTime);
        UpdateVisualWheels(deltaTime);
        MaxSpeedMPH = MathF.Max(MaxSpeedMPH, SpeedMPH);
        SpeedMileStoneTimer.OrderedUpdate(deltaTime);
        Started = !HasHadStart;
        HasHadStart = true;
    }

    /// <summary>The first part of a step: pedals, gears and buttons.</summary>
    public void HandleInputs()
    {
        GearUpped = false;
        GearDowned = false;
        Engine.Throttle = PowerFactor * DriverInputs.Throttle;
        Engine.NitrousInput = DriverInputs.Nitrous;
        if (DriverInputs.Nitrous)
        {
            if (!HasUsedNitrous)
                NitrousUsed?.Invoke();
            HasUsedNitrous = true;
        }

        if (DriverInputs.GearChangeDown && GearBox.GearShiftDown())
        {
            GearDowned = true;
            Engine.BustingTheEngine = false;
            GearChangeLogic.GearDown();
        }
        if (DriverInputs.GearChangeUp && GearBox.GearShiftUp())
        {
            GearUpped = true;
            LastGearChangeRating = GearChangeLogic.CurrentChangeGearRating();
            Engine.BustingTheEngine = false;
            GearChangeLogic.GearUp();
        }
        GearBox.HandBrake(DriverInputs.HandBrake);

        if (!startTimer)
            return;
        startTimer = false;
        SpeedMileStoneTimer.Begin();
    }

    /// <summary>Puts the truck where its lane and its position say; also needed after either was set by hand.</summary>
    public void PostIntegrate(float deltaDistance)
    {
        if (Wheels.WheelSpin > 0 && !Engine.BustingTheEngine)
            WheelSpinDistance += deltaDistance;
        Body?.Place(Position, Rotation);
        OrthoPositionOffset = OrthoMovementCurve is null
            ? Vector3.Zero
            : Vector3.Transform(Vector3.UnitX, Rotation) * OrthoMovementCurve.Evaluate(DistanceTravelled);
    }

    /// <summary>Metres per second squared, before clutch, gearbox losses and tyres.</summary>
    public float CalculateAcceleration()
    {
        var imposedRPM = CarPhysicsCalculations.WheelRPMFromLinearSpeed(TireInfo.WheelRadius, SpeedMS) * GearBox.CombinedGearRatio;
        var overRev = imposedRPM - RedLineRPM;
        if (overRev <= 0)
            return CalculateAccelerationAtGear(GearBox.CurrentGear) * DriverInputs.Throttle * PowerFactor;

        if (!GearBox.IsInNeutral && !GearBox.IsGearShifting)
            Engine.BustingTheEngine = true;
        return -0.5f * Engine.PeakHorsePower * Math.Clamp((overRev - 50) / 500, 0, 1);
    }

    public float CalculateAccelerationAtGear(int gear) =>
        Engine.EngineTorque * (GearBox.GearRatio(gear) * GearBox.GearRatioFinal) * PhysicsConstants.FOOT_POUNDS_TO_NEWTON_METRES
        / (TireInfo.WheelRadius * EffectiveMass);

    public float CalculateSlidingFrictionHandBrake() => Velocity < Standstill ? 0 : DriverInputs.HandBrake;

    public void UpdateVisualWheels(float deltaTime) =>
        WheelAngleDelta = SpeedMS * deltaTime / (TireInfo.WheelRadius * (2 * PhysicsConstants.PI));

    static Quaternion LookAlong(Vector3 direction)
    {
        // Lanes are level or nearly so: turn about the upright axis, then tip.
        var yaw = MathF.Atan2(direction.X, direction.Z);
        var pitch = -MathF.Atan2(direction.Y, MathF.Sqrt(direction.X * direction.X + direction.Z * direction.Z));
        return Quaternion.CreateFromYawPitchRoll(yaw, pitch, 0);
    }

    void CalculateDriveForce()
    {
        var grip = Wheels.GetTotalPoweredTyreTorque() * Wheels.EvaluateTyreGripFractionAtWheelSpin() / TireInfo.WheelRadius;
        var force = CalculateAcceleration() * EffectiveMass * GearBox.Clutch * TransmissionPowerLossMultiplier;
        force += CalculateSlidingFrictionHandBrake() * (1 - GearBox.Clutch) * -PhysicsConstants.GRAVITY * EffectiveMass;
        DriveForceMagnitude = MathF.Max(-grip, MathF.Min(force, grip));
    }

    void IntegrateEuler(float deltaTime)
    {
        var force = DriveForceMagnitude - dragForceMagnitude - rollingFrictionForceMagnitude - engineFrictionMagnitude;
        if (DriverInputs.Throttle <= 0)
            force -= Velocity * EffectiveMass;

        LastVelocity = Velocity;
        Velocity += force * deltaTime / EffectiveMass;
        PreviousFrameSpeedMS = SpeedMS;
        SpeedMS = Velocity;
        DeltaDistance = Velocity * deltaTime;
        DistanceTravelled += DeltaDistance;
        PathPosition += DeltaDistance;
        PostIntegrate(DeltaDistance);
    }
}
