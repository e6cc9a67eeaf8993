/*
 * Drives a whole simulated truck through fixed 0.02 second steps and checks what can be observed
 * from outside: revs, clutch, gears, nitrous, wheel spin and distance. TestTruck.Car supplies a
 * truck that is set up and reset, and its Step extension feeds the same inputs for a number of
 * steps. Step counts therefore stand for times, and many expected numbers are a duration divided
 * by 0.02.
 */
using Drayline.Physics;

namespace Drayline.Rules.Tests.Vehicle;

public class CarPhysicsTests
{
    static readonly DriverInputs fullThrottle = new() { Throttle = 1 };
    static readonly DriverInputs launch = new() { Throttle = 1, GearChangeUp = true };

    [Fact]
    public void ATruckWithoutADriverStaysWhereItIs()
    {
        var car = TestTruck.Car();
        car.Step();
        Assert.True(car.Started);
        car.Step(times: 50);

        Assert.False(car.Started);
        Assert.Equal(0, car.DistanceTravelled);
        Assert.Equal(car.IdleRPM, car.Engine.CurrentRPM);
        // The timer also runs while the truck stands still: 51 steps make 1.02 seconds.
        Assert.Equal(51 * 0.02f, car.SpeedMileStoneTimer.CurrentTime(), 1e-4f);
    }

    [Fact]
    public void InNeutralTheRevLimiterBouncesTheRevsBelowTheRedLine()
    {
        var car = TestTruck.Car();
        // Revs climb 120 a step from 1000, so the red line of 6500 is reached after about 46 steps
        // and the limiter is long at work when measuring starts.
        car.Step(fullThrottle, 200);
        var lowest = float.MaxValue;
        var highest = 0f;
        for (var i = 0; i < 50; i++)
        {
            car.Step(fullThrottle);
            lowest = MathF.Min(lowest, car.Engine.CurrentRPM);
            highest = MathF.Max(highest, car.Engine.CurrentRPM);
        }

        // The peak must equal the red line exactly, so the revs are held at it and never
        // overshoot.
        Assert.Equal(car.RedLineRPM, highest);
        Assert.InRange(lowest, car.RedLineRPM - 400, car.RedLineRPM - 50);
    }

    [Fact]
    public void TheClutchClosesInTenStepsAndRefusesShiftsUntilThen()
    {
        var car = TestTruck.Car();
        car.Step(launch);
        car.Step(fullThrottle, 60);
        // The default clutch delay of 200 ms is ten steps. This shift is the first of them, the
        // eight below bring the clutch to about 0.9, and the tenth closes it.
        car.Step(launch);
        Assert.True(car.GearUpped);
        Assert.Equal(2, car.GearBox.CurrentGear);

        // The shift button stays down here, yet the gear remains 2 because a closing clutch
        // refuses the request.
        car.Step(launch, 8);
        Assert.False(car.GearUpped);
        Assert.Equal(2, car.GearBox.CurrentGear);
        Assert.InRange(car.GearBox.Clutch, 0.85f, 0.95f);

        car.Step(fullThrottle);
        Assert.Equal(1, car.GearBox.Clutch, 1e-5f);
    }

    [Fact]
    public void TheLastRatioIsNeverReachedByShifting()
    {
        var car = TestTruck.Car();
        // A round lasts 13 steps, longer than the ten the clutch needs, so no request is lost to a
        // shift still in progress. Twenty rounds are far more than there are gears.
        for (var i = 0; i < 20; i++)
        {
            car.Step(launch);
            car.Step(fullThrottle, 12);
        }

        Assert.Equal(6, car.GearBox.NumGears);
        Assert.Equal(5, car.GearBox.CurrentGear);
    }

