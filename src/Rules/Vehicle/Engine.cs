using Drayline.Config;
using Drayline.MVVM;

namespace Drayline.Physics;

/// <summary>Turns throttle and nitrous into engine speed and torque.</summary>
public sealed class Engine(CarPhysics carPhysics)
{
    const int RPMEdgeVariationPeriod = 2;
    const int RPMWheelSpinVariationPeriod = 5;
    const float MaxRPMWheelSpinVariation = 120;

    // The needle trembles at its ends and while the wheels spin. Only what is shown moves, never the model.
    float currentRPMEdgeVariation;
    bool flipVisibleEngineEdgeRPMDirection;
    float currentRPMWheelSpinVariation;
    bool flipVisibleEngineWheelSpinRPMDirection;

    // Seconds for which the rev limiter still cuts the throttle.
    float revLimiterTimer;

    /// <summary>The pedal times the truck's power factor; 0 while the rev limiter cuts.</summary>
    public float Throttle { get; internal set; }

    public EngineInfo EngineInfo { get; internal set; } = new();

    public bool NitrousInput { get; internal set; }

    /// <summary>The wheels turn the engine faster than its red line allows.</summary>
    public bool BustingTheEngine { get; internal set; }

    public TorqueCurve TorqueCurve { get; } = new();

    /// <summary>Where the torque curve ends.</summary>
    public float TrueRedLineRPM { get; set; }

    /// <summary>Where the driver must shift at the latest.</summary>
    public float RedLineRPM { get; set; }

    public bool SuperNitrousAvailable { get; set; }

    public float SuperNitrousFactor { get; set; }

    public bool NitrousInputAtAnyPointInRace { get; private set; }

    public float NitrousTuneTimePercentChange { get; set; }

    public float NitrousTunePowerPercentChange { get; set; }

    public float IdleRPM { get; private set; }

    public float CurrentRPM { get; private set; }

    public float LaunchRPM { get; private set; }

    /// <summary>Without what spinning wheels let it turn beyond the red line, where the gauge ends.</summary>
    public float GaugeRPM => MathF.Min(CurrentRPM, RedLineRPM);

    /// <summary>How far the revs are ahead of the truck's speed, as they are while the wheels spin.</summary>
    public float SlipRPM => carPhysics.GearBox.IsInNeutral ? 0 : MathF.Max(0, GaugeRPM - RPMFromWheels());

    /// <summary>Pound-feet, nitrous included.</summary>
    public float EngineTorque { get; private set; }

    /// <summary>As shown to the player.</summary>
    public float CurrentHorsePower { get; private set; }

    public float GaugeArrowVisibleRPM { get; private set; }

    public float GaugeTextVisibleRPM { get; private set; }

    /// <summary>Seconds.</summary>
    public float NitrousTimeLeft { get; private set; }

    public float NitrousTimeLeftAtStart { get; private set; }

    public float NitrousConsumableExtraTime { get; private set; }

    public float NitrousHorsePowerIncrease { get; private set; }

    public bool HasLaunched { get; private set; }

    public int PeakHorsePower { get; private set; }

    /// <summary>Start revs that automatic drivers ask for, and have without revving up; negative for a person.</summary>
    public float AutoLauchRPM { get; set; } = -1;

    public void Initialise(float fettledEngineFactor)
    {
        TorqueCurve.SetFromAnimationCurve(EngineInfo.BaseTorqueCurve, fettledEngineFactor);
        TrueRedLineRPM = TorqueCurve.MaxRPMValue;
        RedLineRPM = TorqueCurve.MaxRPMValue;
        IdleRPM = TorqueCurve.MinRPMValue;
        SuperNitrousAvailable = false;
        SuperNitrousFactor = 0;
        NitrousTuneTimePercentChange = 0;
        NitrousTunePowerPercentChange = 0;
    }

    public void ResetEngine()
    {
        HasLaunched = false;
        NitrousInputAtAnyPointInRace = false;
        NitrousInput = false;
        BustingTheEngine = false;
        revLimiterTimer = -1;
        AutoLauchRPM = -1;
        CurrentRPM = IdleRPM;
        GaugeArrowVisibleRPM = IdleRPM;
        GaugeTextVisibleRPM = IdleRPM;
        Throttle = 0;
        NitrousConsumableExtraTime = 0;
        LaunchRPM = 0;
        currentRPMWheelSpinVariation = 0;
        flipVisibleEngineWheelSpinRPMDirection = false;
        NitrousTimeLeftAtStart = carPhysics.NitrousInfo.Duration * (1 + NitrousTuneTimePercentChange / 100);
        NitrousTimeLeft = NitrousTimeLeftAtStart;
        NitrousHorsePowerIncrease = carPhysics.NitrousInfo.HorsePowerIncrease * (1 + NitrousTunePowerPercentChange / 100);
        ResetSuperNitrous();
        PeakHorsePower = CalculatePeakHorsePower();
    }

