/*
 * Wraps a truck as a collectible, keeping the server's data so that its name can be found on
 * demand.
 */
using Drayline.Config;
using Drayline.Profiles;

namespace Drayline.Rewards;

public sealed class CollectibleTruck : Collectible
{
    public CollectibleTruck(TruckServerData truck)
    {
        TruckServerData = truck;
        Type = RewardType.Truck;
        CollectMessage = new() { Header = "Collectible/Truck/Title" };
    }

    public TruckServerData TruckServerData { get; }

    /// <summary>
    /// The name map is asked first, by prefab, then the car's configuration row; if neither has a
    /// name, the result is empty.
    /// </summary>
    public string TruckName => ConfigManager.AdditionalConfig.TrucksNameMap.GetValueOrDefault(TruckServerData.PrefabName)
        ?? ConfigManager.Config.Cars.GetValueOrDefault(TruckServerData.ConfigKey)?.VisibleName ?? "";
}
