using Drayline.MVVM;
using Drayline.Physics;

namespace Drayline.Core.PerformanceIndex;

/// <summary>
/// Finds the speed at which to leave each gear: as soon as the next one pulls harder, and in any case just below the
/// red line. The table tells automatic drivers when to shift and the shift lights what is perfect.
/// </summary>
public sealed class OptimalGearChangeSpeedCalculator(CarPhysics carPhysics)
{
    const float RPMBelowRedLine = 15;

    /// <summary>Miles per hour, entry 0 for first gear.</summary>
    public float[] OptimalGearChangeSpeeds { get; private set; } = new float[carPhysics.GearBox.NumGears];

    /// <summary>Computes the table and gives it to the gearbox. The truck must have all its upgrades by then.</summary>
    public void CalculateGearChangeSpeeds()
    {
        // A gear without an answer, the last one always, keeps its configured speed.
        OptimalGearChangeSpeeds = [.. carPhysics.GearBox.CalculatedOptimalGearChangeMPHArray()];
        for (var gear = 1; gear < carPhysics.GearBox.NumGears && gear <= OptimalGearChangeSpeeds.Length; gear++)
        {
            if (FindShiftSpeed(gear) is { } speed)
                OptimalGearChangeSpeeds[gear - 1] = speed * PhysicsConstants.METRES_SEC_TO_MPH;
        }
        OptimalGearChangeSpeeds.CopyTo(carPhysics.GearBox.CalculatedOptimalGearChangeMPHArray(), 0);
    }

    /// <summary>
    /// After the best table: gives the gearbox that of a driver who shifts four good windows too early.
    /// Nothing in the game uses it today.
    /// </summary>
    public void CalculateBadGearChangeSpeeds()
    {
        var gearBox = carPhysics.GearBox;
        var speeds = gearBox.CalculatedOptimalGearChangeMPHArray();
        var tooEarly = 4 * new CarGearChangeLightRangesData().GoodGearChangeBand;
        for (var gear = 1; gear < gearBox.NumGears; gear++)
            speeds[gear - 1] = OptimalGearChangeSpeeds[gear - 1] - PhysicsConstants.METRES_SEC_TO_MPH
                * CarPhysicsCalculations.WheelLinearSpeedFromRPM(carPhysics.TireInfo.WheelRadius, tooEarly / (gearBox.GearRatio(gear) * gearBox.GearRatioFinal));
    }

    // Metres per second.
    float? FindShiftSpeed(int gear)
    {
        var engine = carPhysics.Engine;
        var radius = carPhysics.TireInfo.WheelRadius;
        var ratio = carPhysics.GearBox.GearRatio(gear) * carPhysics.GearBox.GearRatioFinal;
        var nextRatio = carPhysics.GearBox.GearRatio(gear + 1) * carPhysics.GearBox.GearRatioFinal;
        var range = engine.TrueRedLineRPM - engine.IdleRPM;
        for (float n = 0; n < 1.02f; n += 0.005f)
        {
            var rpm = range * n + engine.IdleRPM;
            if (engine.RedLineRPM - RPMBelowRedLine < rpm)
                return CarPhysicsCalculations.WheelLinearSpeedFromRPM(radius, (engine.RedLineRPM - RPMBelowRedLine) / ratio);

            var speed = CarPhysicsCalculations.WheelLinearSpeedFromRPM(radius, rpm / ratio);
            var nextRPM = nextRatio * CarPhysicsCalculations.WheelRPMFromLinearSpeed(radius, speed);
            var torque = CarPhysicsCalculations.EvaluateTorqueAtWheelAtThisRPM(engine.TorqueCurve, n, 0, ratio);
            var nextTorque = CarPhysicsCalculations.EvaluateTorqueAtWheelAtThisRPM(
                engine.TorqueCurve, (nextRPM - engine.IdleRPM) / range, 0, nextRatio);
            if (nextTorque > torque)
                return speed;
        }
        return null;
    }
}
