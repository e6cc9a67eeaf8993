using Drayline.Config;
using Drayline.Profiles;

namespace Drayline.LocalBackend.Documents;

/// <summary>An opponent of the daily tournaments.</summary>
sealed class Rival
{
    public string Id = "";
    public string Name = "";

    /// <summary>The rival's usual time: 0 is that of the player's truck driven without a fault, 1 that with late shifts.</summary>
    public float Pace;

    public Avatar Avatar;
    public Dictionary<CarTierEnum, string> Trucks = [];
}
