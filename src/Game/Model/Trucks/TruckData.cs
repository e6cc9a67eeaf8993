/*
 * Flattens a truck from one of three sources into read-only display values, with a constructor for
 * each source. The values are taken at construction and do not follow the truck afterwards. Each
 * constructor also looks up trailer support in ConfigManager.AdditionalConfig, so that config must
 * be loaded before a card is built.
 */
using Drayline.Config;
using Drayline.MVVM.Models;
using Drayline.MVVM.Models.TrucksStore;
using Velmora.Engine.UI;

namespace Drayline.UI;

/// <summary>What a card shows of a truck: the player's, a rival's or one in the store.</summary>
public sealed class TruckData
{
    /// <summary>
    /// PerformanceBonus stays 0 and Driver empty here, as a store truck supplies neither.
    /// </summary>
    public TruckData(StoreTruck truck, int performancePoints, int stars)
    {
        Name = truck.Name;
        Manufacturer = truck.ManufacturerLogoName ?? "";
        Tier = truck.Tier;
        PerformancePoints = performancePoints;
        Stars = stars;
        SupportsTrailer = GetIsTrailer(truck.Config.PrefabName, truck.Config.ConfigKey);
    }

    public TruckData(CarInfo truck, string name, string prefabName, int performancePoints, int performanceBonus, int stars)
    {
        Name = name;
        Manufacturer = truck.ManufacturerLogoName ?? "";
        Tier = truck.baseCarTier;
        PerformancePoints = performancePoints;
        PerformanceBonus = performanceBonus;
        Stars = stars;
        SupportsTrailer = GetIsTrailer(prefabName, truck.Key);
    }

    public TruckData(CarModel truck, string driver = "", ITexture? preview = null)
    {
        Name = truck.CarName;
        Manufacturer = truck.CarInfo?.ManufacturerLogoName ?? "";
        Tier = truck.CarInfo?.baseCarTier ?? CarTierEnum.TIER_1;
        // Reads the observable's present value only; a later change of the index needs a new
        // TruckData.
        PerformancePoints = truck.CurrentPPIndex.Value;
        PerformanceBonus = truck.CurrentPPindexBonus.Value;
        Stars = truck.Stars;
        Driver = driver;
        PreviewTexture2D = preview;
        SupportsTrailer = GetIsTrailer(truck.PrefabName, truck.ConfigKey);
    }

    public string Name { get; }

    /// <summary>Name of the maker's logo.</summary>
    public string Manufacturer { get; }
    public CarTierEnum Tier { get; }
    public int PerformancePoints { get; }

    /// <summary>What fitted parts add; may be negative.</summary>
    public int PerformanceBonus { get; }
    public int Stars { get; }
    public string Driver { get; } = "";
    public ITexture? PreviewTexture2D { get; }
    public bool SupportsTrailer { get; }

    /// <summary>
    /// The map's key is the prefab name directly followed by the config key, so "abc" and "7" look
    /// up "abc7". A null config key adds nothing, and a missing row counts as no trailer.
    /// </summary>
    static bool GetIsTrailer(string prefabName, string? configKey) =>
        ConfigManager.AdditionalConfig.TrucksDataMap.TryGetValue(prefabName + configKey, out var row) && row.isTrailer;
}
