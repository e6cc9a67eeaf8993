/*
 * Tells the two truck chests from all others, and derives from that test who hands a chest over.
 */
using Drayline.Config;

namespace Drayline.Economy;

public static class ChestHelper
{
    public static bool IsTruckChest(ChestEnum chest) => chest is ChestEnum.SilverTruck or ChestEnum.GoldTruck;

    /// <summary>Who hands the chest over.</summary>
    public static Characters.Type GetCharacter(ChestEnum chest) => IsTruckChest(chest) ? Characters.Type.Seller : Characters.Type.Durir;
}
