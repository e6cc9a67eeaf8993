/*
 * Drives one truck without upgrades through the physics in a tight loop and keeps the figures of
 * that run. StartRun does the driving and overwrites the figures together; they describe the
 * CarInfo set at that moment, so after a new one is set they stay those of the earlier truck until
 * the next run. The levels in TightLoopCarSetup do not enter StartRun; FillInUpgradeSetup copies
 * them into a setup that the caller owns.
 */
using Drayline.Config;
using Drayline.Physics;

namespace Drayline.Core.PerformanceIndex;

/// <summary>Measures a truck as it leaves the factory, over up to five miles. Figures are -1 until it has run.</summary>
public sealed class TightLoopRun(CarInfo carInfo)
{
    /// <summary>Metres.</summary>
    const float Distance = 8046.5f;

    public CarInfo CarInfo { get; set; } = carInfo;
    public TightLoopRunCarSetup TightLoopCarSetup { get; } = new();

    /// <summary>Seconds.</summary>
    public float QuarterMileTime { get; private set; } = -1;
    public float HalfMileTime { get; private set; } = -1;
    public float TimeTo60 { get; private set; } = -1;
    public float TimeTo100 { get; private set; } = -1;

    public int MinHP { get; private set; } = -1;
    public int MaxHP { get; private set; } = -1;

    /// <summary>Miles per hour.</summary>
    public int TopSpeed { get; private set; } = -1;

    /// <summary>Nothing in the game uses it today.</summary>
    public void ResetForNewCar() => QuarterMileTime = HalfMileTime = -1;

    /// <summary>Nothing in the game uses it today.</summary>
    public void FillInUpgradeSetup(CarUpgradeSetup setup)
    {
        var chosen = TightLoopCarSetup;
        setup.CarDBKey = CarInfo.Key ?? "";
        // The cast drops the fraction before the clamp, so a level of 2.9 counts as 2 and a
        // negative one ends at 0.
        foreach (var (component, level) in chosen.UpgradeLevels)
            setup.UpgradeStatus[component] = Math.Clamp((int)level, 0, UpgradeInfo.NUM_UPGRADE_LEVELS);
        (setup.IsFettled, setup.EngineConsumableActive, setup.TyreConsumableActive, setup.NitrousConsumableActive) =
            (chosen.MechanicActive, chosen.EngineConsumableActive, chosen.TyreConsumableActive, chosen.NitrousConsumableActive);
    }

    /// <returns>The quarter-mile time.</returns>
    public float StartRun()
    {
        var truck = BaseRunCarPhysicsInTightLoop.Drive(CarInfo, CarUpgradeSetup.NullCarSetup, Distance);
        // Marks that the truck did not reach within the distance are still -1 here and are copied
        // as such.
        var times = truck.SpeedMileStoneTimer;
        (QuarterMileTime, HalfMileTime, TimeTo60, TimeTo100) = (times.QuarterMileTime, times.HalfMileTime, times.TimeTo60, times.TimeTo100);
        MinHP = truck.Engine.HorsePowerAtIdle();
        // MathF.Round takes halves to the even neighbour: 412.5 becomes 412.
        MaxHP = (int)MathF.Round(truck.HorsePowerDisplayRatio * truck.Engine.CalculatePeakHorsePower());
        TopSpeed = (int)MathF.Round(truck.MaxSpeedMPH);
        return QuarterMileTime;
    }
}
