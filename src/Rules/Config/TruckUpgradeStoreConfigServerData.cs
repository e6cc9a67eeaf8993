namespace Drayline.Config;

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
