/*
 * Checks that configuration data can be copied, upgraded and reset without side effects. The copy
 * test writes through nested objects and into an array element, so a clone that shared any of
 * these would change the defaults asserted on the first object.
 */
using Drayline.Config;
using Drayline.Core.PerformanceIndex;
using Drayline.Physics;

namespace Drayline.Rules.Tests.Trucks;

public class CarInfoTests
{
    [Fact]
    public void ACopyMayBeTunedWithoutTouchingTheConfiguration()
    {
        var truck = new CarInfo();
        var copy = truck.Clone();

        copy.BaseGearBoxInfo.GearRatios[0] = 9;
        copy.BaseGearBoxInfo.ClutchDelay = 1;
        copy.BaseChassisInfo.Mass = 1;
        copy.BaseEngineInfo.EngineRevRate = 1;
        copy.BaseTyreDInfo.TireTorqueGripMax = 1;
        copy.BaseNitrousInfo.Duration = 1;

        Assert.Equal(3.82f, truck.BaseGearBoxInfo.GearRatios[0]);
        Assert.Equal(200, truck.BaseGearBoxInfo.ClutchDelay);
        Assert.Equal(1500, truck.BaseChassisInfo.Mass);
        Assert.Equal(4000, truck.BaseEngineInfo.EngineRevRate);
        Assert.Equal(7000, truck.BaseTyreDInfo.TireTorqueGripMax);
        Assert.Equal(0.2f, truck.BaseNitrousInfo.Duration);
    }

    [Fact]
    public void AStockSetupKnowsEveryComponentAndPart()
    {
        var setup = CarUpgradeSetup.NullCarSetup;

        // Seven components times three rarities give the 21 part entries.
        Assert.Equal(7, setup.UpgradeStatus.Count);
        Assert.Equal(21, setup.ItemStatus.Count);
        Assert.False(setup.IsFullyUpgraded);

        // Levels alone decide this: the part counts stay as they were, and level 5 in all
        // components is enough.
        foreach (var component in CarUpgrades.ValidUpgrades)
            setup.UpgradeStatus[component] = 5;
        Assert.True(setup.IsFullyUpgraded);
    }

    [Fact]
    public void ResettingAnUpgradeKeepsItsRedLine()
    {
        // Red line, grip and level all start non-zero, so the assertion can tell a kept value from
        // a cleared one.
        var upgrade = new UpgradeInfo { ExtraRPMAvailable = 300, GripDifference = 20, UpgradeLevel = 2 };
        upgrade.Reset();

        Assert.Equal((300f, 0f, 0), (upgrade.ExtraRPMAvailable, upgrade.GripDifference, (int)upgrade.UpgradeLevel));
    }
}
