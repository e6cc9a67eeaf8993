using Drayline.MVVM;

namespace Drayline.Physics;

/// <summary>How the opponents of the career drive. The races are balanced against it.</summary>
public static class OpponentDriving
{
    const float WeakThrottle = 0.6f;
    const float HoldsFrom = 0.3f;

    /// <summary>The opponent blips the throttle as each second of the count-down begins, and holds it open for the last moment.</summary>
    public static float ThrottleAtTheLine(CarPhysics truck, float secondsLeft) =>
        secondsLeft <= HoldsFrom || secondsLeft % 1 > 0.8f ? truck.Engine.GetNormalisedRPM(truck.OptimalLaunchRPM) : 0;

    /// <summary>What the opponent does in the next step: nearly perfect, and always the same.</summary>
    /// <param name="isWeak">For a beginner the opponent holds back and shifts late.</param>
    public static DriverInputs Inputs(CarPhysics truck, bool isWeak)
    {
        // The blips are for show: the launch is always a good one.
        truck.Engine.AutoLauchRPM = truck.OptimalLaunchRPM;
        return new()
        {
            HandBrake = truck.DriverInputs.HandBrake,
            Throttle = isWeak ? WeakThrottle : 1,
            GearChangeUp = truck.GearBox.CurrentGear == 0 || (isWeak
                ? truck.GearChangeLogic.ShouldShowLateMessage
                : truck.GearChangeLogic.CurrentChangeGearRating() is GearChangeRating.Good or GearChangeRating.Perfect or GearChangeRating.Late),
            Nitrous = IsTimeForNitrous(truck),
        };
    }

    public static bool IsTimeForNitrous(CarPhysics truck) =>
        truck.NitrousAvailable && truck.SpeedMPH > PhysicsConstants.NITROUS_USE_MPH_FROM_PEAK_POWER(truck.Engine.PeakHorsePower);
}
