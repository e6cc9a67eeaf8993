/*
 * Translates a part's rarity into its text and into the reward type that stands for it, and back
 * again. The two switches mirror each other and must change together; a value without a
 * counterpart becomes None in both directions.
 */
using Drayline.Core.PerformanceIndex;

namespace Drayline.Config;

public static class CarItemRarityEnumExtensions
{
    /// <summary>
    /// The text comes from the table in CarUpgrades, so a new rarity needs an entry there.
    /// </summary>
    public static string ToTranslationTerm(this CarItemRarityEnum rarity) => CarUpgrades.RarityNames[rarity];

    public static RewardType ToRewardType(this CarItemRarityEnum rarity) => rarity switch
    {
        CarItemRarityEnum.Uncommon => RewardType.ItemUncommon,
        CarItemRarityEnum.Rare => RewardType.ItemRare,
        CarItemRarityEnum.Epic => RewardType.ItemEpic,
        _ => RewardType.None,
    };

    /// <summary>Nothing in the game uses it today.</summary>
    public static CarItemRarityEnum ToCarItemRarity(this RewardType type) => type switch
    {
        RewardType.ItemUncommon => CarItemRarityEnum.Uncommon,
        RewardType.ItemRare => CarItemRarityEnum.Rare,
        RewardType.ItemEpic => CarItemRarityEnum.Epic,
        _ => CarItemRarityEnum.None,
    };
}
