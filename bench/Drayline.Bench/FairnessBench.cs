/*
 * Simulates a quarter mile for each truck under six ways of driving and prints the times beside
 * the promised one, ordered by base performance index. Run chooses the launch revs, the rating to
 * shift at and the delay, and Drive steps the physics until the distance is done. Nothing is
 * judged here: the table is for reading.
 */
using Drayline.Config;
using Drayline.Core.PerformanceIndex;
using Drayline.Physics;

namespace Drayline.Bench;

/// <summary>What driving is worth in each truck over a quarter mile, and how long its green zones last.</summary>
static class FairnessBench
{
    const float Step = BaseRunCarPhysicsInTightLoop.FixedDeltaTime;

    public static void Run()
    {
        var config = Documents.Config;
        Console.WriteLine($"{"truck",-32}{"index",6}{"promised",9}{"good",7}{"rival",7}{"late",7}{"slow",7}{"spin",7}{"careless",9}  green zones, ms");
        foreach (var (key, truck) in config.Cars.OrderBy(static car => car.Value.BasePerformanceIndex))
        {
            (truck.Items, truck.CarGearChangeLightRangesInfo) = (config.Items, config.CarGearLightInfo);
            // Measured only after the truck has got the shared items and light ranges from the
            // config.
            var (index, promised) = TruckPerformance.Measure(truck, new CarUpgradeSetup());
            var zones = new List<int>();
            var good = Drive(truck, truck.OptimalLaunchRPM, GearChangeRating.Perfect, late: 0.04f);
            var rival = Drive(truck, truck.OptimalLaunchRPM, GearChangeRating.Good, late: 0);
            // The green zones come from this run because it shifts only after Perfect has given
            // way to Late, so each zone is seen to its end.
            var late = Drive(truck, truck.OptimalLaunchRPM, GearChangeRating.Late, late: 0.3f, zones);
            var slow = Drive(truck, truck.OptimalLaunchRPM / 2f, GearChangeRating.Perfect, late: 0.04f);
            var spin = Drive(truck, truck.BaseRedlineRPM, GearChangeRating.Perfect, late: 0.04f);
            var careless = Drive(truck, truck.BaseRedlineRPM, GearChangeRating.Late, late: 0.3f);
            Console.WriteLine(
                $"{key,-32}{index,6}{promised,9:0.00}{good,7:0.00}{rival,7:0.00}{late,7:0.00}{slow,7:0.00}{spin,7:0.00}{careless,9:0.00}  {string.Join(' ', zones)}");
        }
    }

    /// <summary>Launches with so many revs, and shifts so many seconds after a rating is reached.</summary>
    static float Drive(CarInfo truck, float launchRpm, GearChangeRating shiftAt, float late, List<int>? greenZones = null)
    {
        var car = new CarPhysics();
        new CarPhysicsSetupCreator(truck, car).InitialiseCarPhysics();
        new OptimalGearChangeSpeedCalculator(car).CalculateGearChangeSpeeds();
        car.ResetPhysics();
        // Holds the launch revs for 150 steps before the clock starts. The throttle is a share of
        // the redline: 3000 of 6000 revs give 0.5.
        for (var step = 0; step < 150; step++)
            Run(car, new DriverInputs { Throttle = launchRpm / car.RedLineRPM });

        car.SpeedMileStoneTimer.Begin();
        var (waited, green) = (0f, 0);
        // The time stays negative until the quarter mile is done. A truck that has not got there
        // after 100 seconds ends the loop and returns that negative value.
        while (car.SpeedMileStoneTimer is { QuarterMileTime: < 0 } timer && timer.CurrentTime() < 100)
        {
            var rating = car.GearChangeLogic.CurrentChangeGearRating();
            green += rating == GearChangeRating.Perfect ? 1 : 0;
            // Counts the time since the rating was reached, and starts again from zero when it
            // drops below or is not set.
            waited = rating >= shiftAt && rating != GearChangeRating.NotSet ? waited + Step : 0;
            // Leaves gear 0 at once. With a delay of 0 the shift comes in the first step that
            // reaches the rating, as one step is already more than 0.
            Run(car, new DriverInputs { Throttle = 1, GearChangeUp = car.GearBox.CurrentGear == 0 || waited > late });
            if (!car.GearUpped || car.GearBox.CurrentGear == 1)
                continue;
            // Steps become milliseconds: at a step of 0.02 seconds, ten green steps would be 200.
            // The shift into first gear is left out above.
            greenZones?.Add((int)MathF.Round(green * Step * 1000));
            green = 0;
        }
        return car.SpeedMileStoneTimer.QuarterMileTime;
    }

    static void Run(CarPhysics car, DriverInputs inputs)
    {
        car.DriverInputs = inputs;
        car.RunCarPhysics(Step);
    }
}
