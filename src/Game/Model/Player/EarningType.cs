namespace Drayline.Rewards;

public enum EarningType
{
    RacePrize,
    PerfectStart,
    PerfectShifts,
    GoodShifts,

    /// <summary>Experience.</summary>
    RespectPoints,

    /// <summary>For a video that was watched to its end.</summary>
    RewardBonus,
}
