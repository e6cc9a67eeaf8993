/*
 * Checks the path from a truck's parts to its quarter mile time and from there to its index and
 * tier. CarPhysicsSetupCreator applies upgrades, consumables and nitrous to a CarPhysics, the two
 * calculators search for the best shift and nitrous speeds, and CarPerformanceIndexCalculator
 * turns times into indices. Most cases use the test truck, whose round numbers let results be
 * worked out by hand. One test measures the shipped trucks against the index in their
 * configuration.
 */
using Drayline.Config;
using Drayline.Core.PerformanceIndex;
using Drayline.Physics;

namespace Drayline.Rules.Tests.Vehicle;

public class PerformanceIndexTests
{
    [Theory]
    [InlineData(false, false, false, 1, 0, 0)]
    [InlineData(true, false, false, 1.1f, 100, 0)]
    [InlineData(false, true, true, 1.07f, 0, 50)]
    [InlineData(true, true, false, 1.15f, 100, 20)]
    public void OnlyHelpsThatAreActiveAddTorqueAndGrip(bool fettled, bool engine, bool tyres, float torque, int fettleGrip, int grip)
    {
        var car = new CarPhysics();
        new CarPhysicsSetupCreator(TestTruck.Info(), car).InitialiseCarPhysics(new CarUpgradeSetup
        {
            IsFettled = fettled,
            FettleEnginePercent = 10,
            FettleTyreAdd = 100,
            EngineConsumableActive = engine,
            EngConsumableEnginePercent = 5,
            EngConsumableTyreAdd = 20,
            TyreConsumableActive = tyres,
            TyreConsumableEnginePercent = 2,
            TyreConsumableTyreAdd = 30,
        });

        static float Torque(CarPhysics of) => of.Engine.TorqueCurve.EvaluateTorqueAtNormalisedRPM(0.5f);
        // Dividing by the torque of an unaided truck leaves just the factor.
        Assert.Equal(torque, Torque(car) / Torque(TestTruck.Car()), 0.001f);
        Assert.Equal((fettleGrip, grip), (car.Wheels.ExtraFettleGrip, car.ConsumableTyreFactor));
    }

    [Theory]
    [InlineData(1.7f, 1000)]
    [InlineData(4, 890)]
    [InlineData(5.9f, 800)]
    [InlineData(8, 700)]
    [InlineData(10, 633)]
    [InlineData(11, 600)]
    [InlineData(14.5f, 325)]
    [InlineData(19, 100)]
    [InlineData(40, 0)]
    [InlineData(50, 0)]
    public void TheIndexFollowsTheAnchorTimes(float time, int index) =>
        Assert.Equal(index, CarPerformanceIndexCalculator.CalculatePerformanceIndexWorker(time));

    [Theory]
    [InlineData(149, CarTierEnum.TIER_1, 100, 200)]
    [InlineData(200, CarTierEnum.TIER_1, 150, 200)]
    [InlineData(201, CarTierEnum.TIER_2, 200, 300)]
    [InlineData(1000, CarTierEnum.TIER_5, 750, 1000)]
    public void ASharedLimitBelongsToTheLowerTier(int index, CarTierEnum tier, int lower, int upper)
    {
        Assert.Equal(tier, CarPerformanceIndexCalculator.GetCarTierFromPPIndex(index, out var low, out var high));
        Assert.Equal((lower, upper), (low, high));
    }

    [Theory]
    [InlineData(125, 0.25f, 0.25f, 19)]
    [InlineData(175, 0.5f, 0.5f, 17)]
    [InlineData(250, 0.5f, 1, 14)]
    [InlineData(875, 0.5f, 1, 8.45f)]
    public void AnIndexHasItsPlaceInItsTier(int index, float place, float placeOfAFirstTierTruck, float roughTime)
    {
        Assert.Equal(place, CarPerformanceIndexCalculator.GetPPIndexRatioWithinTier(index));
        // Measured against the first tier, an index beyond its upper limit counts as 1 rather than
        // growing past it.
        Assert.Equal(placeOfAFirstTierTruck, CarPerformanceIndexCalculator.GetPPIndexRatioWithinTierIgnoreTierBoundaries(index, CarTierEnum.TIER_1));
        Assert.Equal(roughTime, CarPerformanceIndexCalculator.GetQMTimeForPPIndex(index), 0.001f);
    }

    [Fact]
    public void ShiftingFarTooEarlyCostsTime()
    {
        var car = TestTruck.Car();
        // Has to be measured before the bad speeds replace the good ones in the car.
        var best = QuarterMile(car);
        var shifts = new OptimalGearChangeSpeedCalculator(car);
        shifts.CalculateGearChangeSpeeds();
        shifts.CalculateBadGearChangeSpeeds();

        // The ideal speed of first gear is scaled by 5285 / 6485, about 0.81, so the truck leaves
        // the gear almost a fifth too soon.
        Assert.Equal(shifts.OptimalGearChangeSpeeds[0] * (6485 - 1200) / 6485, car.GearBox.CalculatedOptimalGearChangeMPHArray()[0], 0.01f);
        Assert.True(QuarterMile(car) > best + 0.1f);
    }

    [Fact]
    public void NitrousPaysMostEarlyButOnlyOnceTheTyresHoldIt()
    {
        float BestSpeed(float grip)
        {
            var search = new OptimalNitrousCalculator(TestTruck.Car(info =>
                (info.BaseNitrousInfo.Duration, info.BaseNitrousInfo.HorsePowerIncrease, info.BaseTyreDInfo.TireTorqueGripMax) = (1, 500, grip)));
            search.CalculateOptimalNitrousUsage();
            return search.OptimalNitrousUsageMPH;
        }

        // With ample grip the extra power helps from standstill. With 4500 it would only spin the
        // wheels at first, so the best moment moves to a higher speed.
        Assert.InRange(BestSpeed(grip: 50_000), 0, 5);
        Assert.InRange(BestSpeed(grip: 4500), 20, 95);
    }

