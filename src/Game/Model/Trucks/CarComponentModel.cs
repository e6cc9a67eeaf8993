using Drayline.Config;
using Drayline.Core.PerformanceIndex;
using Drayline.Store.Deliveries;

namespace Drayline.MVVM.Models;

/// <summary>
/// One component of a truck: its levels, the price of the next one, and the slots that open with them. Everything that
/// follows from the level, the fitted parts and the shelf is worked out in <see cref="Refresh"/>.
/// </summary>
public sealed partial class CarComponentModel : IModel, IProduct
{
    readonly Value<bool> _isMaxLevel = new(false);
    readonly Value<int> _silverPriceForUpgrade = new(0);
    readonly Value<int> _goldPriceForUpgrade = new(0);
    readonly Value<bool> _canUpgradeForSilver = new(false);
    readonly Dictionary<CarItemRarityEnum, AggregatedSocketData> _socketWithRarityCanFitted = [];
    IReadOnlyDictionary<(CarComponentTypeEnum, CarItemRarityEnum), InventoryItemModel> _shelf = PartsShelf.Nothing;

    public CarComponentModel(CarComponentTypeEnum componentType)
        : this(componentType, [], 0)
    {
    }

    public CarComponentModel(CarComponentTypeEnum componentType, List<UpgradeInfo> upgradeInfo, int boughtLevel)
    {
        ComponentType = componentType;
        UpgradeInfo = upgradeInfo;
        SetBoughtLevel(boughtLevel);
    }

    /// <summary>Told after everything of this component is up to date.</summary>
    internal Action? Refreshed { get; set; }

    /// <summary>By the level that opens them.</summary>
    public List<CarItemSlotModel> CarItemSlotModelList { get; private set; } = [];

    public CarComponentTypeEnum ComponentType { get; }

    /// <summary>The stock component first, then what each level adds.</summary>
    public List<UpgradeInfo> UpgradeInfo { get; }

    public TruckUpgradeStoreConfigServerData? TruckUpgradeStoreConfigServerData { get; set; }

    public string? Brand { get; set; }

    public CarTierEnum Tier { get; set; } = CarTierEnum.TIER_1;

    public int Stars { get; set; } = 1;

    /// <summary>0 for stock.</summary>
    public Value<int> BoughtLevel { get; } = new(0);

    public ReadOnlyReactiveProperty<bool> IsMaxLevel => _isMaxLevel;

    public ReadOnlyReactiveProperty<int> SilverPriceForUpgrade => _silverPriceForUpgrade;

    public ReadOnlyReactiveProperty<int> GoldPriceForUpgrade => _goldPriceForUpgrade;

    /// <summary>The next level can be paid, and is not on its way already.</summary>
    public ReadOnlyReactiveProperty<bool> CanUpgradeForSilver => _canUpgradeForSilver;

    public IReadOnlyDictionary<CarItemRarityEnum, AggregatedSocketData> SocketWithRarityCanFitted => _socketWithRarityCanFitted;

    public Value<Delivery?> Delivery { get; } = new(null);

    /// <summary>The last level that can be bought is one above this. Without prices nothing is for sale.</summary>
    public int MaxLevel => TruckUpgradeStoreConfigServerData?.MaxLevel ?? -1;

    public int Gold => GoldPriceForUpgrade.Value;

    public int Silver => SilverPriceForUpgrade.Value;

    public bool CanBuyForGold => BoughtLevel.Value < MaxLevel + 1;

    public bool CanBuyForSilver => CanBuyForGold;

    public void SetBoughtLevel(int level) => BoughtLevel.Value = Math.Clamp(level, 0, UpgradeInfo.Count);

    public void ApplyConfig(Config.Config config, AdditionalConfig additionalConfig)
    {
        CarItemSlotModelList = MakeSlots(additionalConfig);
        foreach (var slot in CarItemSlotModelList)
            slot.ApplyConfig(config, additionalConfig);
        foreach (var rarity in CarUpgrades.ValidRarities)
        {
            _socketWithRarityCanFitted[rarity] = new AggregatedSocketData(
                ComponentType, rarity, [.. CarItemSlotModelList.Where(slot => slot.RarityType == rarity)]);
        }

        BoughtLevel.Skip(1).Subscribe(_ => Refresh());
        Delivery.Skip(1).Subscribe(_ => Refreshed?.Invoke());
        foreach (var slot in CarItemSlotModelList)
            slot.IsFitted.Skip(1).Subscribe(_ => Refresh());
        Refresh();
    }

    /// <summary>The parts on the shelf that suit this truck, which sums up its components afterwards itself.</summary>
    internal void SetShelf(IReadOnlyDictionary<(CarComponentTypeEnum, CarItemRarityEnum), InventoryItemModel> parts)
    {
        _shelf = parts;
        RefreshSockets();
    }

    internal void RefreshFunds(int playerSilver) =>
        _canUpgradeForSilver.Value = !_isMaxLevel.Value && Delivery.Value is null && playerSilver >= _silverPriceForUpgrade.Value;

    void Refresh()
    {
        var level = BoughtLevel.Value;
        _isMaxLevel.Value = level > MaxLevel;
        _silverPriceForUpgrade.Value = TruckUpgradeStoreConfigServerData?.SilverPriceForUpgrade(level) ?? 0;
        _goldPriceForUpgrade.Value = TruckUpgradeStoreConfigServerData?.GoldPriceForUpgrade(level) ?? 0;
        RefreshSockets();
        Refreshed?.Invoke();
    }

    void RefreshSockets()
    {
        foreach (var (rarity, sockets) in _socketWithRarityCanFitted)
            sockets.Refresh(BoughtLevel.Value, _shelf.TryGetValue((ComponentType, rarity), out var parts) ? parts.Count : 0);
    }

    List<CarItemSlotModel> MakeSlots(AdditionalConfig additionalConfig)
    {
        var slots = new List<CarItemSlotModel>();
        foreach (var (level, rarity, row) in additionalConfig.FindSlots(ComponentType, Tier, Stars))
        {
            var place = slots is [.., var before] && before.Level == level ? before.Index + 1 : 0;
            slots.Add(new CarItemSlotModel(ComponentType, rarity, row, level, Brand) { Index = place });
        }
        return slots;
    }
}

public static class CarComponentTypeEnumExtensions
{
    public static string ToTranslationTerm(this CarComponentTypeEnum component) => CarUpgrades.UpgradeNames[component];
}
