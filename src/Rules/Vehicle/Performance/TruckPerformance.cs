using System.Runtime.CompilerServices;
using Drayline.Config;
using Drayline.Physics;

namespace Drayline.Core.PerformanceIndex;

/// <summary>How fast a truck is.</summary>
/// <param name="Index">0 to 1000.</param>
/// <param name="QuarterMileTime">Seconds; -1 for a truck that never gets there.</param>
public readonly record struct TruckPerformance(int Index, float QuarterMileTime)
{
    // By the record itself: a new configuration brings new records, and the old results leave with the old ones.
    static readonly ConditionalWeakTable<CarInfo, Dictionary<UInt128, TruckPerformance>> known = [];

    /// <summary>Drives the truck over a quarter mile, or remembers how it went.</summary>
    public static TruckPerformance Of(CarInfo truck, CarUpgradeSetup upgrades)
    {
        lock (known)
        {
            var results = known.GetOrCreateValue(truck);
            var key = Key(upgrades);
            if (!results.TryGetValue(key, out var result))
                results[key] = result = Measure(truck, upgrades);
            return result;
        }
    }

    /// <summary>Drives the truck over a quarter mile.</summary>
    public static TruckPerformance Measure(CarInfo truck, CarUpgradeSetup upgrades)
    {
        var calculator = CarPhysicsSetupCreator.ReadyToDrive(truck, upgrades).CalculatePerformanceIndex();
        return new TruckPerformance(calculator.PerformanceIndex, calculator.QuarterMileTime);
    }

    // Three bits a level and four a count of parts: 105 of 128.
    static UInt128 Key(CarUpgradeSetup upgrades)
    {
        UInt128 key = 0;
        foreach (var component in CarUpgrades.ValidUpgrades)
        {
            key = key << 3 | (uint)Math.Clamp(upgrades.UpgradeStatus[component], 0, 7);
            foreach (var rarity in CarUpgrades.ValidRarities)
                key = key << 4 | (uint)Math.Clamp(upgrades.ItemStatus[(component, rarity)].Count, 0, 15);
        }
        return key;
    }
}
