using Drayline.Config;
using Drayline.Economy;

namespace Drayline.Rewards;

/// <summary>What the earnings of a race are paid in.</summary>
public static class EarningsHelper
{
    static readonly Dictionary<EarningType, RewardType> _rewardTypes = new()
    {
        [EarningType.RacePrize] = RewardType.Cash,
        [EarningType.PerfectStart] = RewardType.Cash,
        [EarningType.PerfectShifts] = RewardType.Cash,
        [EarningType.GoodShifts] = RewardType.Cash,
        [EarningType.RespectPoints] = RewardType.Respect,
        [EarningType.RewardBonus] = RewardType.Cash,
    };

    public static RewardType GetRewardType(EarningType earningType) => _rewardTypes[earningType];

    /// <summary>Cash that a watched video adds to the prize of a race.</summary>
    public static int GetRewardBonus(int rankRewardedLevel) =>
        Prices.RaceVideoBonus(ConfigManager.AdditionalConfig.Globals, rankRewardedLevel);
}
