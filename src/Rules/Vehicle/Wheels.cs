using Drayline.Config;

namespace Drayline.Physics;

/// <summary>Weighs the torque that arrives against what the tyres hold; what is left over spins the wheels.</summary>
public sealed class Wheels(CarPhysics carPhysics)
{
    const float MaxWheelSpin = 99999.9f;

    readonly WheelSpinVsAccelPenaltyCurve wheelSpinVsAccelPenaltyCurve = new();
    readonly WheelSpinVsTyreGripCurve wheelSpinVsGripCurve = new();

    // A launch at the wrong revs spins the wheels through first gear; a good one switches this off.
    bool useFakeWheelSpinVsRPMGraph;

    public int ExtraFettleGrip { get; set; }

    public TireInfo TireInfo { get; internal set; } = new();

    public float WheelsRPM { get; private set; }

    /// <summary>0 while the tyres hold.</summary>
    public float WheelSpin { get; private set; }

    public bool SuperNitrousExtraGripAvailable { get; set; }

    public int NumPoweredWheels => (TireInfo.FrontAxleDriven ? 2 : 0) + (TireInfo.RearAxleDriven ? 2 : 0);

    public void Initialise(int fettleTyreGrip)
    {
        wheelSpinVsGripCurve.SetFromAnimationCurve(TireInfo.WheelSpinGripCurve, 1);
        wheelSpinVsAccelPenaltyCurve.SetFromAnimationCurve(TireInfo.RPMVsExtraWheelSpinCurve, 1);
        ExtraFettleGrip = fettleTyreGrip;
    }

    public void ResetWheels()
    {
        WheelsRPM = 0;
        WheelSpin = 0;
        useFakeWheelSpinVsRPMGraph = true;
    }

    /// <summary>Nothing in the game uses it today.</summary>
    public void ResetWheelSpin() => WheelSpin = 0;

    /// <summary>Nothing in the game uses it today.</summary>
    public void CalculateWheelRPM() =>
        WheelsRPM = CarPhysicsCalculations.WheelRPMFromLinearSpeed(TireInfo.WheelRadius, carPhysics.SpeedMS);

    /// <summary>The torque that all driven wheels together pass on to the road.</summary>
    public float GetTotalPoweredTyreTorque()
    {
        var grip = TireInfo.TireTorqueGripMax + carPhysics.ConsumableTyreFactor;
        if (carPhysics.IsUsingNitrous && SuperNitrousExtraGripAvailable)
            grip += carPhysics.NitrousInfo.SuperNitrousExtraTyreGrip;
        return TireInfo.RoadFrictionCoefficient * (grip + ExtraFettleGrip) * NumPoweredWheels;
    }

    /// <summary>Sets the spin at once, as a shift and the launch need it.</summary>
    public void CalculateWheelSpin() => WheelSpin = ClampSpin(SpinFromTorque());

    public void OrderedUpdate(float deltaTime)
    {
        var spin = SpinFromTorque();
        if (useFakeWheelSpinVsRPMGraph && !carPhysics.GearBox.IsInNeutral)
            spin += LaunchPenalty();
        WheelSpin = ClampSpin(spin * (1 - carPhysics.GearBox.CurrentHandBrake));
    }

    public float EvaluateTyreGripFractionAtWheelSpin() =>
        wheelSpinVsGripCurve.EvaluateTyreGripAtWheelSpin(
            (WheelSpin - wheelSpinVsGripCurve.MinWheelSpinValue)
            / (wheelSpinVsGripCurve.MaxWheelSpinValue - wheelSpinVsGripCurve.MinWheelSpinValue));

    // Also turns the "not a number" of an engine without torque on tyres without grip into no spin.
    static float ClampSpin(float spin) => spin > 0 ? MathF.Min(spin, MaxWheelSpin) : 0;

    float SpinFromTorque() =>
        carPhysics.Engine.EngineTorque * carPhysics.GearBox.CombinedGearRatio / GetTotalPoweredTyreTorque() - 1;

    float LaunchPenalty()
    {
        var engine = carPhysics.Engine;
        var overEngineRange = (engine.LaunchRPM - engine.IdleRPM) / (engine.TrueRedLineRPM - engine.IdleRPM);
        if (wheelSpinVsAccelPenaltyCurve.EvaluateAccelPenaltyAtWheelSpin(overEngineRange) == 0)
        {
            useFakeWheelSpinVsRPMGraph = false;
            return 0;
        }

        var gear = carPhysics.GearBox.CurrentGear;
        if (gear != 1 && !(gear == 2 && carPhysics.SpeedMPH < carPhysics.FirstGearTheoreticalSpeedMPH))
            return 0;

        var start = wheelSpinVsAccelPenaltyCurve.MinWheelSpinValue;
        var end = wheelSpinVsAccelPenaltyCurve.MaxWheelSpinValue;
        return wheelSpinVsAccelPenaltyCurve.EvaluateAccelPenaltyAtWheelSpin((engine.LaunchRPM - start) / (end - start));
    }
}
