namespace Drayline.Config;

/// <summary>The chests of the shop. The missing numbers are no longer sold.</summary>
public enum ChestEnum
{
    Invalid = 0,
    Free = 1,
    Parts = 3,
    SilverTruck = 5,
    GoldTruck = 6,
    Ad = 7,
}
