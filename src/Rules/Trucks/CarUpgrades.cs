/*
 * Fixes which tiers, rarities and components count as real ones, and maps components and rarities
 * to text keys. CarUpgradeSetup builds its tables by looping over ValidUpgrades and ValidRarities,
 * and OwnedTrucks.SetupOf then fills them, so a value missing from these lists has no part count
 * there. The name tables also cover the placeholders INVALID and None, which the lists leave out.
 */
using Drayline.Config;

namespace Drayline.Core.PerformanceIndex;

/// <summary>The tiers, rarities and components that a player meets, in the order of every loop, and the keys of their names.</summary>
public static class CarUpgrades
{
    public static IReadOnlyList<CarTierEnum> ValidTiers { get; } =
        [CarTierEnum.TIER_1, CarTierEnum.TIER_2, CarTierEnum.TIER_3, CarTierEnum.TIER_4, CarTierEnum.TIER_5];

    /// <summary>
    /// With the seven components of ValidUpgrades, these three give a new CarUpgradeSetup 7 × 3 =
    /// 21 part counts, each starting at 0.
    /// </summary>
    public static IReadOnlyList<CarItemRarityEnum> ValidRarities { get; } =
        [CarItemRarityEnum.Uncommon, CarItemRarityEnum.Rare, CarItemRarityEnum.Epic];

    /// <summary>
    /// Each component here also has a field in TruckTimers. One added here needs a field and an arm
    /// in both switches there, or its stamp reads as 0 and setting it throws.
    /// </summary>
    public static IReadOnlyList<CarComponentTypeEnum> ValidUpgrades { get; } =
    [
        CarComponentTypeEnum.ENGINE, CarComponentTypeEnum.TURBO, CarComponentTypeEnum.INTAKE, CarComponentTypeEnum.NITROUS,
        CarComponentTypeEnum.BODY, CarComponentTypeEnum.TYRES, CarComponentTypeEnum.TRANSMISSION,
    ];

    /// <summary>
    /// Indexing with a component that has no entry throws, so a new component needs its key here
    /// too.
    /// </summary>
    public static IReadOnlyDictionary<CarComponentTypeEnum, string> UpgradeNames { get; } =
        new Dictionary<CarComponentTypeEnum, string>
        {
            [CarComponentTypeEnum.ENGINE] = "UpgradeNames/Engine",
            [CarComponentTypeEnum.TURBO] = "UpgradeNames/Turbo",
            [CarComponentTypeEnum.INTAKE] = "UpgradeNames/Intake",
            [CarComponentTypeEnum.NITROUS] = "UpgradeNames/Nitro",
            [CarComponentTypeEnum.BODY] = "UpgradeNames/Body",
            [CarComponentTypeEnum.TYRES] = "UpgradeNames/Tyres",
            [CarComponentTypeEnum.TRANSMISSION] = "UpgradeNames/Transmission",
            [CarComponentTypeEnum.INVALID] = "UpgradeNames/Invalid",
        };

    /// <summary>
    /// None has an empty key instead of no entry, so looking it up does not throw.
    /// </summary>
    public static IReadOnlyDictionary<CarItemRarityEnum, string> RarityNames { get; } =
        new Dictionary<CarItemRarityEnum, string>
        {
            [CarItemRarityEnum.Uncommon] = "CarItemsRarity/Uncommon",
            [CarItemRarityEnum.Rare] = "CarItemsRarity/Rare",
            [CarItemRarityEnum.Epic] = "CarItemsRarity/Epic",
            [CarItemRarityEnum.None] = "",
        };

    /// <summary>The key of the text that explains a component in the upgrade screen.</summary>
    public static string UpgradeDescription(CarComponentTypeEnum type, bool isStock) =>
        isStock
            ? "Windows/Upgrades/DescriptionStock"
            : type switch
            {
                CarComponentTypeEnum.ENGINE => "Windows/Upgrades/DescriptionStageEngine",
                CarComponentTypeEnum.TURBO => "Windows/Upgrades/DescriptionStageTurbo",
                CarComponentTypeEnum.INTAKE => "Windows/Upgrades/DescriptionStageIntake",
                CarComponentTypeEnum.NITROUS => "Windows/Upgrades/DescriptionStageNitrous",
                CarComponentTypeEnum.BODY => "Windows/Upgrades/DescriptionStageBody",
                CarComponentTypeEnum.TYRES => "Windows/Upgrades/DescriptionStageTyres",
                CarComponentTypeEnum.TRANSMISSION => "Windows/Upgrades/DescriptionStageTransmission",
                _ => "",
            };
}
