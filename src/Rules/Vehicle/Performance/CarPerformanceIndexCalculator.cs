using Drayline.Config;
using Drayline.MVVM;
using Drayline.Physics;

namespace Drayline.Core.PerformanceIndex;

/// <summary>Rates a truck from 0 to 1000 by its quarter-mile time, and knows what the numbers mean.</summary>
public sealed class CarPerformanceIndexCalculator(bool ignoreTier)
{
    // The time of index 0, seconds.
    const float SlowestTime = 40;

    int numFramesToCalculate;
    BaseRunCarPhysicsInTightLoop? run;
    CarPhysics? carPhysics;
    StateEnum state;

    public enum StateEnum
    {
        NOT_STARTED,
        CALCULATING,
        FINISHED,
        CANCELLED,
    }

    public int PerformanceIndex { get; private set; }

    /// <summary>Seconds.</summary>
    public float QuarterMileTime { get; private set; }

    public CarTierEnum CarTier { get; private set; }

    public static int CalculatePerformanceIndexWorker(float quarterMileTime)
    {
        var (index, fast, slow) = quarterMileTime switch
        {
            <= CarPerformanceIndexData.PP700Time => (800, CarPerformanceIndexData.PP800Time, CarPerformanceIndexData.PP700Time),
            <= CarPerformanceIndexData.PP600Time => (700, CarPerformanceIndexData.PP700Time, CarPerformanceIndexData.PP600Time),
            <= CarPerformanceIndexData.PP500Time => (600, CarPerformanceIndexData.PP600Time, CarPerformanceIndexData.PP500Time),
            <= CarPerformanceIndexData.PP400Time => (500, CarPerformanceIndexData.PP500Time, CarPerformanceIndexData.PP400Time),
            <= CarPerformanceIndexData.PP300Time => (400, CarPerformanceIndexData.PP400Time, CarPerformanceIndexData.PP300Time),
            <= CarPerformanceIndexData.PP200Time => (300, CarPerformanceIndexData.PP300Time, CarPerformanceIndexData.PP200Time),
            <= CarPerformanceIndexData.PP100Time => (200, CarPerformanceIndexData.PP200Time, CarPerformanceIndexData.PP100Time),
            _ => (100, CarPerformanceIndexData.PP100Time, SlowestTime),
        };
        return Math.Clamp(InterpolateIndex(slow, fast, quarterMileTime, index), 0, 1000);
    }

    /// <summary>100 points from the faster to the slower time, counted down from the index of the faster one.</summary>
    public static int InterpolateIndex(float higherTime, float lowerTime, float actualTime, int higherPerfIndex)
    {
        var step = (float)(((double)higherTime - lowerTime) / 100);
        return higherPerfIndex - (int)MathF.Round((actualTime - lowerTime) / step);
    }

    /// <summary>The tier of an index with the tier's limits; a shared limit belongs to the lower tier.</summary>
    public static CarTierEnum GetCarTierFromPPIndex(int ppIndex, out int lowerPPForThisTier, out int upperPPForThisTier)
    {
        foreach (var tier in CarUpgrades.ValidTiers)
        {
            GetPPRangeForCarTier(tier, out lowerPPForThisTier, out upperPPForThisTier);
            if (lowerPPForThisTier <= ppIndex && ppIndex <= upperPPForThisTier)
                return tier;
        }
        lowerPPForThisTier = 100;
        upperPPForThisTier = 200;
        return CarTierEnum.TIER_1;
    }

    public static void GetPPRangeForCarTier(CarTierEnum carTier, out int lowerPPIndex, out int upperPPIndex) =>
        (lowerPPIndex, upperPPIndex) = carTier switch
        {
            CarTierEnum.TIER_1 => (CarPerformanceIndexData.Tier1LowerLimit, CarPerformanceIndexData.Tier1HigherLimit),
            CarTierEnum.TIER_2 => (CarPerformanceIndexData.Tier2LowerLimit, CarPerformanceIndexData.Tier2HigherLimit),
            CarTierEnum.TIER_3 => (CarPerformanceIndexData.Tier3LowerLimit, CarPerformanceIndexData.Tier3HigherLimit),
            CarTierEnum.TIER_4 => (CarPerformanceIndexData.Tier4LowerLimit, CarPerformanceIndexData.Tier4HigherLimit),
            CarTierEnum.TIER_5 => (CarPerformanceIndexData.Tier5LowerLimit, CarPerformanceIndexData.Tier5HigherLimit),
            _ => (-1, -1),
        };

