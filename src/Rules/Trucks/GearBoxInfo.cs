namespace Drayline.Config;

[Serializable]
public sealed class GearBoxInfo
{
    /// <summary>One ratio a gear, from first up.</summary>
    public float[] GearRatios = [];

    /// <summary>Speeds to change up at, mph, one a gear, until the best ones are computed.</summary>
    public float[] DebugChangeGearAtMPH = [];

    public float FinalGearRatio;
    public float RPMToShiftAutomatic;

    /// <summary>How long a gear change takes, milliseconds.</summary>
    public float ClutchDelay;

    /// <summary>The same for the change from neutral into first gear.</summary>
    public float ClutchDelayFirstGear;

    /// <summary>What a launch from idle adds to it, milliseconds: with few revs the clutch has to come gently.</summary>
    public float ClutchDelaySlowLaunch;

    public GearBoxInfo() => SetDefaultData();

    public void SetDefaultData()
    {
        GearRatios = [3.82f, 2.2f, 1.52f, 1.22f, 1.02f, 0.84f];
        DebugChangeGearAtMPH = new float[5];
        FinalGearRatio = 3.44f;
        RPMToShiftAutomatic = 6500;
        ClutchDelay = 200;
        ClutchDelayFirstGear = 100;
        ClutchDelaySlowLaunch = 0;
    }

    public GearBoxInfo Clone()
    {
        var copy = new GearBoxInfo();
        copy.AssignFrom(this);
        return copy;
    }

    public void AssignFrom(GearBoxInfo other)
    {
        GearRatios = [.. other.GearRatios];
        DebugChangeGearAtMPH = [.. other.DebugChangeGearAtMPH];
        FinalGearRatio = other.FinalGearRatio;
        RPMToShiftAutomatic = other.RPMToShiftAutomatic;
        ClutchDelay = other.ClutchDelay;
        ClutchDelayFirstGear = other.ClutchDelayFirstGear;
        ClutchDelaySlowLaunch = other.ClutchDelaySlowLaunch;
    }
}
