namespace Drayline.Core.PerformanceIndex;

/// <summary>A truck's figures and what another level would change: horsepower, pounds, grip and milliseconds.</summary>
public readonly record struct UpgradeScreenCarStats(
    int CurrentHP, int CurrentWeight, int CurrentGrip, int CurrentGearShiftTime,
    int DeltaHP, int DeltaWeight, int DeltaGrip, int DeltaGearShiftTime);
