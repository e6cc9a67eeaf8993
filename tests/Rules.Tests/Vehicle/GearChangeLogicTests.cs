/*
 * Checks how shifts and launches are rated, when the driver is told, and what a bad launch costs.
 * The tests drive the test truck step by step and listen to the events of its GearChangeLogic, or
 * read its current rating between steps. Revs in neutral rise by 120 a step from 1000, so the
 * number of revving steps before a launch fixes its rating.
 */
using Drayline.Physics;

namespace Drayline.Rules.Tests.Vehicle;

public class GearChangeLogicTests
{
    [Theory]
    [InlineData(0, GearChangeRating.SlowLaunch)]
    [InlineData(18, GearChangeRating.OkayLaunch)]
    [InlineData(22, GearChangeRating.GoodLaunch)]
    [InlineData(25, GearChangeRating.PerfectLaunch)]
    [InlineData(28, GearChangeRating.GoodLaunch)]
    [InlineData(32, GearChangeRating.WheelspinLaunch)]
    public void ALaunchIsRatedByTheRevsThatTheDriverSaw(int revvingSteps, GearChangeRating rating)
    {
        var car = TestTruck.Car();
        GearChangeRating? told = null;
        car.GearChangeLogic.FireGearChangeUpEvent += value => told = value;
        // 120 RPM a step from 1000; the launch window is 3550 to 4450 and perfect from 3775 to 4225.
        car.Step(new DriverInputs { Throttle = 1 }, revvingSteps);
        // Zero revving steps would make the launch the very first step, so one idle step goes
        // before it and leaves the revs at 1000.
        if (revvingSteps == 0)
            car.Step();
        car.Step(new DriverInputs { Throttle = 1, GearChangeUp = true });

        Assert.Equal(rating, told);
        Assert.Equal(rating, car.LastGearChangeRating);
    }

    [Fact]
    public void OnlyALaunchBelowTheGoodRevsLosesTime()
    {
        float SecondsFrom(int revvingSteps)
        {
            // A slow launch clutch of 600 ms takes 30 steps instead of the usual ten, which makes
            // the loss easy to measure.
            var car = TestTruck.Car(static info => info.BaseGearBoxInfo.ClutchDelaySlowLaunch = 600);
            car.Step(new DriverInputs { Throttle = 1 }, revvingSteps);
            car.Step(new DriverInputs { Throttle = 1, GearChangeUp = true });
            // Starts at one because the launch step above counts towards the time.
            var steps = 1;
            for (; car.DistanceTravelled < 20; steps++)
                car.Step(new DriverInputs { Throttle = 1 });
            return steps * 0.02f;
        }
        // The launches leave at 1120, 2800, 3640 and 4000 RPM. Only the first two lie below the
        // window that opens at 3550.
        var (slow, fair, good, perfect) = (SecondsFrom(1), SecondsFrom(15), SecondsFrom(22), SecondsFrom(25));

        // Equal to within one step of 0.02 seconds, since good and perfect launches cost the same.
        Assert.Equal(perfect, good, 0.021f);
        Assert.True(fair > good + 0.05f && slow > fair + 0.05f, $"{slow} {fair} {good} {perfect}");
    }

    [Fact]
    public void ASpoiltLaunchCannotBeMadeUpFor()
    {
        var car = TestTruck.Car();
        var told = new List<GearChangeRating>();
        car.GearChangeLogic.FireGearChangeUpEvent += told.Add;
        car.Step();
        car.Step(new DriverInputs { Throttle = 1, GearChangeUp = true });
        // Shifting down has to wait, because requests are refused while the clutch is closing.
        while (car.GearBox.IsGearShifting)
            car.Step();
        car.Step(new DriverInputs { GearChangeDown = true });
        Assert.Equal(0, car.GearBox.CurrentGear);
        // These revs would earn a perfect rating if the launch were still open to be rated.
        while (car.Engine.CurrentRPM < car.OptimalLaunchRPM)
            car.Step(new DriverInputs { Throttle = 1 });
        car.Step(new DriverInputs { Throttle = 1, GearChangeUp = true });

        // The second launch still raises the event, but with NotSet, so listeners must expect that
        // value.
        Assert.Equal([GearChangeRating.SlowLaunch, GearChangeRating.NotSet], told);
    }

