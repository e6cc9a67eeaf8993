using Drayline.Core.PerformanceIndex;
using Drayline.MVVM;
using Drayline.MVVM.Models;
using Drayline.Physics;

namespace Drayline.Debugging;

/// <summary>Drives a truck of the player over a mile, with all its upgrades and without a picture.</summary>
public sealed class DynoTest
{
    public DynoTestResults Run(CarModel carModel)
    {
        var info = carModel.CarInfo ?? throw new InvalidOperationException($"The configuration has no truck {carModel.ConfigKey}.");
        var truck = new CarPhysics();
        var setup = new CarPhysicsSetupCreator(info, truck);
        setup.InitialiseCarPhysics();
        setup.ApplyCarUpgrades(carModel.Components);
        new OptimalGearChangeSpeedCalculator(truck).CalculateGearChangeSpeeds();

        var run = new BaseRunCarPhysicsInTightLoop(truck) { DistanceOfTest = PhysicsConstants.MILE, StartRevRPM = info.OptimalLaunchRPM };
        run.StartTightLoopRun();
        run.Execute(BaseRunCarPhysicsInTightLoop.MAX_NUM_FRAMES);

        var times = run.SpeedMileStoneTimer;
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
