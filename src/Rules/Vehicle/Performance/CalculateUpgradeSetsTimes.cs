using Drayline.Config;
using Drayline.MVVM;
using Drayline.Physics;

namespace Drayline.Core.PerformanceIndex;

/// <param name="QmTime">Seconds over the quarter mile.</param>
/// <param name="HmTime">Seconds over the half mile.</param>
public sealed record UpgradeSetTime(Dictionary<CarComponentTypeEnum, int> UpgradeLevel, float QmTime, float HmTime);

public sealed record HumanUpgradeSetTimes(string CarName, List<UpgradeSetTime> Times);

/// <summary>What trucks do with all components at the same level, from the stock truck to the last stage.</summary>
public sealed class CalculateUpgradeSetsTimes
{
    public List<HumanUpgradeSetTimes> Results { get; } = [];

    public void Add(CarInfo truck) =>
        Results.Add(new(truck.Key ?? "", [.. Enumerable.Range(0, UpgradeInfo.NUM_UPGRADE_LEVELS + 1).Select(level => Measure(truck, level))]));

    static UpgradeSetTime Measure(CarInfo truck, int level)
    {
        var setup = new CarUpgradeSetup { UpgradeStatus = CarUpgrades.ValidUpgrades.ToDictionary(static part => part, _ => level) };
        var times = BaseRunCarPhysicsInTightLoop.Drive(truck, setup, PhysicsConstants.MILE).SpeedMileStoneTimer;
        return new(setup.UpgradeStatus, times.QuarterMileTime, times.HalfMileTime);
    }
}
