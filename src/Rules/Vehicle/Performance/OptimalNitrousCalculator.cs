using Drayline.Physics;

namespace Drayline.Core.PerformanceIndex;

/// <summary>Tries out at which speed nitrous gives the best quarter mile. Nothing in the game uses it today.</summary>
public sealed class OptimalNitrousCalculator(CarPhysics carPhysics) : BaseRunCarPhysicsInTightLoop(carPhysics)
{
    float currentRunSpeed;

    public float OptimalNitrousUsageMPH { get; private set; }

    /// <summary>Twenty runs; of equal ones the earliest counts. Nothing in the game uses it today.</summary>
    public void CalculateOptimalNitrousUsage()
    {
        var bestTimeRecorded = float.PositiveInfinity;
        OptimalNitrousUsageMPH = 50;
        for (currentRunSpeed = 0; currentRunSpeed < 100; currentRunSpeed += 5)
        {
            StartTightLoopRun();
            Execute(MAX_NUM_FRAMES);
            // A run that never arrived has a time below zero.
            if (SpeedMileStoneTimer.QuarterMileTime is > 0 and var time && time < bestTimeRecorded)
                (bestTimeRecorded, OptimalNitrousUsageMPH) = (time, currentRunSpeed);
        }
    }

    protected override void OverrideInputsForAutomaticDriving(ref DriverInputs inputs)
    {
        inputs.GearChangeUp |= IsTimeToShift();
        inputs.Nitrous = CarPhysics.SpeedMPH >= currentRunSpeed;
    }
}
