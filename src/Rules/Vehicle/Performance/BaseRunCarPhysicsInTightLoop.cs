using Drayline.Config;
using Drayline.MVVM;
using Drayline.Physics;

namespace Drayline.Core.PerformanceIndex;

/// <summary>Drives a truck by itself, without a picture, as fast as the computer can.</summary>
public class BaseRunCarPhysicsInTightLoop(CarPhysics carPhysics)
{
    /// <summary>100 seconds of driving.</summary>
    public const int MAX_NUM_FRAMES = 5000;

    /// <summary>Seconds of a physics step.</summary>
    public const float FixedDeltaTime = 0.02f;

    bool isFirstFrame;
    bool isZerothFrame;

    public bool AutoFireNitrous { get; set; } = true;

    public float StartRevRPM { get; set; }

    /// <summary>The speed from which nitrous burns, mph.</summary>
    public float NitrousUseMPH { get; private set; }

    /// <summary>Metres.</summary>
    public float DistanceOfTest { get; set; } = PhysicsConstants.MILE;

    public SpeedMileStoneTimer SpeedMileStoneTimer => carPhysics.SpeedMileStoneTimer;

    protected CarPhysics CarPhysics => carPhysics;

    /// <summary>Sets a truck up and drives it over so many metres.</summary>
    /// <returns>The truck behind the line, with its stopwatch.</returns>
    public static CarPhysics Drive(CarInfo info, CarUpgradeSetup upgrades, float distance)
    {
        var truck = CarPhysicsSetupCreator.ReadyToDrive(info, upgrades).CarPhysics;
        var run = new BaseRunCarPhysicsInTightLoop(truck) { DistanceOfTest = distance, StartRevRPM = info.OptimalLaunchRPM };
        run.StartTightLoopRun();
        run.Execute(MAX_NUM_FRAMES);
        return truck;
    }

    public void StartTightLoopRun()
    {
        isFirstFrame = false;
        isZerothFrame = true;
        carPhysics.ResetPhysics();
        NitrousUseMPH = PhysicsConstants.NITROUS_USE_MPH_FROM_PEAK_POWER(carPhysics.Engine.PeakHorsePower);
    }

    /// <summary>Drives on for a number of steps. True once the distance is behind the truck.</summary>
    public bool Execute(int numFrames)
    {
        for (var i = 0; i < numFrames; i++)
        {
            // The engine revs up for one step in neutral; the next step launches.
            var inputs = new DriverInputs { Throttle = 1, GearChangeUp = isFirstFrame };
            isFirstFrame = false;
            OverrideInputsForAutomaticDriving(ref inputs);
            carPhysics.DriverInputs = inputs;
            carPhysics.RunCarPhysics(FixedDeltaTime);
            if (isZerothFrame)
            {
                isZerothFrame = false;
                isFirstFrame = true;
            }
            if (carPhysics.DistanceTravelled > DistanceOfTest)
                return true;
        }
        return false;
    }

    protected virtual void OverrideInputsForAutomaticDriving(ref DriverInputs inputs)
    {
        if (isZerothFrame)
            carPhysics.Engine.AutoLauchRPM = StartRevRPM;
        inputs.GearChangeUp |= IsTimeToShift();
        inputs.Nitrous |= AutoFireNitrous && carPhysics.SpeedMPH > NitrousUseMPH;
    }

    protected bool IsTimeToShift()
    {
        var gear = carPhysics.GearBox.CurrentGear;
        return gear >= 1 && carPhysics.SpeedMPH > carPhysics.GearBox.CalculatedOptimalGearChangeMPHArray()[gear - 1];
    }
}
