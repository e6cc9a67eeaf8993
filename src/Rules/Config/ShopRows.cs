using Drayline.Profiles;

namespace Drayline.Config;

/// <summary>A truck of the shop. A price of 0 means that it is not sold for that currency.</summary>
public sealed class TruckStoreConfigServerData
{
    const string EventSource = "halloween2021";
    const string HighStakesSource = "highstakes";

    public string ConfigKey = "";
    public string PrefabName = "";
    public string ShopId = "";
    public int Silver;
    public int Gold;
    public int Stars;
    public bool IsForNewUser;

    /// <summary>Where the truck comes from when it is not simply for sale.</summary>
    public string Source = "";

    public bool CanBuyForSilver => Silver != 0;

    public bool CanBuyForGold => Gold != 0;

    public bool CanBuyForCurrency => CanBuyForSilver || CanBuyForGold;

    public bool IsEventTruck => Source == EventSource;

    public bool IsHighStakesTruck => Source == HighStakesSource;
}

/// <summary>Prices of the levels of one component in one tier.</summary>
public sealed class TruckUpgradeStoreConfigServerData
{
    public CarComponentTypeEnum ComponentType;
    public CarTierEnum Tier;
    public List<int> Silver = [];
    public List<int> Gold = [];

    /// <summary>The last number that has both prices; -1 when there is none.</summary>
    public int MaxLevel => Math.Min(Silver?.Count ?? 0, Gold?.Count ?? 0) - 1;

    /// <summary>What the level after <paramref name="upgradeNum"/> bought ones costs; 0 outside the list.</summary>
    public int SilverPriceForUpgrade(int upgradeNum) => IsOnSale(upgradeNum) ? Silver[upgradeNum] : 0;

    public int GoldPriceForUpgrade(int upgradeNum) => IsOnSale(upgradeNum) ? Gold[upgradeNum] : 0;

    bool IsOnSale(int upgradeNum) => upgradeNum >= 0 && upgradeNum <= MaxLevel;
}

/// <summary>Waiting times of one tier, in seconds.</summary>
public sealed class TrucksTimers
{
    public CarTierEnum Tier;
    public int TruckDelivery;

    /// <summary>By the level that the component has when the next one is ordered.</summary>
    public List<int> UpgradeLevels = [];
}

public sealed class AvatarElementServerData
{
    /// <summary>Begins with "avatar", "frame" or "badge", which tells the kind.</summary>
    public string ItemName = "";

    public int TierForUnlock;
}

public sealed class PaintConfigServerData
{
    public CarPaintTypeEnum PaintType;

    /// <summary>Place of the colour in its paint type.</summary>
    public int PaintIndex;

    public int Gold;
    public int Silver;
}

/// <summary>A product that is bought with real money.</summary>
public sealed class IAPServerData
{
    public string ID = "";
    public int Silver;
    public int Gold;
    public string OfferId = "";
    public string PrefabName = "";
    public string ConfigKey = "";
    public int Stars;
    public List<string> SlotPart = [];
}

/// <summary>The price of one variant of a truck's look, where it differs from the rule.</summary>
public sealed class CustomizationPrice
{
    /// <summary>Variants count from 1 here.</summary>
    public int Position;

    public CustomizablePart Type;
    public int Gold;
    public int Silver;
    public string PrefabName = "";
}

public sealed class RouletteChipsPrices
{
    public int Gold;
    public int Chips;
}

public sealed class RouletteRollPrices
{
    public int Amount;
    public int Chips;
}

/// <summary>A truck for opening many chests of a kind.</summary>
public sealed class LoyaltyChestTrucksRewards
{
    public string Id = "";
    public int ChestsToOpen;
    public InternalLoyaltyChestReward Reward = new();
}

public sealed class InternalLoyaltyChestReward
{
    public TruckServerData? Truck;
}