    /// <summary>For a recorded race, which must start from exactly the revs that its driver had.</summary>
    public void SetRevs(float rpm) => CurrentRPM = ClampRPM(rpm);

    public void ResetSuperNitrous()
    {
        if (!SuperNitrousAvailable)
            return;
        NitrousTimeLeftAtStart = carPhysics.NitrousInfo.SuperNitrousDuration * SuperNitrousFactor;
        NitrousTimeLeft = NitrousTimeLeftAtStart;
        NitrousHorsePowerIncrease = SuperNitrousFactor * carPhysics.NitrousInfo.SuperNitrousHorsePowerIncrease;
    }

    public void OrderedUpdate(float deltaTime)
    {
        var neutral = carPhysics.GearBox.IsInNeutral;
        LimitRevs(neutral, deltaTime);
        BurnNitrous(deltaTime);

        float rpm;
        if (neutral)
        {
            rpm = RevFreely(deltaTime);
        }
        else
        {
            if (!HasLaunched)
                Launch();
            var wheels = RPMFromWheels();
            if (carPhysics.Wheels.WheelSpin > 0 && CurrentRPM > wheels)
            {
                SpinFree();
                return;
            }
            var clutch = carPhysics.GearBox.Clutch;
            rpm = (wheels + CurrentRPM) * 0.5f * clutch + CurrentRPM * (1 - clutch);
        }

        CurrentRPM = ClampRPM(rpm);
        GaugeTextVisibleRPM = CurrentRPM;
        GaugeArrowVisibleRPM = GetIsOnEdgeRPM(CurrentRPM) ? VaryVisibleRPMForEdge(CurrentRPM) : CurrentRPM;
        CalculateEngineTorque();
        CurrentHorsePower = PowerFromTorque(EngineTorque);
    }

    public void CalculateEngineTorque() => EngineTorque = CurrentEngineRawEngineTorque() + CalculateNitrousEffect();

    /// <summary>The torque that adds the power of the nitrous at the present revs.</summary>
    public float CalculateNitrousEffect() =>
        carPhysics.IsUsingNitrous && NitrousTimeLeft > 0
            ? NitrousHorsePowerIncrease * PhysicsConstants.TORQUE_HORSEPOWER_CONVERSION / CurrentRPM
            : 0;

    /// <summary>0 at idle, 1 at the true red line.</summary>
    public float GetNormalisedRPM(float rpm) => Math.Clamp((rpm - IdleRPM) / (TrueRedLineRPM - IdleRPM), 0, 1);

    public int CalculatePeakHorsePower() => HorsePowerAt(PeakPowerRPM(0.01f, false));

    public int TruePeakHorsePower() => HorsePowerAt(PeakPowerRPM(0.01f, true));

    public int HorsePowerAtIdle() => HorsePowerAt(IdleRPM);

    /// <summary>The engine speed of the most power, 0 when no sample lies below the limit.</summary>
    public float PeakPowerRPM(float torqueGraphXAxisIncrement, bool useTrueRedLineRPMForCalculation)
    {
        var increment = Math.Clamp(torqueGraphXAxisIncrement, 0.01f, 0.99f);
        var limit = useTrueRedLineRPMForCalculation ? TrueRedLineRPM : RedLineRPM;
        float bestRPM = 0, bestPower = 0;
        for (float x = 0; x < 1; x += increment)
        {
            var rpm = IdleRPM + (TrueRedLineRPM - IdleRPM) * x;
            if (rpm > limit)
                break;
            var power = rpm * TorqueCurve.EvaluateTorqueAtNormalisedRPM(x) / PhysicsConstants.TORQUE_HORSEPOWER_CONVERSION;
            if (power > bestPower)
                (bestRPM, bestPower) = (rpm, power);
        }
        return bestRPM;
    }

    public float CurrentEngineRawEngineTorque() => TorqueCurve.EvaluateTorqueAtNormalisedRPM(GetNormalisedRPM(CurrentRPM));

    /// <summary>Nothing in the game uses it today.</summary>
    public float CurrentEnginePowerOutput() => PowerFromTorque(CurrentEngineRawEngineTorque() + CalculateNitrousEffect());

    /// <summary>Nothing in the game uses it today.</summary>
    public float CurrentEngineRawPowerOutput() => PowerFromTorque(CurrentEngineRawEngineTorque());

    /// <summary>Horsepower as shown to the player.</summary>
    public float PowerFromTorque(float torque) =>
        carPhysics.HorsePowerDisplayRatio * CurrentRPM * torque / PhysicsConstants.TORQUE_HORSEPOWER_CONVERSION;

    public bool GetIsOnEdgeRPM(float currentRPM) => currentRPM <= IdleRPM || currentRPM >= RedLineRPM;

    public void UpdateGaugeVisibleRPM(float currentRPM, bool isWheelSpin, bool isOnEdge)
    {
        GaugeTextVisibleRPM = isWheelSpin ? VaryVisibleRPMForWheelSpin(currentRPM) : currentRPM;
        GaugeArrowVisibleRPM = isOnEdge ? VaryVisibleRPMForEdge(GaugeTextVisibleRPM) : GaugeTextVisibleRPM;
    }

