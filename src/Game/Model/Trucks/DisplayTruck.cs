using Drayline.Profiles;

namespace Drayline.MVVM.Models;

/// <summary>Trucks that are only on show, and stand in nobody's garage.</summary>
public static class DisplayTruck
{
    /// <returns>None when the configuration does not know the truck.</returns>
    public static CarModel? Create(TruckServerData truck)
    {
        if (!ConfigManager.Config.Cars.TryGetValue(truck.ConfigKey, out var info) || info is null)
            return null;
        var car = new CarModel(truck.ConfigKey, truck.PrefabName, info, isNew: false, truck.Stars);
        car.ApplyConfig(ConfigManager.Config, ConfigManager.AdditionalConfig);
        car.RefreshPerformance();
        return car;
    }
}
