/*
 * Describes one part; OwnedTrucks uses its component and rarity to count fitted parts and to match
 * slots.
 */
namespace Drayline.Config;

/// <summary>The id of a part.</summary>
public sealed class ItemConfigServerData
{
    public string Brand = "";
    public CarComponentTypeEnum Component = CarComponentTypeEnum.INVALID;
    public string ItemId = "";
    public CarItemRarityEnum Rarity = CarItemRarityEnum.None;
}
