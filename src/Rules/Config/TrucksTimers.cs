namespace Drayline.Config;

/// <summary>Waiting times of one tier, in seconds.</summary>
public sealed class TrucksTimers
{
    public CarTierEnum Tier;
    public int TruckDelivery;

    /// <summary>By the level that the component has when the next one is ordered.</summary>
    public List<int> UpgradeLevels = [];
}
