/*
 * Builds the shop's trucks from config and keeps them in a flat list, a map sorted by tier and a
 * list for new players, which share the same StoreTruck objects. ApplyConfig fills them; until it
 * runs, they are empty and TryGetTruck finds nothing.
 */
using System.Diagnostics.CodeAnalysis;
using Drayline.Config;

namespace Drayline.MVVM.Models.TrucksStore;

/// <summary>The truck shop.</summary>
public interface ITrucksStoreModel : IModel
{
    /// <summary>Tiers in their order, and the trucks of each in that of their rows.</summary>
    IReadOnlyDictionary<CarTierEnum, List<StoreTruck>> Trucks { get; }

    /// <summary>What a new player may choose from.</summary>
    IReadOnlyList<StoreTruck> TutorialTrucks { get; }

    bool TryGetTruck(string prefabName, [NotNullWhen(true)] out StoreTruck? truck);
}

public sealed class TrucksStoreModel : ITrucksStoreModel
{
    static readonly ILogger _logger = LoggingService.GetLogger<TrucksStoreModel>();

    readonly List<StoreTruck> _allTrucks = [];
    readonly SortedDictionary<CarTierEnum, List<StoreTruck>> _trucks = [];

    public IReadOnlyDictionary<CarTierEnum, List<StoreTruck>> Trucks => _trucks;

    public IReadOnlyList<StoreTruck> TutorialTrucks { get; private set; } = [];

    /// <summary>
    /// Searches in row order, so the first of several rows with one prefab name wins.
    /// </summary>
    public bool TryGetTruck(string prefabName, [NotNullWhen(true)] out StoreTruck? truck) =>
        (truck = _allTrucks.Find(entry => entry.Config.PrefabName == prefabName)) is not null;

    public void ApplyConfig(Config.Config config, AdditionalConfig additionalConfig)
    {
        // Clearing first lets a repeated call replace the stock instead of doubling it. Trucks is
        // the same dictionary throughout, so holders see the change, while TutorialTrucks becomes
        // a new list and must be read again.
        _allTrucks.Clear();
        _trucks.Clear();
        foreach (var row in additionalConfig.ShopTrucks)
        {
            // Both lookups come before the truck is added anywhere, so a row that fails either is
            // logged and left out of all collections.
            if (!config.Cars.TryGetValue(row.ConfigKey, out var car) || car is null)
            {
                _logger.LogError($"\"{row.ConfigKey}\" not found in \"ConfigManager.Config.Cars.dictionary\"");
                continue;
            }
            if (!additionalConfig.TruckConfigServerDataMap.TryGetValue(row.ConfigKey, out var truckRow))
            {
                _logger.LogError($"\"{row.ConfigKey}\" not found in \"ConfigManager.Trucks\"");
                continue;
            }
            // The name map takes precedence over the car's own visible name.
            var name = additionalConfig.TrucksNameMap.GetValueOrDefault(row.PrefabName) ?? car.VisibleName ?? "";
            var truck = new StoreTruck(name, car.ManufacturerLogoName, row, truckRow.Tier);
            _allTrucks.Add(truck);
            if (!_trucks.TryGetValue(truck.Tier, out var tier))
                _trucks[truck.Tier] = tier = [];
            tier.Add(truck);
        }
        TutorialTrucks = [.. _allTrucks.Where(truck => truck.Config.IsForNewUser)];
    }
}
