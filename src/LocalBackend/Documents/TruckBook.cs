/*
 * Parses the config document once and turns a player's truck into what the performance calculation
 * needs. PerformanceOf joins the truck's CarInfo, found by its key, with the setup that SetupOf
 * builds from its upgrades and items. The economy book supplies the component and rarity of each
 * item.
 */
using Drayline.Config;
using Drayline.Core.PerformanceIndex;
using Drayline.Physics;
using Drayline.Profiles;
using Velmora.Json;

namespace Drayline.LocalBackend.Documents;

/// <summary>How every truck drives, for races without a picture.</summary>
sealed class TruckBook
{
    readonly Config.Config config;
    readonly EconomyBook economy;

    public TruckBook(string json, EconomyBook economy)
    {
        this.economy = economy;
        config = JsonConverter.ForConfig.DeserializeObject<Config.Config>(json) ?? throw new InvalidDataException("The document config is empty.");
        // TruckPerformance.Of is given a CarInfo without the config, so each truck has to carry
        // the shared gear light ranges and items itself.
        foreach (var truck in config.Cars.Values)
        {
            truck.CarGearChangeLightRangesInfo = config.CarGearLightInfo;
            truck.Items = config.Items;
        }
    }

    public int MaxDecalLayerCount => config.MaxDecalLayerCount;

    /// <summary>Race scenes by name.</summary>
    public IEnumerable<string> Scenes => config.Levels.Select(level => level.SceneName);

    public CarInfo Truck(string configKey) => config.Cars.TryGetValue(configKey, out var truck) && truck is not null
        ? truck
        : throw EconomyBook.Missing("Cars", configKey);

    public TruckPerformance PerformanceOf(TruckServerData truck) => TruckPerformance.Of(Truck(truck.ConfigKey), SetupOf(truck));

    public CarUpgradeSetup SetupOf(TruckServerData truck)
    {
        var setup = new CarUpgradeSetup { CarDBKey = truck.ConfigKey };
        foreach (var (component, level) in truck.Upgrades)
            setup.UpgradeStatus[component] = level;
        foreach (var item in truck.Items)
        {
            // Parts count by component and rarity, not by id: 2 of one item and 3 of another with
            // the same pair add 5.
            var part = economy.Part(item.ItemId);
            setup.ItemStatus[(part.Component, part.Rarity)].Count += item.Count;
        }
        return setup;
    }
}
