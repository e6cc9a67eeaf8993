/*
 * Drives a truck down a straight distance step by step and returns its time. The constructor sets
 * up one CarPhysics with its upgrades, and every race resets and uses it again, so one instance
 * can run only one race at a time. Drive acts as a person with given Hands and luck, DriveAsRival
 * as the computer opponent; both hand their throttle and inputs to Run, which does the countdown,
 * the race and the timing.
 */
using Drayline.Config;
using Drayline.Core.PerformanceIndex;
using Drayline.Physics;

namespace Drayline.Fixtures;

/// <summary>A driven race, with what the backend pays for.</summary>
public readonly record struct Drive(float Seconds, bool PerfectStart, int PerfectShifts, int GoodShifts);

/// <summary>Races without a picture, in the game's own vehicle model.</summary>
public sealed class RaceDriving
{
    const float Step = BaseRunCarPhysicsInTightLoop.FixedDeltaTime;

    // A stock truck needs less than a minute and a half for a mile.
    const int MostSteps = 9000;
    /// <summary>
    /// Three seconds, cut to whole steps.
    /// </summary>
    const int CountDownSteps = (int)(3 / Step);

    readonly CarPhysics car = new();
    readonly int distance;

    public RaceDriving(CarInfo truck, CarUpgradeSetup upgrades, int distance)
    {
        this.distance = distance;
        var setup = new CarPhysicsSetupCreator(truck, car);
        setup.InitialiseCarPhysics();
        setup.ApplyCarUpgrades(upgrades);
        // Comes after the upgrades, so that the shift speeds Drive reads fit the finished truck.
        new OptimalGearChangeSpeedCalculator(car).CalculateGearChangeSpeeds();
    }

    /// <summary>A person, who is lucky or not.</summary>
    public Drive Drive(Hands hands, Random luck)
    {
        int perfect = 0, good = 0;
        var perfectStart = false;
        // Run calls this at every upward gear change, the launch included. Other ratings count for
        // nothing.
        void Rate(GearChangeRating rating)
        {
            perfectStart |= rating == GearChangeRating.PerfectLaunch;
            perfect += rating == GearChangeRating.Perfect ? 1 : 0;
            good += rating == GearChangeRating.Good ? 1 : 0;
        }

        // One draw picks the kind of launch. With 0.78 good and 0.16 slow, a draw below 0.78 lands
        // near the best revs, one below 0.94 has 700 too few, and the rest has 650 too many.
        var place = luck.NextSingle();
        var revs = car.OptimalLaunchRPM + (place < hands.GoodLaunches ? (luck.NextSingle() * 2 - 1) * hands.LaunchSpread
            : place < hands.GoodLaunches + hands.SlowLaunches ? -700 : 650);
        // A little before the best moment, somebody in a hurry shifts by a remembered speed.
        var late = hands.Late + hands.LateSpread * Bell(luck);
        // Seconds until the planned shift; null while none is planned.
        float? shiftIn = null;
        var seconds = Run(_ => revs / car.Engine.RedLineRPM, Rate, () => new DriverInputs { Throttle = 1, GearChangeUp = Shifts(), Nitrous = OpponentDriving.IsTimeForNitrous(car) });
        return new Drive(seconds, perfectStart, perfect, good);

        bool Shifts()
        {
            // Gear 0 is left at once, which is the launch, and the last gear has nothing above it.
            var gear = car.GearBox.CurrentGear;
            if (gear == 0)
                return true;
            if (gear >= car.GearBox.NumGears - 1)
                return false;
            var best = car.GearBox.CalculatedOptimalGearChangeMPHArray()[gear - 1];
            // A negative lateness lowers the speed to shift at: -0.1 gives 95 % of the best, and
            // -0.5 or less gives 75 %. A positive one waits for the best speed and then counts
            // down.
            if (shiftIn is null && car.SpeedMPH > best * (1 + Math.Max(-0.25f, Math.Min(0, late / 2))))
                shiftIn = Math.Max(0, late);
            // The countdown begins in the same step, so a wait of zero shifts at once.
            if (shiftIn is null || (shiftIn -= Step) > 0)
                return false;
            shiftIn = null;
            // Each shift draws its own lateness. With a spread of 0.13 around 0.18 it lies between
            // -0.21 and 0.57 seconds.
            late = hands.Late + hands.LateSpread * Bell(luck);
            return true;
        }
    }

    /// <summary>The opponent of the career, who always drives the same.</summary>
    /// <param name="isWeak">The opponent brakes for a beginner.</param>
    public float DriveAsRival(bool isWeak) => Run(left => OpponentDriving.ThrottleAtTheLine(car, left), null, () => OpponentDriving.Inputs(car, isWeak));

    /// <summary>
    /// Returns infinity if the truck has not arrived after MostSteps. Without a rate nothing
    /// listens to the gear changes.
    /// </summary>
    float Run(Func<float, float> throttleAtTheLine, Action<GearChangeRating>? rate, Func<DriverInputs> driver)
    {
        car.ResetPhysics();
        ChangeGearUpEventDelegate? listener = rate is null ? null : new(rate);
        car.GearChangeLogic.FireGearChangeUpEvent += listener;
        // The throttle function gets the seconds left, from about three down to one step. The
        // clock starts only after this loop.
        for (var left = CountDownSteps; left > 0; left--)
        {
            car.DriverInputs = new DriverInputs { Throttle = throttleAtTheLine(left * Step) };
            car.RunCarPhysics(Step);
        }
        try
        {
            for (var i = 1; i <= MostSteps; i++)
            {
                car.DriverInputs = driver();
                car.RunCarPhysics(Step);
                // The line is mostly crossed within a step, so the time for the way beyond it is
                // taken off: 0.3 m too far at 60 m/s makes 0.005 s less.
                if (car.DistanceTravelled >= distance)
                    return i * Step - (car.DistanceTravelled - distance) / car.SpeedMS;
            }
            return float.PositiveInfinity;
        }
        finally
        {
            // The car outlives the race, and a listener left on it would go on counting in the
            // next one.
            car.GearChangeLogic.FireGearChangeUpEvent -= listener;
        }
    }

    // About the bell curve, between -3 and 3.
    static float Bell(Random luck)
    {
        // Twelve draws between 0 and 1 have a mean of 6 and a variance of 1, so the sum less 6 has
        // a mean of 0 and a spread of 1.
        var sum = -6f;
        for (var i = 0; i < 12; i++)
            sum += luck.NextSingle();
        return Math.Clamp(sum, -3, 3);
    }
}
