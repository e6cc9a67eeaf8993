using Drayline.Config;
using Drayline.Core.PerformanceIndex;
using Drayline.MVVM;

namespace Drayline.Physics;

/// <summary>A race of one truck without a picture, step by step as the game drives it.</summary>
public sealed class OffscreenRace(CarInfo truck, CarUpgradeSetup upgrades, int distance, CarInfo? trailer = null)
{
    const float Step = BaseRunCarPhysicsInTightLoop.FixedDeltaTime;
    const int CountDownSteps = 150;

    // The slowest truck needs less than 90 s for a mile.
    const int MaxSteps = 9000;

    /// <summary>Drives as a player who shifts a little late, and writes it down.</summary>
    /// <param name="late">Seconds after the best moment of each shift.</param>
    /// <param name="nitrousAt">The speed at which the driver takes nitrous, as a share of the speed at which opponents take it.</param>
    public Replay Drive(Func<float> late, float nitrousAt = 1) => DriveAndTime(late, nitrousAt).Replay;

    /// <inheritdoc cref="Drive"/>
    /// <returns>The time is in ms; null when the truck never arrives.</returns>
    public (Replay Replay, int? TimeMs) DriveAndTime(Func<float> late, float nitrousAt = 1)
    {
        var car = Prepare();
        using var recorder = new ReplayRecorder();
        CountDown(car, car.OptimalLaunchRPM);
        recorder.UpdateCountDown(car.Engine.CurrentRPM);

        var shifts = car.GearBox.CalculatedOptimalGearChangeMPHArray();
        var nitrousSpeed = nitrousAt * PhysicsConstants.NITROUS_USE_MPH_FROM_PEAK_POWER(car.Engine.PeakHorsePower);
        float? shiftIn = null;
        for (var i = 1; i <= MaxSteps; i++)
        {
            var gear = car.GearBox.CurrentGear;
            if (gear >= 1 && shiftIn is null && car.SpeedMPH > shifts[gear - 1] && gear < car.GearBox.NumGears)
                shiftIn = late();
            var isShifting = gear == 0 || shiftIn <= 0;
            if (isShifting)
                shiftIn = null;
            else
                shiftIn -= Step;

            car.DriverInputs = new DriverInputs
            {
                Throttle = 1,
                GearChangeUp = isShifting,
                Nitrous = car.NitrousAvailable && !car.HasUsedNitrous && car.SpeedMPH > nitrousSpeed,
            };
            recorder.Update(Step, car.DriverInputs);
            car.RunCarPhysics(Step);
            if (FinishTime(car, i) is { } time)
                return (recorder.Replay!, time);
        }
        return (recorder.Replay!, null);
    }

    /// <summary>The time of a driver without a fault, ms.</summary>
    public int? BestTime() => DriveAndTime(() => 0).TimeMs;

    /// <summary>The race time of a recorded race in this truck, ms; null when the truck never arrives.</summary>
    /// <param name="seconds">How long to wait for it.</param>
    public int? TimeOf(Replay replay, float seconds = MaxSteps * Step)
    {
        var car = Prepare();
        car.Engine.SetRevs(replay.StartRPM);
        var playback = new ReplayPlayback(replay);
        for (var i = 1; i <= seconds / Step; i++)
        {
            playback.Advance(Step);
            car.DriverInputs = playback.Inputs;
            car.RunCarPhysics(Step);
            if (FinishTime(car, i) is { } time)
                return time;
        }
        return null;
    }

    /// <summary>Without what the truck has driven behind the line in its last step; null before the line.</summary>
    int? FinishTime(CarPhysics car, int steps) =>
        car.DistanceTravelled < distance ? null : (int)MathF.Round((steps * Step - (car.DistanceTravelled - distance) / car.SpeedMS) * 1000);

    CarPhysics Prepare()
    {
        var car = new CarPhysics();
        var setup = new CarPhysicsSetupCreator(truck, car);
        setup.InitialiseCarPhysics();
        setup.ApplyCarUpgrades(upgrades);
        new OptimalGearChangeSpeedCalculator(car).CalculateGearChangeSpeeds();
        car.ChassisInfo.Mass += trailer?.BaseChassisInfo.Mass ?? 0;
        car.ResetPhysics();
        return car;
    }

    static void CountDown(CarPhysics car, float startRpm)
    {
        for (var i = 0; i < CountDownSteps; i++)
        {
            car.DriverInputs = new DriverInputs { Throttle = startRpm / car.Engine.RedLineRPM };
            car.RunCarPhysics(Step);
        }
    }
}