    [Fact]
    public void SuperNitrousTakesThePlaceOfTheCommonOne()
    {
        var car = new CarPhysics();
        var setup = new CarPhysicsSetupCreator(TestTruck.Info(info => info.BaseNitrousInfo.SuperNitrousDuration = 6), car);
        setup.InitialiseCarPhysics();
        setup.ApplySuperNitrous(0.5f);
        car.ResetPhysics();

        // The test truck has no common nitrous, so the three seconds are half of the six set
        // above.
        Assert.Equal(3, car.Engine.NitrousTimeLeft);
    }

    [Fact]
    public void ATruckOfKnownPartsNeedsItsKnownTime()
    {
        var stock = TruckPerformance.Of(TestTruck.Info(), new CarUpgradeSetup());

        Assert.Equal(13.48f, stock.QuarterMileTime, 0.15f);
        Assert.InRange(stock.Index, 368, 386);
    }

    [Fact]
    public void EveryTruckOfTheGameDrivesAsItsIndexPromises()
    {
        // The key is part of the compared pair so that a failure names the truck.
        foreach (var (key, truck) in Shipped.Config.Cars)
            Assert.Equal((key, truck.BasePerformanceIndex), (key, TruckPerformance.Of(truck, new CarUpgradeSetup()).Index));
    }

    [Theory]
    [InlineData(CarComponentTypeEnum.ENGINE)]
    [InlineData(CarComponentTypeEnum.TURBO)]
    [InlineData(CarComponentTypeEnum.NITROUS)]
    [InlineData(CarComponentTypeEnum.BODY)]
    [InlineData(CarComponentTypeEnum.TRANSMISSION)]
    public void LevelsAndPartsMakeTheTruckFaster(CarComponentTypeEnum component)
    {
        var truck = TestTruck.Info();
        var stock = TruckPerformance.Of(truck, new CarUpgradeSetup());
        var upgraded = new CarUpgradeSetup();
        upgraded.UpgradeStatus[component] = 3;
        var fast = TruckPerformance.Of(truck, upgraded);
        // The level stays at 3, so any further gain comes from the two parts alone.
        upgraded.ItemStatus[(component, CarItemRarityEnum.Epic)].Count = 2;
        var faster = TruckPerformance.Of(truck, upgraded);

        Assert.True(fast.QuarterMileTime < stock.QuarterMileTime);
        Assert.True(faster.QuarterMileTime < fast.QuarterMileTime);
    }

    [Fact]
    public void ATruckThatNeverArrivesIsTheWorstOfAll()
    {
        // With neither axle driven no force moves the truck. The run must still end, and it yields
        // this fixed pair instead of a time.
        var stuck = TruckPerformance.Of(TestTruck.Info(info => info.BaseTyreDInfo.RearAxleDriven = info.BaseTyreDInfo.FrontAxleDriven = false), new CarUpgradeSetup());

        Assert.Equal(new TruckPerformance(0, -1), stuck);
    }

    [Fact]
    public void TakingAnUpgradeAwayRestoresTheTruck()
    {
        var car = new CarPhysics();
        var setup = new CarPhysicsSetupCreator(TestTruck.Info(), car);
        setup.InitialiseCarPhysics();
        setup.SetStatsPriorToUpgrade();
        foreach (var component in CarUpgrades.ValidUpgrades)
        {
            // The last argument turns adding into taking away. Levels 1 to 5 of a component are
            // applied and removed again before the next one is touched.
            setup.ProcessUpgrades(component, 1, 5, false);
            setup.ProcessUpgrades(component, 1, 5, true);
        }
        setup.SetStatsAfterUpgrade();

        Assert.Equal(1500, setup.PriorToUpgradeHP);
        Assert.Equal(setup.PriorToUpgradeHP, setup.NewPeakHP);
        Assert.Equal(setup.PriorToUpgradeWeight, setup.NewWeight);
        Assert.Equal(setup.PriorToUpgradeGrip, setup.NewGrip);
        Assert.Equal(setup.PriorToUpgradeGearShiftTime, setup.NewGearShiftTime);
        // Catches an intake that is not fully undone, as its five levels offer 5 * 40 RPM on top.
        Assert.Equal(6500, car.RedLineRPM);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void LevelsCountFromOneWhetherOrNotTheListHoldsTheStockTruck(bool withStock)
    {
        var car = new CarPhysics();
        var info = TestTruck.Info();
        var setup = new CarPhysicsSetupCreator(info, car);
        setup.InitialiseCarPhysics();
        var levels = info.Components[CarComponentTypeEnum.TYRES].List;
        if (withStock)
            levels.Insert(0, new UpgradeInfo { IsStock = true, GripDifference = 9999 });
        setup.ProcessUpgrades(levels, 1, 3, false);

        Assert.Equal(10000 + 3 * 400, car.TireInfo.TireTorqueGripMax);
        // The range stops at the last level present, so this adds all five again: with the three
        // from before that makes 8 * 400 on top of 10000.
        setup.ProcessUpgrades(levels, 1, 99, false);
        Assert.Equal(10000 + 8 * 400, car.TireInfo.TireTorqueGripMax);
    }

    /// <summary>
    /// InitialiseCarPhysics is not called here, so the run uses the car as the caller left it,
    /// including its shift speeds.
    /// </summary>
    static float QuarterMile(CarPhysics car) => new CarPhysicsSetupCreator(TestTruck.Info(), car).CalculatePerformanceIndex().QuarterMileTime;
}
