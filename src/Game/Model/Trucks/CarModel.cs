using Drayline.Config;
using Drayline.Core.PerformanceIndex;
using Drayline.Customization;
using Drayline.Physics;
using Drayline.Profiles;

namespace Drayline.MVVM.Models;

/// <summary>
/// A truck as every screen and the race know it: of the player, an opponent, a trailer, or one in a shop window. Made from
/// its record or key first, complete after <see cref="ApplyConfig"/>.
/// </summary>
public sealed class CarModel : IModel, IDisposable
{
    static readonly ILogger _logger = LoggingService.GetLogger<CarModel>();

    static readonly CarComponentTypeEnum[] _deliveryOrder =
    [
        CarComponentTypeEnum.BODY, CarComponentTypeEnum.ENGINE, CarComponentTypeEnum.INTAKE, CarComponentTypeEnum.NITROUS,
        CarComponentTypeEnum.TRANSMISSION, CarComponentTypeEnum.TURBO, CarComponentTypeEnum.TYRES,
    ];

    readonly Value<CarComponentModel?> _cheapestAvailableComponentForSilver = new(null);
    readonly Value<bool> _isSelected = new(false);
    readonly Value<bool> _isNew;
    readonly int _stars;
    readonly CompositeDisposable _player = [];
    readonly Dictionary<CarItemRarityEnum, Value<bool>> _canFitRarity = [];
    string? _carName;

    CarModel(TruckServerData? record, string? configKey, string? prefabName, CarInfo? carInfo, bool isNew, int stars = 1)
    {
        TruckServerData = record;
        ConfigKey = configKey ?? "";
        PrefabName = prefabName ?? "";
        CarInfo = carInfo;
        this._stars = stars;
        this._isNew = new Value<bool>(isNew);
        Index = new Value<int>(record?.Index ?? -1);
        foreach (var rarity in CarUpgrades.ValidRarities)
            _canFitRarity[rarity] = new Value<bool>(false);
        CustomizationModel = new CustomizationModel(this);
    }

    /// <summary>A place for a truck that comes later.</summary>
    public CarModel(bool isNew)
        : this(null, null, null, null, isNew)
    {
    }

    /// <summary>A truck that has a record, of an opponent or on show.</summary>
    public CarModel(TruckServerData truckServerData, CarInfo? carInfo, bool isNew)
        : this(truckServerData, truckServerData.ConfigKey, truckServerData.PrefabName, carInfo, isNew)
    {
    }

    /// <summary>A truck of the player.</summary>
    public CarModel(IPlayerModelService playerModel, TruckServerData truckServerData, CarInfo? carInfo, bool isNew)
        : this(truckServerData, carInfo, isNew)
    {
        PlayerSilver = playerModel.Silver;
        _player.Add(playerModel.Silver.Skip(1).Subscribe(_ => RefreshFunds()));
        _player.Add(playerModel.SelectedCarModel.Subscribe(selected => _isSelected.Value = selected == this));
    }

    /// <summary>A truck of which only the kind is known.</summary>
    public CarModel(string configKey, string prefabName, CarInfo? carInfo, bool isNew, int stars)
        : this(null, configKey, prefabName, carInfo, isNew, stars)
    {
    }

    /// <summary>Fails when the configuration does not know the truck.</summary>
    public CarModel(TruckServerData truckServerData)
        : this(truckServerData, ConfigManager.Config.Cars[truckServerData.ConfigKey], isNew: false)
    {
    }

    /// <summary>Name of the visual template.</summary>
    public string PrefabName { get; }

    /// <summary>Key in the configuration documents.</summary>
    public string ConfigKey { get; }

    /// <summary>In the order of the truck's record.</summary>
    public Dictionary<CarComponentTypeEnum, CarComponentModel> Components { get; } = [];

    public ICustomizationModel CustomizationModel { get; }

    /// <summary>Seconds that the truck as it stands needs for the quarter mile.</summary>
    public Value<float> TightLoopQuarterMileTime { get; } = new(0);

    public Value<int> CurrentPPIndex { get; } = new(0);

    public Value<int> CurrentPPindexBonus { get; } = new(0);

    public CarInfo? CarInfo { get; }

