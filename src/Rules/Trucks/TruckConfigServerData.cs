namespace Drayline.Config;

/// <summary>Tier and brand of a truck.</summary>
public sealed class TruckConfigServerData
{
    public string ConfigKey = "";
    public CarTierEnum Tier;
    public string Brand = "";
}
