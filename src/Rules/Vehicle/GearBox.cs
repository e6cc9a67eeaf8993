using Drayline.Config;

namespace Drayline.Physics;

/// <summary>Gears and the clutch, which takes a moment to close after every shift.</summary>
public sealed class GearBox(CarPhysics carPhysics)
{
    float[] calculatedOptimalGearChangeMPHArray = [];

    // Seconds that the clutch of the last shift takes to close.
    float clutchDelay;
    float lastHandBrake;

    public GearBoxInfo GearBoxInfo { get; internal set; } = new();

    /// <summary>0 is neutral.</summary>
    public int CurrentGear { get; private set; }

    public int OldGear { get; private set; }

    public int NumGears { get; private set; }

    /// <summary>1 is closed, 0 open.</summary>
    public float Clutch { get; private set; }

    public float GearRatioCurrent => GearRatio(CurrentGear);

    /// <summary>Nothing in the game uses it today.</summary>
    public float GearRatioOld => GearRatio(OldGear);

    public float GearRatioFinal => GearBoxInfo.FinalGearRatio;

    /// <summary>Turns of the engine for one turn of the wheels.</summary>
    public float CombinedGearRatio => CurrentGear == 0 ? 1 : GearRatio(CurrentGear) * GearBoxInfo.FinalGearRatio;

    public bool IsGearShifting => Clutch != 1;

    public bool IsInNeutral => CurrentGear == 0 && Clutch == 0;

    public bool IsInTopGear => CurrentGear == calculatedOptimalGearChangeMPHArray.Length;

    public float CurrentHandBrake => lastHandBrake;

    public void Initialise() => NumGears = GearBoxInfo.GearRatios.Length;

    public void ResetGearBox()
    {
        CurrentGear = 0;
        OldGear = 0;
        Clutch = 0;
        lastHandBrake = 0;
    }

    public float GearRatio(int gear) => gear == 0 ? 0 : GearBoxInfo.GearRatios[gear - 1];

    /// <summary>Nothing in the game uses it today.</summary>
    public void SetGearRatio(int gear, float ratio) => GearBoxInfo.GearRatios[gear - 1] = ratio;

    /// <summary>Nothing in the game uses it today.</summary>
    public void SetFinalRatio(float ratio) => GearBoxInfo.FinalGearRatio = ratio;

    public void SetOptimalGearChangeMPHArray(float[] speeds) => calculatedOptimalGearChangeMPHArray = [.. speeds];

    /// <summary>The speed, mph, at which to leave each gear: the table itself, entry 0 for first gear.</summary>
    public float[] CalculatedOptimalGearChangeMPHArray() => calculatedOptimalGearChangeMPHArray;

    /// <summary>Nothing in the game uses it today.</summary>
    public int GetNextGear() => CurrentGear == GearBoxInfo.GearRatios.Length ? CurrentGear : CurrentGear + 1;

    /// <summary>One gear up; from neutral this is the launch. The last ratio is never reached by shifting.</summary>
    public bool GearShiftUp()
    {
        if (CurrentGear == NumGears - 1)
            return false;
        if (CurrentGear > 0 && IsClutchBusy)
            return false;

        Shift(CurrentGear + 1, CurrentGear == 0 ? LaunchDelay() : GearBoxInfo.ClutchDelay);
        return true;
    }

    public bool GearShiftDown()
    {
        if (CurrentGear == 0 || IsClutchBusy)
            return false;

        Shift(CurrentGear - 1, GearBoxInfo.ClutchDelay);
        return true;
    }

    public void HandBrake(float handBrake)
    {
        lastHandBrake = Math.Clamp(handBrake, 0, 1);
        Clutch = Math.Clamp(Clutch - lastHandBrake, 0, 1);
    }

    public void OrderedUpdate(float deltaTime)
    {
        if (CurrentGear == 0 || lastHandBrake > 0)
            return;
        // A clutch without delay closes at once: the quotient is infinite.
        Clutch = Math.Clamp(Clutch + deltaTime / clutchDelay, 0, 1);
    }

    // The hand brake holds the clutch open, so it must not keep the driver from shifting.
    bool IsClutchBusy => Clutch < 1 && lastHandBrake <= 0;

    /// <summary>A good launch takes no longer than the gear change; below its revs it takes the longer the nearer they are to idle.</summary>
    float LaunchDelay()
    {
        var engine = carPhysics.Engine;
        var enough = carPhysics.OptimalLaunchRPM - carPhysics.CarGearChangeLightRangesInfo.GoodLaunchRPMWindow / 2;
        // Automatic drivers do not rev up, and launch well all the same.
        if (engine.AutoLauchRPM >= 0 || engine.CurrentRPM >= enough || carPhysics.HasLaunched)
            return GearBoxInfo.ClutchDelayFirstGear;
        return GearBoxInfo.ClutchDelayFirstGear
            + GearBoxInfo.ClutchDelaySlowLaunch * (enough - engine.CurrentRPM) / (enough - engine.IdleRPM);
    }

    void Shift(int gear, float delayMilliseconds)
    {
        Clutch = 0;
        OldGear = CurrentGear;
        CurrentGear = gear;
        clutchDelay = delayMilliseconds / 1000;
        carPhysics.Engine.CalculateEngineTorque();
        carPhysics.Wheels.CalculateWheelSpin();
    }
}