    /// <summary>None when the economy has no row for the truck.</summary>
    public TruckConfigServerData? TruckConfigServerData { get; private set; }

    /// <summary>
    /// The record from which the truck was made. Its arrival and its looks are still written there. Levels and parts stay as they were
    /// then: <see cref="Components"/> has those of now.
    /// </summary>
    public TruckServerData? TruckServerData { get; }

    public ReadOnlyReactiveProperty<CarComponentModel?> CheapestAvailableComponentForSilver => _cheapestAvailableComponentForSilver;

    public ReadOnlyReactiveProperty<int> PlayerSilver { get; } = new Value<int>(0);

    public ReadOnlyReactiveProperty<bool> IsSelected => _isSelected;

    /// <summary>The player's parts that suit this truck. The map is replaced as a whole.</summary>
    public Value<IReadOnlyDictionary<(CarComponentTypeEnum, CarItemRarityEnum), InventoryItemModel>> AvailableInventoryItems { get; } =
        new(PartsShelf.Nothing);

    /// <summary>Whether a part of the rarity could be fitted somewhere.</summary>
    public IReadOnlyDictionary<CarItemRarityEnum, Value<bool>> SocketWithRarityCanFitted => _canFitRarity;

    /// <summary>Place among the player's trucks.</summary>
    public Value<int> Index { get; }

    public int Stars => TruckServerData?.Stars ?? _stars;

    public string? Brand => TruckConfigServerData?.Brand ?? CarInfo?.Brand;

    public CarTierEnum Tier => TruckConfigServerData?.Tier ?? CarInfo?.baseCarTier ?? CarTierEnum.UNKNOWN;

    public string CarName
    {
        get
        {
            if (string.IsNullOrEmpty(_carName))
                _carName = ConfigManager.AdditionalConfig.TrucksNameMap.GetValueOrDefault(PrefabName) ?? CarInfo?.VisibleName ?? "";
            return _carName;
        }
        set => _carName = value;
    }

    public ReadOnlyReactiveProperty<bool> IsNew => _isNew;

    public void MarkUsed() => _isNew.Value = false;

    public void ApplyConfig(Config.Config config, AdditionalConfig additionalConfig)
    {
        TruckConfigServerData = additionalConfig.FindTruck(ConfigKey);
        Components.Clear();
        if (CarInfo is not null)
        {
            config.ShareTablesWith(CarInfo);
            foreach (var (type, levels) in CarInfo.Components)
            {
                if (levels?.List is { Count: > 0 } list)
                    Components[type] = MakeComponent(type, list, config, additionalConfig);
            }
        }
        if (TruckServerData is not null)
            ApplyRecord(TruckServerData);
        // Told only now: until the record is applied, each step would be worked out for nothing.
        foreach (var component in Components.Values)
            component.Refreshed = RefreshComponents;
        RefreshComponents();
        OrderDeliveries();
        CustomizationModel.ApplyConfig(config, additionalConfig);
    }

    /// <summary>Takes those of the player's parts that are made for this truck's brand.</summary>
    public void ApplyAvailableInventoryList(IEnumerable<InventoryItemModel> list) => ApplyShelf(new PartsShelf(list));

    /// <summary>Sets levels as they are given, for trucks whose levels are part of a race.</summary>
    public void ApplyUpgrades(IReadOnlyDictionary<CarComponentTypeEnum, int> upgrades)
    {
        foreach (var (type, level) in upgrades)
        {
            if (Components.TryGetValue(type, out var component))
                component.BoughtLevel.Value = level;
        }
    }

    /// <summary>The truck's present levels and parts, as the vehicle model takes them.</summary>
    public CarUpgradeSetup GetUpgradeSetup()
    {
        var setup = new CarUpgradeSetup { CarDBKey = ConfigKey };
        foreach (var (type, component) in Components)
        {
            setup.UpgradeStatus[type] = component.BoughtLevel.Value;
            foreach (var (rarity, sockets) in component.SocketWithRarityCanFitted)
                setup.ItemStatus[(type, rarity)].Count = sockets.FittedCount.Value;
        }
        return setup;
    }