    [Theory]
    [InlineData(false, 25, 0)]
    [InlineData(true, 10, 0.3f)]
    public void NitrousBurnsToItsEndUnlessItFollowsTheButton(bool continuous, int burningSteps, float left)
    {
        var car = TestTruck.Car(info => info.BaseNitrousInfo.Duration = 0.5f);
        car.NitrousInfo.IsContinuous = continuous;
        var uses = 0;
        car.NitrousUsed += () => uses++;
        car.Step(launch);
        var burning = 0;
        for (var i = 0; i < 60; i++)
        {
            car.Step(new DriverInputs { Throttle = 1, Nitrous = i < 10 });
            burning += car.IsUsingNitrous ? 1 : 0;
        }

        // Holding the button for ten steps counts as one use.
        Assert.Equal(1, uses);
        // One step of slack covers rounding when 0.02 is taken off repeatedly. The time left may
        // also end slightly below zero, hence the Max below.
        Assert.InRange(burning, burningSteps, burningSteps + 1);
        Assert.Equal(left, MathF.Max(0, car.Engine.NitrousTimeLeft), 0.021f);
    }

    [Fact]
    public void TheTyresLimitWhatTheEngineCanDo()
    {
        var grip = TestTruck.Car();
        var slick = TestTruck.Car(info => info.BaseTyreDInfo.TireTorqueGripMax = 2000);
        foreach (var car in new[] { grip, slick })
        {
            car.Step(launch);
            car.Step(fullThrottle, 100);
        }

        Assert.Equal(0, grip.Wheels.WheelSpin);
        Assert.True(slick.Wheels.WheelSpin > 0);
        // Force times wheel radius is torque at the axle, which may not exceed what the powered
        // tyres can hold.
        Assert.True(slick.DriveForceMagnitude * slick.TireInfo.WheelRadius <= slick.Wheels.GetTotalPoweredTyreTorque());
        Assert.True(slick.DistanceTravelled < grip.DistanceTravelled * 0.9f);
    }

    [Theory]
    [InlineData(20, false)]
    [InlineData(40, true)]
    public void ALaunchAboveTheWindowSpinsTheWheelsThroughFirstGear(int revvingSteps, bool spins)
    {
        var car = TestTruck.Car();
        // 20 steps bring the engine to 3400 RPM, 40 to 5800.
        car.Step(fullThrottle, revvingSteps);
        car.Step(launch);
        car.Step(fullThrottle, 50);

        // The launch window ends at 4450 RPM, where the extra wheel spin curve of the test truck
        // leaves zero. 3400 lies below it and 5800 well above.
        Assert.Equal(spins, car.WheelSpinDistance > 1);
        Assert.Equal(spins, car.HasHadWheelSpinStart);
    }

    [Fact]
    public void TheHandBrakeStopsATruckThatRolls()
    {
        var car = TestTruck.Car();
        car.Step(launch);
        car.Step(fullThrottle, 100);
        var speed = car.SpeedMS;
        // Half a second without throttle. The brake also has to open the clutch, as the last
        // assertion shows.
        car.Step(new DriverInputs { HandBrake = 1 }, 25);

        Assert.True(car.SpeedMS < speed - 4);
        Assert.Equal(0, car.GearBox.Clutch);
    }

    [Fact]
    public void AResetTruckDrivesTheSameRunAgain()
    {
        var car = TestTruck.Car();
        float[] Run()
        {
            // The first run starts from a fresh truck and the second from one that has just been
            // driven, so any state the reset forgets makes the two differ. Speeds are compared
            // without tolerance.
            car.ResetPhysics();
            var speeds = new float[300];
            for (var i = 0; i < speeds.Length; i++)
            {
                car.Step(new DriverInputs { Throttle = 1, GearChangeUp = i % 70 == 20, Nitrous = i > 200 });
                speeds[i] = car.SpeedMS;
            }
            return speeds;
        }

        Assert.Equal(Run(), Run());
    }

    [Fact]
    public void AStepAllocatesNothing()
    {
        var car = TestTruck.Car();
        // Whatever is allocated once on first use happens in these steps, before the counter is
        // read.
        car.Step(launch, 10);
        var before = GC.GetAllocatedBytesForCurrentThread();
        car.Step(launch, 200);

        Assert.Equal(before, GC.GetAllocatedBytesForCurrentThread());
    }
}
