namespace Drayline.Config;

/// <summary>Part slots of a component for trucks of one tier and number of stars.</summary>
public sealed class SlotConfigServerData
{
    public CarComponentTypeEnum Component = CarComponentTypeEnum.INVALID;

    /// <summary>For each level from 1 up: how many slots there are of each rarity.</summary>
    public List<List<int>> SlotsByLevels = [];

    public int Stars;
    public CarTierEnum Tier = CarTierEnum.TIER_1;
}
