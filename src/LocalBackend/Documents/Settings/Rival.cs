using Drayline.Config;
using Drayline.Profiles;

namespace Drayline.LocalBackend.Documents;

/// <summary>An opponent of the daily tournaments.</summary>
sealed class Rival
{
    public string Id = "";
    public string Name = "";

    /// <summary>How strong the truck is, as a part of the player's best one.</summary>
    public float Strength;

    /// <summary>Seconds that each shift comes too late.</summary>
    public float Late;

    public Avatar Avatar;
    public Dictionary<CarTierEnum, string> Trucks = [];
}
