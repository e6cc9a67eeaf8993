using Drayline.Config;
using Drayline.MVVM.Models;

namespace Drayline.Rewards;

/// <summary>One known part, or a number of parts of which only the rarity is known.</summary>
public sealed class CollectibleItem : Collectible
{
    /// <param name="randomComponent">Show the picture of any part, whatever this one is.</param>
    public CollectibleItem(string item, bool randomComponent)
    {
        ItemData = ConfigManager.AdditionalConfig.Items.Find(row => row.ItemId == item)
            ?? throw new KeyNotFoundException("Config data was not found for " + item + " item.");
        ComponentToShow = randomComponent ? CarComponentTypeEnum.RANDOM : ItemData.Component;
        Name = ItemData.Component.ToString();
        Brand = ItemData.Brand;
        Type = ItemData.Rarity.ToRewardType();
        CollectMessage = new()
        {
            Header = "Collectible/Item/Title",
            Term = "Collectible/Item/SubTitle",
            TermParamsNamed = new()
            {
                [LocalizationTermParams.Collectible.Item.Rarity] = ItemData.Rarity.ToTranslationTerm(),
                [LocalizationTermParams.Collectible.Item.Component] = ItemData.Component.ToTranslationTerm(),
            },
        };
    }

    public CollectibleItem(CarItemRarityEnum rarity, int amount)
    {
        ItemData = new() { Rarity = rarity, Component = CarComponentTypeEnum.RANDOM };
        ComponentToShow = CarComponentTypeEnum.RANDOM;
        Amount = amount;
        Type = rarity.ToRewardType();
        CollectMessage = new()
        {
            Term = "RewardValue",
            TermParamsNamed = new() { [LocalizationTermParams.RewardValue] = rarity.ToTranslationTerm() },
        };
    }

    /// <summary>The commonest rarity of which there is one, with the largest of the numbers.</summary>
    public CollectibleItem(int uncommon, int rare, int epic)
        : this(
            uncommon > 0 ? CarItemRarityEnum.Uncommon
            : rare > 0 ? CarItemRarityEnum.Rare
            : epic > 0 ? CarItemRarityEnum.Epic
            : CarItemRarityEnum.None,
            Math.Max(uncommon, Math.Max(rare, epic)))
    {
    }

    public ItemConfigServerData ItemData { get; }

    /// <summary>Whose picture stands for the part.</summary>
    public CarComponentTypeEnum ComponentToShow { get; }
}
