namespace Drayline.Config;

/// <summary>Widths of the bands in which launches and gear changes are rated. Speeds in RPM.</summary>
[Serializable]
public sealed class CarGearChangeLightRangesInfo
{
    public float LaunchWindowLeadupRPM = 2700;

    /// <summary>Width of the good launch window around the truck's best launch speed.</summary>
    public float GoodLaunchRPMWindow = 900;

    /// <summary>The part of the good launch window that is perfect.</summary>
    public float LaunchPerfectBandFraction = 0.5f;

    /// <summary>Width of the early band below a shift window.</summary>
    public float LeadupToGearChangeWindow = 900;

    public float GoodGearChangeBand = 300;
    public float PerfectGearChangeBandFraction = 0.5f;

    /// <summary>Width of the okay band below the good launch window.</summary>
    public float OkayLaunchBand = 2800;

    /// <summary>Lowest start of the okay band above idle.</summary>
    public float MinSlowStartWindow = 500;

    /// <summary>Each gear's shift window is this much of the one before.</summary>
    public float WindowGearChangeDecreaseFactor = 0.95f;
}