    /// <summary>
    /// Draws the engine towards the wheels and lets go of the throttle when the tyres would slip.
    /// Nothing in the game uses it today.
    /// </summary>
    public float ClampThrottleBeforeSpinTire(float throttle)
    {
        var clutch = carPhysics.GearBox.Clutch;
        CurrentRPM = ClampRPM((RPMFromWheels() + CurrentRPM) * 0.5f * clutch + CurrentRPM * (1 - clutch));
        var torque = CurrentEngineRawEngineTorque() + CalculateNitrousEffect();
        return torque * carPhysics.GearBox.CombinedGearRatio > carPhysics.Wheels.GetTotalPoweredTyreTorque() ? 0 : throttle;
    }

    void LimitRevs(bool neutral, float deltaTime)
    {
        var cut = EngineInfo.RevLimiterTime * 0.25f;
        if (neutral)
        {
            if (CurrentRPM >= RedLineRPM && revLimiterTimer < 0)
                revLimiterTimer = cut;
            if (revLimiterTimer > 0)
                Throttle = 0;
        }
        revLimiterTimer -= deltaTime;
        if (neutral && revLimiterTimer < 0 && CurrentRPM >= RedLineRPM)
            revLimiterTimer = cut;
    }

    void BurnNitrous(float deltaTime)
    {
        var burnsOn = !carPhysics.NitrousInfo.IsContinuous && NitrousInputAtAnyPointInRace;
        carPhysics.IsUsingNitrous = (NitrousInput || burnsOn) && NitrousTimeLeft > 0;
        if (!carPhysics.IsUsingNitrous)
            return;
        NitrousInputAtAnyPointInRace = true;
        NitrousTimeLeft -= deltaTime;
    }

    float RevFreely(float deltaTime)
    {
        var target = ClampRPM(RedLineRPM * Throttle / carPhysics.PowerFactor);
        var rate = EngineInfo.EngineRevRate * MathF.Sqrt(carPhysics.PowerFactor);
        if (target > CurrentRPM)
            return CurrentRPM + rate * 1.5f * deltaTime;

        // Revs fall more slowly the nearer they are to idle.
        var height = Math.Clamp((CurrentRPM - IdleRPM) / (RedLineRPM - IdleRPM), 0.6f, 1);
        return CurrentRPM - height * height * rate * deltaTime;
    }

    void Launch()
    {
        HasLaunched = true;
        Throttle = carPhysics.PowerFactor;
        CalculateEngineTorque();
        carPhysics.Wheels.CalculateWheelSpin();
        LaunchRPM = CurrentRPM;
    }

    void SpinFree()
    {
        CurrentRPM += carPhysics.Wheels.WheelSpin + 1;
        VaryVisibleRPMForWheelSpin(CurrentRPM);
        UpdateGaugeVisibleRPM(CurrentRPM, true, GetIsOnEdgeRPM(CurrentRPM));
        CalculateEngineTorque();
        CurrentHorsePower = PowerFromTorque(EngineTorque);
    }

    float RPMFromWheels() =>
        CarPhysicsCalculations.WheelRPMFromLinearSpeed(carPhysics.TireInfo.WheelRadius, carPhysics.SpeedMS)
        * carPhysics.GearBox.CombinedGearRatio;

    float ClampRPM(float rpm) => MathF.Max(IdleRPM, MathF.Min(rpm, RedLineRPM));

    int HorsePowerAt(float rpm) =>
        (int)MathF.Floor(rpm * TorqueCurve.EvaluateTorqueAtNormalisedRPM(GetNormalisedRPM(rpm))
            / PhysicsConstants.TORQUE_HORSEPOWER_CONVERSION);

    float VaryVisibleRPMForEdge(float currentRPM)
    {
        var halfSpan = TrueRedLineRPM / 40 * Random.Shared.NextSingle() / 2;
        return currentRPM + Tremble(
            ref currentRPMEdgeVariation, ref flipVisibleEngineEdgeRPMDirection, halfSpan, RPMEdgeVariationPeriod);
    }

    float VaryVisibleRPMForWheelSpin(float currentRPM) => ClampRPM(currentRPM + Tremble(
        ref currentRPMWheelSpinVariation,
        ref flipVisibleEngineWheelSpinRPMDirection,
        MaxRPMWheelSpinVariation / 2,
        RPMWheelSpinVariationPeriod));

    // Walks an offset up and down between two bounds and gives it as it was before this step.
    static float Tremble(ref float offset, ref bool rising, float halfSpan, int period)
    {
        var before = offset;
        offset += (rising ? halfSpan : -halfSpan) / period;
        if (offset > halfSpan)
        {
            offset = halfSpan - 0.001f;
            rising = !rising;
        }
        if (offset < -halfSpan)
        {
            offset = -halfSpan + 0.001f;
            rising = !rising;
        }
        return before;
    }
}
