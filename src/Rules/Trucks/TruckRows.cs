namespace Drayline.Config;

/// <summary>Tier and brand of a truck.</summary>
public sealed class TruckConfigServerData
{
    public string ConfigKey = "";
    public CarTierEnum Tier;
    public string Brand = "";
}

/// <summary>How a truck is shown and what may be done to its look.</summary>
public sealed class TrucksDataConfigServerData
{
    public string Name = "";
    public string PrefabName = "";
    public string ConfigKey = "";
    public bool isPaintable = true;
    public bool isCustomizable;
    public bool isHighStakesBoss;

    /// <summary>The truck may be handed out for the free race of the day.</summary>
    public bool isHighStakesFree;

    public bool isSpecial;
    public bool isTrailer;
}

/// <summary>Part slots of a component for trucks of one tier and number of stars.</summary>
public sealed class SlotConfigServerData
{
    public CarComponentTypeEnum Component = CarComponentTypeEnum.INVALID;

    /// <summary>For each level from 1 up: how many slots there are of each rarity.</summary>
    public List<List<int>> SlotsByLevels = [];

    public int Stars;
    public CarTierEnum Tier = CarTierEnum.TIER_1;
}

/// <summary>One place for a part, and the level of the component that opens it.</summary>
public sealed record PartSlot(int Level, CarItemRarityEnum Rarity, SlotConfigServerData Row);

/// <summary>The id of a part.</summary>
public sealed class ItemConfigServerData
{
    public string Brand = "";
    public CarComponentTypeEnum Component = CarComponentTypeEnum.INVALID;
    public string ItemId = "";
    public CarItemRarityEnum Rarity = CarItemRarityEnum.None;
}

/// <summary>What it costs to change one part of a truck's look.</summary>
public sealed class TunePrice
{
    public int BasePrice;
    public CustomizablePart Component;
}
