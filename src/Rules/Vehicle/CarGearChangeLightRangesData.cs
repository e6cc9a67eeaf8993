using Drayline.Config;

namespace Drayline.Physics;

/// <summary>The widths of the launch and shift lights where no truck has its own, in RPM.</summary>
public sealed class CarGearChangeLightRangesData
{
    static readonly CarGearChangeLightRangesInfo Usual = new();

    public float LaunchWindowLeadupRPM = Usual.LaunchWindowLeadupRPM;
    public float GoodLaunchRPMWindow = Usual.GoodLaunchRPMWindow;
    public float LaunchPerfectBandFraction = Usual.LaunchPerfectBandFraction;
    public float LeadupToGearChangeWindow = Usual.LeadupToGearChangeWindow;
    public float GoodGearChangeBand = Usual.GoodGearChangeBand;
    public float PerfectGearChangeBandFraction = Usual.PerfectGearChangeBandFraction;
    public float MinSlowStartWindow = Usual.MinSlowStartWindow;

    /// <summary>By the number of the tier.</summary>
    public float[] OkayLaunchBandByTier = [2800, 1800, 800, 0, 0];

    /// <summary>All trucks launch by the band of the first tier.</summary>
    public static CarTierEnum GetTierForOKStart(CarTierEnum carTier) => CarTierEnum.TIER_1;

    /// <summary>Nothing in the game uses it today.</summary>
    public static bool ShouldShowStartRevGuide(CarTierEnum carTier) => false;

    /// <summary>Nothing in the game uses it today.</summary>
    public bool ShouldShowOKStart(CarTierEnum carTier) => OkayLaunchBand(carTier) > 0;

    /// <summary>Nothing in the game uses it today.</summary>
    public CarGearChangeLightRangesInfo GetTotalGearLightRPMRange(CarTierEnum carTier = CarTierEnum.TIER_1) => new()
    {
        LaunchWindowLeadupRPM = LaunchWindowLeadupRPM,
        GoodLaunchRPMWindow = GoodLaunchRPMWindow,
        LaunchPerfectBandFraction = LaunchPerfectBandFraction,
        LeadupToGearChangeWindow = LeadupToGearChangeWindow,
        GoodGearChangeBand = GoodGearChangeBand,
        PerfectGearChangeBandFraction = PerfectGearChangeBandFraction,
        OkayLaunchBand = OkayLaunchBand(carTier),
        MinSlowStartWindow = MinSlowStartWindow,
    };

    float OkayLaunchBand(CarTierEnum carTier) => OkayLaunchBandByTier[(int)GetTierForOKStart(carTier)];
}
