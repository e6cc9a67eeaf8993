using Drayline.Config;
using Drayline.Profiles;
using Drayline.Rewards;

namespace Drayline.UI;

/// <summary>A day of the round with its prize.</summary>
public sealed class DailyRaceInfo(ChestContains reward, int rewardIndex, int currentRewardIndex)
{
    public ChestContains Reward { get; } = reward;

    /// <summary>From 1.</summary>
    public int Number { get; } = rewardIndex + 1;
    public DailyRaceStatus Status { get; } = rewardIndex.CompareTo(currentRewardIndex) switch
    {
        < 0 => DailyRaceStatus.Completed,
        0 => DailyRaceStatus.NextAvailable,
        _ => DailyRaceStatus.NextUnavailable,
    };

    /// <summary>The one thing that stands for the prize; of a part only the rarity is told.</summary>
    public Collectible? Prize => Reward switch
    {
        { Trucks: [var truck, ..] } => new CollectibleTruck(truck),
        { Silver: > 0 } => new CollectibleCash(Reward.Silver),
        { Gold: > 0 } => new CollectibleGold(Reward.Gold),
        _ => RarityOf(Reward) is { } rarity ? new CollectibleItem(rarity, 1) : null,
    };

    public static CarItemRarityEnum? RarityOf(ChestContains reward) => reward.Items is [var id, ..]
        ? ConfigManager.AdditionalConfig.Items.Find(item => item.ItemId == id)?.Rarity : null;

    public static string NameOfPart(ChestContains reward) =>
        RarityOf(reward) is { } rarity ? Translation.Text($"CarItemsRarity/{rarity}") : "";
}
