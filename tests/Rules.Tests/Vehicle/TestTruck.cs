/*
 * Builds the truck that the vehicle tests drive, and the helpers to drive it. Info makes the
 * configuration, Car turns it into a physics object ready at the start line, and Step feeds that
 * object inputs at the fixed time step. Expected numbers in the tests are derived from the values
 * here, so changing one can break tests that never mention it.
 */
using Drayline.Config;
using Drayline.Core.PerformanceIndex;
using Drayline.Physics;
using Velmora.Maths;

namespace Drayline.Rules.Tests.Vehicle;

/// <summary>A truck of the middle class, with every component and part.</summary>
static class TestTruck
{
    public static CarInfo Info(Action<CarInfo>? change = null)
    {
        // Braces without new fill the objects that CarInfo already created, so what is not named
        // here, such as the gear ratios and the 200 ms clutch delay, keeps its default.
        var info = new CarInfo
        {
            Key = "Test",
            PowerFactor = 1,
            baseCarTier = CarTierEnum.TIER_3,
            BaseRedlineRPM = 6500,
            OptimalLaunchRPM = 4000,
            FlyWheelPower = 1500,
            BasePerformanceIndex = 370,
            BaseEngineInfo = { BaseTorqueCurve = Lines((1000, 900), (3500, 1200), (6000, 1080), (7000, 840)), RevLimiterTime = 0.2f },
            BaseChassisInfo = { Mass = 8000, DragCoefficient = 0.6f, Width = 2.5f, Height = 3 },
            BaseGearBoxInfo = { FinalGearRatio = 5.5f, DebugChangeGearAtMPH = [30, 50, 70, 90, 110, 130] },
            BaseTyreDInfo =
            {
                WheelRadius = 0.5f,
                RollingFrictionCoefficient = 0.008f,
                TireTorqueGripMax = 10000,
                FrontAxleDriven = true,
                WheelSpinGripCurve = Lines((0, 1), (5, 0.5f)),
                RPMVsExtraWheelSpinCurve = Lines((1000, 0), (4450, 0), (4500, 2), (7000, 4)),
            },
            BaseNitrousInfo = { Duration = 0, HorsePowerIncrease = 0 },
            CarGearChangeLightRangesInfo = new CarGearChangeLightRangesInfo(),
            Items = new CarComponentTypeEnumCarItemRarityEnumUpgradeInfoDictionary(),
        };
        foreach (var component in CarUpgrades.ValidUpgrades)
        {
            var parts = info.Items[component] = new CarItemRarityEnumUpgradeInfoDictionary();
            // Parts are the same for all rarities and carry the values of one level.
            foreach (var rarity in CarUpgrades.ValidRarities)
                parts[rarity] = Upgrade(component, 0);
            for (byte level = 1; level <= 5; level++)
                info.Components[component].List.Add(Upgrade(component, level));
        }
        // Runs last, so a test can override anything set above, including the component lists.
        change?.Invoke(info);
        return info;
    }

    /// <summary>
    /// The shift speeds are calculated from the car once it is set up, and the reset comes last so
    /// that a test starts from rest. The optional change reaches the configuration before either.
    /// </summary>
    public static CarPhysics Car(Action<CarInfo>? change = null)
    {
        var car = new CarPhysics();
        new CarPhysicsSetupCreator(Info(change), car).InitialiseCarPhysics();
        new OptimalGearChangeSpeedCalculator(car).CalculateGearChangeSpeeds();
        car.ResetPhysics();
        return car;
    }

    public static void Step(this CarPhysics car, DriverInputs inputs = default, int times = 1)
    {
        for (var i = 0; i < times; i++)
        {
            // Set again before each step, so a button given here counts as held for all the steps.
            // Without inputs the pedals are released, and zero times does nothing.
            car.DriverInputs = inputs;
            car.RunCarPhysics(BaseRunCarPhysicsInTightLoop.FixedDeltaTime);
        }
    }

    /// <summary>
    /// Makes a curve of straight pieces by giving a key the slope of the piece on either side. For
    /// (1000, 900), (3500, 1200), (6000, 1080) the middle key arrives with 0.12 and leaves with
    /// -0.048. Points must be in rising order of X, and no two may share one, as Slope divides by
    /// the distance.
    /// </summary>
    public static Velmora.Maths.Curve Lines(params (float X, float Y)[] points)
    {
        var keys = new Keyframe[points.Length];
        for (var i = 0; i < keys.Length; i++)
        {
            // The outer sides of the first and last key have no neighbour and are left flat.
            var before = i > 0 ? Slope(points[i - 1], points[i]) : 0;
            var after = i < keys.Length - 1 ? Slope(points[i], points[i + 1]) : 0;
            keys[i] = new Keyframe(points[i].X, points[i].Y, before, after);
        }
        return new Velmora.Maths.Curve(keys);
    }

    static float Slope((float X, float Y) from, (float X, float Y) to) => (to.Y - from.Y) / (to.X - from.X);

    /// <summary>
    /// The level is only stored and does not scale the values, so levels add up evenly: three tyre
    /// levels give 3 * 400 grip.
    /// </summary>
    static UpgradeInfo Upgrade(CarComponentTypeEnum component, byte level)
    {
        var upgrade = new UpgradeInfo { UpgradeType = component, UpgradeLevel = level };
        switch (component)
        {
            // A flat 60 over the normalised revs from 0 to 1, whereas the turbo below grows from
            // 10 to 50 with the revs.
            case CarComponentTypeEnum.ENGINE: upgrade.TorqueCurveDifference = Velmora.Maths.Curve.Constant(0, 1, 60); break;
            case CarComponentTypeEnum.TURBO: upgrade.TorqueCurveDifference = Lines((0, 10), (1, 50)); break;
            case CarComponentTypeEnum.INTAKE: upgrade.ExtraRPMAvailable = 40; break;
            case CarComponentTypeEnum.NITROUS: (upgrade.NitrousTime, upgrade.NitrousHPBoost) = (0.4f, 60); break;
            // Negative differences are the improvement here and for the gear shift time: less
            // weight, less drag, a shorter shift.
            case CarComponentTypeEnum.BODY: (upgrade.WeightDifference, upgrade.DragCoeffDifference) = (-80, -0.01f); break;
            case CarComponentTypeEnum.TYRES: upgrade.GripDifference = 400; break;
            case CarComponentTypeEnum.TRANSMISSION: upgrade.GearShiftTimeDifference = -15; break;
        }
        return upgrade;
    }
}
