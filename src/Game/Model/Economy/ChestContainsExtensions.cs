/*
 * Turns the contents of a prize chest into forms the screens can show: amounts by resource type,
 * or a list of rewards. Both reward lists draw on one private iterator, which fixes the order:
 * cash, gold, fuel, respect, parts, trucks. The shorter list leaves out fuel and respect as well
 * as trucks. Part ids are looked up in the present config, so that must be loaded first.
 */
using Drayline.Config;
using Drayline.Profiles;
using Drayline.Rewards;

namespace Drayline.Utils.Extensions;

public static class ChestContainsExtensions
{
    /// <summary>The amounts above 0, or "nothing" alone.</summary>
    public static Dictionary<ResourceTypeEnum, int> ToResourceTypes(this ChestContains chestContains)
    {
        var resources = new Dictionary<ResourceTypeEnum, int>();
        if (chestContains.Silver > 0)
            resources[ResourceTypeEnum.Silver] = chestContains.Silver;
        if (chestContains.Gold > 0)
            resources[ResourceTypeEnum.Gold] = chestContains.Gold;
        if (chestContains.Fuel > 0)
            resources[ResourceTypeEnum.Fuel] = chestContains.Fuel;
        // Only silver, gold and fuel count here. A chest with 50 Exp and one truck still gives the
        // single entry Nothing with 0.
        if (resources.Count == 0)
            resources[ResourceTypeEnum.Nothing] = 0;
        return resources;
    }

    /// <summary>
    /// The iterator runs once here and its result is stored, so reading the list again neither
    /// repeats the lookups nor logs unknown parts again.
    /// </summary>
    public static IReadOnlyList<Collectible> ToCollectibles(this ChestContains chestContains) => [.. Convert(chestContains)];

    /// <summary>Cash, gold and parts.</summary>
    public static IReadOnlyList<Collectible> ToCollectiblesExcludingTrucks(this ChestContains data) =>
        [.. Convert(data).Where(static reward => reward is CollectibleCash or CollectibleGold or CollectibleItem)];

    /// <summary>The player also has the parts that are unknown here; the rest of the prize is still worth showing.</summary>
    public static IEnumerable<CollectibleItem> KnownParts(this ChestContains chestContains)
    {
        // A missing list counts as empty. Being lazy, this looks up and logs anew each time it is
        // enumerated.
        foreach (var item in chestContains.Items ?? [])
            if (ConfigManager.AdditionalConfig.FindItem(item) is { } part)
                yield return new CollectibleItem(part.ItemId, randomComponent: false);
            else
                LoggingService.GetLoggerExplicitly(typeof(ChestContainsExtensions)).LogWarning($"A prize holds the unknown part '{item}', which is not shown");
    }

    static IEnumerable<Collectible> Convert(ChestContains chestContains)
    {
        if (chestContains.Silver > 0)
            yield return new CollectibleCash(chestContains.Silver);
        if (chestContains.Gold > 0)
            yield return new CollectibleGold(chestContains.Gold);
        if (chestContains.Fuel > 0)
            yield return new CollectibleFuel(chestContains.Fuel);
        if (chestContains.Exp > 0)
            yield return new CollectibleRespect(chestContains.Exp);
        foreach (var part in chestContains.KnownParts())
            yield return part;
        // Unlike parts, trucks are passed on without a lookup in the config.
        foreach (var truck in chestContains.Trucks ?? [])
            yield return new CollectibleTruck(truck);
    }
}
