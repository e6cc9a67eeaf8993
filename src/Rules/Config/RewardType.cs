/*
 * Lists the kinds of rewards and tells which of them are items.
 */
namespace Drayline.Config;

/// <summary>Kinds of rewards. Templates store the numbers.</summary>
public enum RewardType
{
    /// <summary>
    /// Numbers follow position, from 0 here to 11 for SafeGold, so inserting a kind midway would
    /// change stored values.
    /// </summary>
    None,
    Cash,
    Gold,
    ItemUncommon,
    ItemRare,
    ItemEpic,
    Truck,
    Fuel,
    Respect,
    RaceHighStakes,
    RouletteChips,
    SafeGold,
}

public static class RewardTypeExtensions
{
    public static bool IsItemReward(this RewardType type) => type is RewardType.ItemUncommon or RewardType.ItemRare or RewardType.ItemEpic;
}
