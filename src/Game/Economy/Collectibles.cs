using Drayline.Config;
using Drayline.MVVM.Models;
using Drayline.Profiles;
using Drayline.UI;
using Drayline.UI.Dialogs;

namespace Drayline.Rewards;

/// <summary>A reward as the screens show it. It only describes: what the player gets is up to the backend.</summary>
public class Collectible
{
    /// <summary>The component of a known part, by the name of its enumeration.</summary>
    public string Name { get; set; } = "";

    /// <summary>The maker of a known part.</summary>
    public string Brand { get; set; } = "";

    /// <summary>0 for a truck and for a known part, which come alone.</summary>
    public int Amount { get; set; }

    public RewardType Type { get; set; }

    public Message CollectMessage { get; set; } = new();

    protected static Message AmountMessage(string header, string amount) => new()
    {
        Header = header,
        Term = "RewardValue",
        TextParamsNamed = new() { [LocalizationTermParams.RewardValue] = amount },
    };
}

public sealed class CollectibleCash : Collectible
{
    public CollectibleCash(int amount)
    {
        Amount = amount;
        Type = RewardType.Cash;
        CollectMessage = AmountMessage("Collectible/Cash/Title", TextMeshStyles.CashStyle(amount));
    }
}

public sealed class CollectibleGold : Collectible
{
    public CollectibleGold(int amount)
    {
        Amount = amount;
        Type = RewardType.Gold;
        CollectMessage = AmountMessage("Collectible/Gold/Title", TextMeshStyles.GoldStyle(amount));
    }
}

public sealed class CollectibleFuel : Collectible
{
    public CollectibleFuel(int amount)
    {
        Amount = amount;
        Type = RewardType.Fuel;
        CollectMessage = AmountMessage("Collectible/Fuel/Title", TextMeshStyles.FuelStyle(amount));
    }
}

/// <summary>Experience. It shares the title of fuel.</summary>
public sealed class CollectibleRespect : Collectible
{
    public CollectibleRespect(int amount)
    {
        Amount = amount;
        Type = RewardType.Respect;
        CollectMessage = AmountMessage("Collectible/Fuel/Title", TextMeshStyles.RespectStyle(amount));
    }
}

/// <summary>Chips of the roulette. They share the title of cash.</summary>
public sealed class CollectibleChips : Collectible
{
    public CollectibleChips(int amount)
    {
        Amount = amount;
        Type = RewardType.RouletteChips;
        CollectMessage = AmountMessage("Collectible/Cash/Title", TextMeshStyles.ChipStyle(amount));
    }
}

/// <summary>Gold that goes into the safe.</summary>
public sealed class CollectibleSafeGold : Collectible
{
    public CollectibleSafeGold(int amount)
    {
        Amount = amount;
        Type = RewardType.SafeGold;
        CollectMessage = AmountMessage("Collectible/Gold/Title", TextMeshStyles.GoldStyle(amount));
    }
}

public sealed class CollectibleTruck : Collectible
{
    public CollectibleTruck(TruckServerData truck)
    {
        TruckServerData = truck;
        Type = RewardType.Truck;
        CollectMessage = new() { Header = "Collectible/Truck/Title" };
    }

    public TruckServerData TruckServerData { get; }

    public string TruckName => ConfigManager.AdditionalConfig.TrucksNameMap.GetValueOrDefault(TruckServerData.PrefabName)
        ?? ConfigManager.Config.Cars.GetValueOrDefault(TruckServerData.ConfigKey)?.VisibleName ?? "";
}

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
