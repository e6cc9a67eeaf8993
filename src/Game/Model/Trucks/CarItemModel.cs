/*
 * Holds the type and rarity of one part, its fitted flag, and the two configuration entries found
 * for it. Brand must be set before ApplyConfig runs, because the server row is searched by brand;
 * CarItemSlotModel does both in that order.
 */
using Drayline.Config;

namespace Drayline.MVVM.Models;

/// <summary>The part that a slot takes, fitted or not.</summary>
public sealed class CarItemModel(CarComponentTypeEnum componentType, CarItemRarityEnum rarityType) : IModel
{
    static readonly ILogger _logger = LoggingService.GetLogger<CarItemModel>();

    public string? Brand { get; set; }

    /// <summary>None when the configuration has no such part for the truck's brand.</summary>
    public ItemConfigServerData? ItemConfigServerData { get; private set; }

    public CarComponentTypeEnum ComponentType { get; } = componentType;

    public CarItemRarityEnum RarityType { get; } = rarityType;

    /// <summary>What the fitted part changes.</summary>
    public UpgradeInfo? UpgradeInfo { get; private set; }

    public Value<bool> IsFitted { get; } = new(false);

    public void SetIsFitted(bool isFitted) => IsFitted.Value = isFitted;

    public void ApplyConfig(Config.Config config, AdditionalConfig additionalConfig)
    {
        // A missing component or rarity leaves UpgradeInfo as it was and logs nothing.
        if (config.Items is { } byComponent && byComponent.TryGetValue(ComponentType, out var byRarity)
            && byRarity is not null && byRarity.TryGetValue(RarityType, out var upgrade))
            UpgradeInfo = upgrade;

        // Overwritten on every call, even with null. CarModel.TryFit skips slots without this row,
        // so no recorded part lands there.
        ItemConfigServerData = additionalConfig.FindItem(Brand, ComponentType, RarityType);
        if (ItemConfigServerData is null)
            _logger.LogWarning($"item: {Brand} {ComponentType} {RarityType} is not found in server config");
    }
}
