/*
 * Works out the driver's inputs from the truck's present state and TryWin alone. Create picks the
 * subclass, which only answers TryWin; waiting at the line and racing are both decided here.
 */
using Drayline.MVVM;
using Drayline.Physics;

namespace Drayline.Core;

/// <summary>Drives without chance, so that every race of a performance test is the same.</summary>
public abstract class AbstractPerformanceTestAiCarController(RaceCarView carView, IRaceLines lines) : AbstractRaceCarController(carView, lines)
{
    const float LosingThrottle = 0.2f;

    /// <summary>Otherwise it crawls along in the first gear.</summary>
    public abstract bool TryWin { get; }

    public static AbstractPerformanceTestAiCarController Create(bool triesToWin, RaceCarView carView, IRaceLines lines) =>
        triesToWin ? new PerformanceTestWinAiCarController(carView, lines) : new PerformanceTestLoseAiCarController(carView, lines);

    /// <summary>
    /// The winner holds the throttle at the launch revs' share of the red line, the loser at 0.
    /// </summary>
    public override void UpdateCountDownPreviewPhysics(float deltaTime, int countDown) =>
        WaitInNeutral(TryWin ? Math.Clamp(CarPhysics.OptimalLaunchRPM / CarPhysics.Engine.TrueRedLineRPM, 0, 1) : 0, deltaTime);

    public override void UpdateRacePhysics(float deltaTime)
    {
        var truck = CarPhysics;
        // Set before the physics run, which is the step they are meant for. Both drivers shift out
        // of gear 0; after that only the winner shifts, and only while the rating is Perfect.
        truck.DriverInputs = new DriverInputs
        {
            Throttle = TryWin ? 1 : LosingThrottle,
            GearChangeUp = truck.GearBox.CurrentGear == 0 || (TryWin && truck.GearChangeLogic.CurrentChangeGearRating() == GearChangeRating.Perfect),
            Nitrous = TryWin && truck.NitrousAvailable
                && truck.SpeedMPH > PhysicsConstants.NITROUS_USE_MPH_FROM_PEAK_POWER(truck.Engine.PeakHorsePower),
        };
        CarView.RunCarPhysics(deltaTime);
    }
}
