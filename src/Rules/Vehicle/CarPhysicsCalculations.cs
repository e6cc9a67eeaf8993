/*
 * Computes wheel speed, torque and a projected finish without holding any state. Callers pass gear
 * ratios already multiplied by the final drive. For torque from a curve, nitrous is added at the
 * engine first, so the gearing multiplies it as well. The finish estimate reads a CarPhysics that
 * has just made a step.
 */
using Drayline.MVVM;

namespace Drayline.Physics;

/// <summary>Conversions between engine, wheel and road.</summary>
public static class CarPhysicsCalculations
{
    /// <summary>
    /// Metres per second over the wheel's circumference, times 60: 10 m/s on a radius of 0.5 m is
    /// about 191 RPM.
    /// </summary>
    public static float WheelRPMFromLinearSpeed(float wheelRadius, float linearSpeed) =>
        linearSpeed * 60 / (2 * wheelRadius * PhysicsConstants.PI);

    public static float WheelLinearSpeedFromRPM(float wheelRadius, float rpm) =>
        wheelRadius * rpm * 2 * PhysicsConstants.PI / 60;

    /// <summary>Speed at the red line, m/s.</summary>
    public static float CalculateTheoreticalTopSpeedForThisGear(float engineRedLine, float combinedGearRatio, float tireRadius) =>
        engineRedLine / (combinedGearRatio * 60) * (2 * tireRadius * PhysicsConstants.PI);

    /// <summary>Torque at the wheel, newton-metres, from torque at the engine, pound-feet.</summary>
    public static float EvaluateTorqueAtWheelAtThisRPM(float engineTorque, float combinedGearRatio) =>
        engineTorque * combinedGearRatio * PhysicsConstants.FOOT_POUNDS_TO_NEWTON_METRES;

    public static float EvaluateTorqueAtWheelAtThisRPM(
        TorqueCurve torqueCurve, float rpmNormalised, float extraTorqueFromNitrousInFootPounds, float combinedGearRatio) =>
        EvaluateTorqueAtWheelAtThisRPM(
            EvaluateEngineTorque(torqueCurve, rpmNormalised, extraTorqueFromNitrousInFootPounds), combinedGearRatio);

    public static float EvaluateEngineTorque(
        TorqueCurve torqueCurve, float rpmNormalised, float extraTorqueFromNitrousInFootPounds) =>
        torqueCurve.EvaluateTorqueAtNormalisedRPM(rpmNormalised) + extraTorqueFromNitrousInFootPounds;

    /// <summary>When the truck will pass the quarter or half mile if it keeps accelerating as it does now.</summary>
    /// <returns>Seconds since its start.</returns>
    public static float ExtrapolateApproximateFinishTime(
        CarPhysics carPhysics, bool isHalfMile, float deltaTime, out float extrapolatedFinishSpeed)
    {
        var speed = carPhysics.SpeedMS;
        // The deltaTime must be that of the last step. The floor of 0.01 keeps the division below
        // finite when the truck coasts or brakes, which then counts as barely accelerating.
        var acceleration = Math.Clamp((speed - carPhysics.PreviousFrameSpeedMS) / deltaTime, 0.01f, 100);
        var distance = (isHalfMile ? PhysicsConstants.HALF_MILE : PhysicsConstants.QUARTER_MILE) - carPhysics.DistanceTravelled;
        // Final speed under constant acceleration, v² = u² + 2as: 20 m/s, 4 m/s² and 100 m left
        // give 34.6 m/s, reached after 3.66 s.
        var finishSpeed = MathF.Sqrt((float)((double)speed * speed + 2d * acceleration * distance));
        var time = (finishSpeed - speed) / acceleration;
        extrapolatedFinishSpeed = (speed + acceleration * time) * PhysicsConstants.METRES_SEC_TO_MPH;
        return time + carPhysics.SpeedMileStoneTimer.CurrentTime();
    }

    public static float ExtrapolateApproximateFinishTime(CarPhysics carPhysics, bool isHalfMile, float deltaTime) =>
        ExtrapolateApproximateFinishTime(carPhysics, isHalfMile, deltaTime, out _);
}
