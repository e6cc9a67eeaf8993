using Drayline.Config;

namespace Drayline.MVVM.Models;

/// <summary>A place for a part in a component. It opens when the component reaches <see cref="Level"/>.</summary>
public sealed class CarItemSlotModel(
    CarComponentTypeEnum componentType, CarItemRarityEnum rarityType, SlotConfigServerData? slotConfigServerData, int level, string? brand)
    : IModel
{
    readonly Value<bool> _canBeFitted = new(false);

    public CarComponentTypeEnum ComponentType { get; } = componentType;

    public CarItemRarityEnum RarityType { get; } = rarityType;

    public int Level { get; } = level;

    public SlotConfigServerData? SlotConfigServerData { get; } = slotConfigServerData;

    public string? Brand { get; } = brand;

    /// <summary>Place among the slots of the same level.</summary>
    public int Index { get; init; }

    public CarItemModel CarItemModel { get; } = new(componentType, rarityType);

    /// <summary>The slot is open and free, and the shelf has a part for it.</summary>
    public ReadOnlyReactiveProperty<bool> IsInventoryItemAvailableAndCanBeFitted => _canBeFitted;

    public ReadOnlyReactiveProperty<bool> IsFitted => CarItemModel.IsFitted;

    public void ApplyConfig(Config.Config config, AdditionalConfig additionalConfig)
    {
        CarItemModel.Brand = Brand;
        CarItemModel.ApplyConfig(config, additionalConfig);
    }

    public void SetIsFitted(bool isFitted) => CarItemModel.SetIsFitted(isFitted);

    internal void Refresh(int boughtLevel, bool isPartOnShelf) =>
        _canBeFitted.Value = isPartOnShelf && boughtLevel >= Level && !IsFitted.Value;
}
