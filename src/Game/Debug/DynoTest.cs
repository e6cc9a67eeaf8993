/*
 * Runs a truck through the race physics over one mile and copies the measured times and speeds
 * into a DynoTestResults. The whole drive happens inside the call to Run, so the results are
 * complete when it returns.
 */
using Drayline.Core.PerformanceIndex;
using Drayline.MVVM;
using Drayline.MVVM.Models;

namespace Drayline.Debugging;

/// <summary>Drives a truck of the player over a mile, with all its upgrades and without a picture.</summary>
public sealed class DynoTest
{
    public DynoTestResults Run(CarModel carModel)
    {
        // CarInfo is null when the configuration lacks the truck, and the run stops here with its
        // key.
        var info = carModel.CarInfo ?? throw new InvalidOperationException($"The configuration has no truck {carModel.ConfigKey}.");
        // The upgrades are read anew for each run, so a repeated test reflects what was fitted
        // since.
        var times = BaseRunCarPhysicsInTightLoop.Drive(info, carModel.GetUpgradeSetup(), PhysicsConstants.MILE).SpeedMileStoneTimer;
        return new DynoTestResults
        {
            From0To60MPH = times.TimeTo60,
            From0To100MPH = times.TimeTo100,
            From0To150MPH = times.TimeTo150,
            From0To200MPH = times.TimeTo200,
            QuaterTime = times.QuarterMileTime,
            HalfTime = times.HalfMileTime,
            MileTime = times.MileTime,
            QuaterSpeed = times.SpeedAtQuarter,
            HalfSpeed = times.SpeedAtHalf,
            MileSpeed = times.SpeedAtMile,
            TopSpeed = times.SpeedAtMile,
        };
    }
}