    /// <summary>Works out how fast the truck is now.</summary>
    public void RefreshPerformance()
    {
        if (CarInfo is null)
            return;
        var performance = TruckPerformance.Of(CarInfo, GetUpgradeSetup());
        TightLoopQuarterMileTime.Value = performance.QuarterMileTime;
        CurrentPPIndex.Value = performance.Index;
    }

    /// <summary>How many points the next level of a component would add.</summary>
    public int CountPointsOfNextLevel(CarComponentTypeEnum component)
    {
        if (CarInfo is null || !Components[component].CanBuyForGold)
            return 0;
        var setup = GetUpgradeSetup();
        var now = TruckPerformance.Of(CarInfo, setup).Index;
        setup.UpgradeStatus[component]++;
        return TruckPerformance.Of(CarInfo, setup).Index - now;
    }

    /// <summary>Ends following the player's money and selection.</summary>
    public void Dispose() => _player.Dispose();

    internal void ApplyShelf(PartsShelf shelf)
    {
        var parts = shelf.Of(Brand);
        if (parts.Count == 0 && AvailableInventoryItems.Value.Count == 0)
            return;
        AvailableInventoryItems.Value = parts;
        foreach (var component in Components.Values)
            component.SetShelf(parts);
        RefreshComponents();
    }

    CarComponentModel MakeComponent(
        CarComponentTypeEnum type, List<UpgradeInfo> levels, Config.Config config, AdditionalConfig additionalConfig)
    {
        List<UpgradeInfo> withStock = [new UpgradeInfo { IsStock = true }, .. levels];
        for (var level = 0; level < withStock.Count; level++)
        {
            withStock[level].UpgradeType = type;
            withStock[level].UpgradeLevel = (byte)level;
        }
        var tier = CarInfo!.baseCarTier;
        var component = new CarComponentModel(type, withStock, 0)
        {
            TruckUpgradeStoreConfigServerData = additionalConfig.FindUpgradePrices(type, tier),
            Brand = Brand,
            Stars = Stars,
            Tier = tier,
        };
        component.ApplyConfig(config, additionalConfig);
        return component;
    }

    void ApplyRecord(TruckServerData record)
    {
        foreach (var (type, level) in record.Upgrades ?? [])
        {
            // A newer backend may sell more levels than these documents have.
            if (Components.TryGetValue(type, out var component))
                component.SetBoughtLevel(Math.Min(level, component.UpgradeInfo.Count - 1));
        }
        foreach (var item in record.Items ?? [])
        {
            for (var copy = 0; copy < item.Count; copy++)
            {
                if (!TryFit(item.ItemId))
                {
                    _logger.LogForced($"{record.ConfigKey} {record.TUID}: no free slot for part '{item.ItemId}'");
                    break;
                }
            }
        }
    }

    // One copy goes into the first free slot of each component that takes the part, which in practice is one component.
    bool TryFit(string? itemId)
    {
        var isFitted = false;
        foreach (var component in Components.Values)
        {
            foreach (var slot in component.CarItemSlotModelList)
            {
                if (slot.IsFitted.Value
                    || slot.CarItemModel.ItemConfigServerData is not { } row
                    || !string.Equals(row.ItemId, itemId, StringComparison.OrdinalIgnoreCase))
                    continue;
                slot.SetIsFitted(true);
                isFitted = true;
                break;
            }
        }
        return isFitted;
    }

    void OrderDeliveries()
    {
        if (TruckServerData?.Timers is not { } timers)
            return;
        foreach (var type in _deliveryOrder)
        {
            if (timers[type] > 0 && Components.ContainsKey(type))
                Managers.Deliveries?.Order(this, type);
        }
    }

    void RefreshComponents()
    {
        foreach (var (rarity, canFit) in _canFitRarity)
        {
            canFit.Value = Components.Values.Any(
                component => component.SocketWithRarityCanFitted[rarity].CanBeFittedCount.Value > 0);
        }
        RefreshFunds();
    }

    void RefreshFunds()
    {
        var silver = PlayerSilver.Value;
        CarComponentModel? cheapest = null;
        foreach (var component in Components.Values)
        {
            component.RefreshFunds(silver);
            if (component.CanUpgradeForSilver.Value && (cheapest is null || component.Silver < cheapest.Silver))
                cheapest = component;
        }
        _cheapestAvailableComponentForSilver.Value = cheapest;
    }
}
