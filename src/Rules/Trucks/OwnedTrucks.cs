using Drayline.Core.PerformanceIndex;
using Drayline.Physics;
using Drayline.Profiles;

namespace Drayline.Config;

/// <summary>What follows from a truck's record, for those who have no model of it.</summary>
public static class OwnedTrucks
{
    /// <summary>
    /// Not on its way to the player. The backend refuses to select, sell or race a truck that is. One without a record is never on its way.
    /// </summary>
    public static bool IsHere(this TruckServerData? truck) => truck?.Timers is not { TruckDelivery: not 0 };

    /// <summary>Its levels and parts as the vehicle model takes them. Parts that the economy does not know do nothing.</summary>
    public static CarUpgradeSetup SetupOf(this AdditionalConfig economy, TruckServerData truck)
    {
        var setup = new CarUpgradeSetup { CarDBKey = truck.ConfigKey };
        foreach (var component in CarUpgrades.ValidUpgrades)
            setup.UpgradeStatus[component] = truck.Upgrades.GetValueOrDefault(component);
        foreach (var item in truck.Items)
        {
            if (economy.FindItem(item.ItemId) is { } part)
                setup.ItemStatus[(part.Component, part.Rarity)].Count += item.Count;
        }
        return setup;
    }

    /// <summary>Its open places for parts like this one, taken or free. A stock component has none.</summary>
    public static int OpenSlots(this AdditionalConfig economy, TruckServerData truck, ItemConfigServerData part)
    {
        var level = truck.Upgrades.GetValueOrDefault(part.Component);
        return economy.FindSlots(part.Component, economy.FindTruck(truck.ConfigKey)?.Tier ?? CarTierEnum.UNKNOWN, truck.Stars)
            .Count(slot => slot.Rarity == part.Rarity && slot.Level <= level);
    }
}
