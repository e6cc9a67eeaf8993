using Drayline.Profiles;

namespace Drayline.Config;

/// <summary>A race of the career, a ladder or a series.</summary>
public sealed class RaceConfigServerData
{
    public int Fuel;

    /// <summary>The opponent; "BossNames/" and this is the text of the name.</summary>
    public string Racer = "";

    public Dictionary<ResourceTypeEnum, int> Reward = [];
    public CarTierEnum Tier;
    public TruckServerData? Truck;
    public TruckServerData? Trailer;
    public string? UID;
    public string SceneName = "Festival";

    /// <summary>Metres.</summary>
    public int Distance = 200;

    /// <summary>The race that must be won before; empty for none.</summary>
    public string StoryLock = "";
}