    /// <summary>0 at the lower limit of the index's tier, 1 at the upper one. Nothing in the game uses it today.</summary>
    public static float GetPPIndexRatioWithinTier(int ppIndex)
    {
        GetCarTierFromPPIndex(ppIndex, out var lower, out var upper);
        return (float)(ppIndex - lower) / (upper - lower);
    }

    /// <summary>The same, but a truck that has outgrown its own tier fills the one below. Nothing in the game uses it today.</summary>
    public static float GetPPIndexRatioWithinTierIgnoreTierBoundaries(int ppIndex, CarTierEnum baseCarTier)
    {
        if (baseCarTier < GetCarTierFromPPIndex(ppIndex, out var lower, out var upper))
            GetCarTierFromPPIndex(lower - 1, out lower, out upper);
        return Math.Clamp((float)(ppIndex - lower) / (upper - lower), 0, 1);
    }

    /// <summary>A rough quarter-mile time by the tiers, seconds; not the inverse of the index. Nothing in the game uses it today.</summary>
    public static float GetQMTimeForPPIndex(int ppIndex)
    {
        var tier = GetCarTierFromPPIndex(Math.Clamp(ppIndex, CarPerformanceIndexData.Tier1LowerLimit, 1000), out var lower, out var upper);
        var (slow, fast) = tier switch
        {
            CarTierEnum.TIER_5 => (CarPerformanceIndexData.PP600Time, CarPerformanceIndexData.PP800Time),
            CarTierEnum.TIER_4 => (CarPerformanceIndexData.PP500Time, CarPerformanceIndexData.PP600Time),
            CarTierEnum.TIER_3 => (CarPerformanceIndexData.PP400Time, CarPerformanceIndexData.PP500Time),
            CarTierEnum.TIER_2 => (CarPerformanceIndexData.PP300Time, CarPerformanceIndexData.PP400Time),
            _ => (CarPerformanceIndexData.PP100Time, CarPerformanceIndexData.PP300Time),
        };
        return InterpolateQMTimeFromPPIndexRatio(slow, fast, lower, upper, ppIndex);
    }

    public static float InterpolateQMTimeFromPPIndexRatio(
        float slowEndTime, float fastEndLimitTime, int lowerPPBoundary, int upperPPBoundary, int incomingPP) =>
        slowEndTime - (slowEndTime - fastEndLimitTime) * Math.Clamp((float)(incomingPP - lowerPPBoundary) / (upperPPBoundary - lowerPPBoundary), 0, 1);

    /// <summary>Prepares a run on a truck that has its upgrades and its shift speeds.</summary>
    /// <param name="framesPerCall">Steps of each <see cref="ContinueCalculation"/>; -1 for a run that is done at once.</param>
    public void SetupCalculation(CarPhysics carPhysics, int framesPerCall, float launchRPMVariation)
    {
        this.carPhysics = carPhysics;
        numFramesToCalculate = framesPerCall;
        state = StateEnum.CALCULATING;
        run = new BaseRunCarPhysicsInTightLoop(carPhysics)
        {
            DistanceOfTest = PhysicsConstants.QUARTER_MILE,
            StartRevRPM = carPhysics.OptimalLaunchRPM + launchRPMVariation,
        };
        run.StartTightLoopRun();
    }

    public void DoInstantCalculation(int numFrames) => Run.Execute(numFrames);

    public StateEnum ContinueCalculation()
    {
        if (state == StateEnum.CANCELLED)
            return StateEnum.CANCELLED;
        return Run.Execute(numFramesToCalculate) ? StateEnum.FINISHED : StateEnum.CALCULATING;
    }

    public void Stop() => state = StateEnum.CANCELLED;

    /// <summary>Takes the result of the run.</summary>
    public void CalculatePerformanceIndex()
    {
        QuarterMileTime = Run.SpeedMileStoneTimer.QuarterMileTime;
        // A truck that never arrives has no time; it must not count as the fastest of all.
        PerformanceIndex = QuarterMileTime < 0 ? 0 : CalculatePerformanceIndexWorker(QuarterMileTime);
        CarTier = ignoreTier ? carPhysics!.CarTierEnum : GetCarTierFromPPIndex(PerformanceIndex, out _, out _);
    }

    BaseRunCarPhysicsInTightLoop Run =>
        run ?? throw new InvalidOperationException("Call SetupCalculation before running or reading the calculation.");
}