    [Fact]
    public void RatingsOfAGearRiseToPerfectAndFallToLate()
    {
        var car = TestTruck.Car();
        car.Step(new DriverInputs { Throttle = 1, GearChangeUp = true });
        var seen = new List<GearChangeRating>();
        for (var i = 0; i < 400; i++)
        {
            car.Step(new DriverInputs { Throttle = 1 });
            var rating = car.GearChangeLogic.CurrentChangeGearRating();
            // Only changes are recorded, and NotSet is skipped, so the list shows the order of the
            // ratings and not how long they last.
            if (rating != GearChangeRating.NotSet && (seen.Count == 0 || seen[^1] != rating))
                seen.Add(rating);
        }

        Assert.Equal(
            [GearChangeRating.VeryEarly, GearChangeRating.Early, GearChangeRating.Good, GearChangeRating.Perfect,
                GearChangeRating.Good, GearChangeRating.Late],
            seen);
        Assert.True(car.GearChangeLogic.ShouldShowLateMessage);
    }

    [Fact]
    public void SpinningWheelsCallForNoShiftBeforeTheTruckIsFastEnough()
    {
        // So heavy that the wheels spin for seconds.
        var car = TestTruck.Car(static info => info.BaseChassisInfo.Mass = 30_000);
        car.Step(new DriverInputs { Throttle = 1 }, 60);
        car.Step(new DriverInputs { Throttle = 1, GearChangeUp = true });
        var (spun, calledAt) = (false, new List<float>());
        // Ends once third gear is reached. The 3000 steps, one minute of driving, only keep a
        // truck that never shifts from looping forever.
        for (var i = 0; i < 3000 && car.GearBox.CurrentGear < 3; i++)
        {
            // Read before the step, because the same answer decides both the recorded speed and
            // the shift requested below.
            var isPerfect = car.GearChangeLogic.CurrentChangeGearRating() == GearChangeRating.Perfect;
            // However long they have spun, the truck is not late before its own speed is.
            Assert.False(car.GearChangeLogic.ShouldShowLateMessage);
            // Speeds are listed from first gear at index 0, hence the minus one. A share of 1
            // means the truck itself moves at the ideal shift speed.
            if (isPerfect)
                calledAt.Add(car.SpeedMPH / car.GearBox.CalculatedOptimalGearChangeMPHArray()[car.GearBox.CurrentGear - 1]);
            // Proves that the hard case occurred: spinning wheels held the engine within 200 RPM
            // of the red line, where the revs alone would suggest a shift.
            spun |= car.Wheels.WheelSpin > 0 && car.Engine.CurrentRPM > car.RedLineRPM - 200;
            car.Step(new DriverInputs { Throttle = 1, GearChangeUp = isPerfect });
        }

        Assert.True(spun);
        Assert.Equal(2, calledAt.Count);
        Assert.All(calledAt, static share => Assert.InRange(share, 0.95f, 1.02f));
    }

    [Fact]
    public void EachRegionIsToldOnce()
    {
        var car = TestTruck.Car();
        var regions = new List<RPMRegion>();
        car.GearChangeLogic.FireEnterRPMRegionEvent += (region, _) => regions.Add(region);
        // 36 steps end at 5320 RPM, beyond the window. The good region is passed on both sides of
        // the perfect one and so is told twice, but not again on the steps within it.
        car.Step(new DriverInputs { Throttle = 1 }, 36);

        Assert.Equal(
            [RPMRegion.LaunchSlow, RPMRegion.LaunchGood, RPMRegion.LaunchPerfect, RPMRegion.LaunchGood, RPMRegion.LaunchWheelspin],
            regions);
    }
}
