using Drayline.Core.PerformanceIndex;
using Newtonsoft.Json;

namespace Drayline.Config;

/// <summary>The economy: prices, races, rewards and waiting times.</summary>
public sealed class AdditionalConfig
{
    public RankConfigServerData Rank = new();
    public FuelConfigServerData Fuel = new();
    public List<TruckConfigServerData> Trucks = [];
    public List<TruckUpgradeStoreConfigServerData> TruckUpgrades = [];
    public List<TruckStoreConfigServerData> ShopTrucks = [];
    public List<RaceConfigServerData> Ladder = [];
    public List<RaceConfigServerData> Story = [];
    public List<RaceConfigServerData> Series = [];
    public List<SlotConfigServerData> Slots = [];
    public List<ItemConfigServerData> Items = [];
    public List<PaintConfigServerData> PaintCost = [];
    public List<IAPServerData> IAP = [];
    public List<TrucksDataConfigServerData> TrucksData = [];

    /// <summary>Scripted races: first the very first race of a player, last the daily race.</summary>
    public List<TutorialConfigServerData> Tutorial = [];

    public GlobalConfigServerData Globals = new();
    public List<TunePrice> TunePrices = [];
    public List<CustomizationPrice> CustomizationPrice = [];
    public List<DailyTournamentsReward> DailyTournamentsRewards = [];
    public List<RouletteChipsPrices> Halloween2021ChipsPrices = [];
    public List<RouletteRollPrices> Halloween2021RollPrices = [];
    public List<LoyaltyChestTrucksRewards> LoyaltySilverChestTrucksRewards = [];
    public List<LoyaltyChestTrucksRewards> LoyaltyGoldChestTrucksRewards = [];
    public List<ZorereRadu2021Reward> ZorereRadu2021Rewards = [];
    public List<TutorialConfigServerData> ZorereRadu2021Races = [];
    public ABTests ABTests = new();
    public List<TrucksTimers> TrucksTimers = [];
    public List<AvatarElementServerData> Avatars = [];

    /// <summary>Truck names by template name.</summary>
    [JsonIgnore]
    public Dictionary<string, string> TrucksNameMap = [];

    /// <summary>Rows of <see cref="TrucksData"/> by template name and truck key, written one behind the other.</summary>
    [JsonIgnore]
    public Dictionary<string, TrucksDataConfigServerData> TrucksDataMap = [];

    /// <summary>Rows of <see cref="Trucks"/> by truck key.</summary>
    [JsonIgnore]
    public Dictionary<string, TruckConfigServerData> TruckConfigServerDataMap = [];

    // Made at the first question: the lists never change once they are read.
    Dictionary<string, TruckConfigServerData>? trucksByKey;
    Dictionary<string, ItemConfigServerData>? itemsById;
    Dictionary<(string, CarComponentTypeEnum, CarItemRarityEnum), ItemConfigServerData>? itemsByUse;
    Dictionary<(CarComponentTypeEnum, CarTierEnum), TruckUpgradeStoreConfigServerData>? upgradePrices;
    Dictionary<(CarComponentTypeEnum, CarTierEnum, int), List<PartSlot>>? slots;

    public TutorialConfigServerData? TutorialElement => Tutorial.FirstOrDefault();

    public TutorialConfigServerData? DailyRaceElement => Tutorial.LastOrDefault();

    /// <summary>Tier and brand of a truck; letter case does not count, here and in the next two.</summary>
    public TruckConfigServerData? FindTruck(string? configKey) => Find(
        trucksByKey ??= Index(Trucks, row => row.ConfigKey ?? "", StringComparer.OrdinalIgnoreCase), configKey ?? "");

    public ItemConfigServerData? FindItem(string? itemId) => Find(
        itemsById ??= Index(Items, row => row.ItemId ?? "", StringComparer.OrdinalIgnoreCase), itemId ?? "");

    /// <summary>The part of a brand for a component.</summary>
    public ItemConfigServerData? FindItem(string? brand, CarComponentTypeEnum component, CarItemRarityEnum rarity) => Find(
        itemsByUse ??= Index(Items, row => (row.Brand?.ToUpperInvariant() ?? "", row.Component, row.Rarity)),
        (brand?.ToUpperInvariant() ?? "", component, rarity));

    public TruckUpgradeStoreConfigServerData? FindUpgradePrices(CarComponentTypeEnum component, CarTierEnum tier) => Find(
        upgradePrices ??= Index(TruckUpgrades, row => (row.ComponentType, row.Tier)), (component, tier));

    /// <summary>The places for parts in a component, in the order of the levels that open them.</summary>
    public IReadOnlyList<PartSlot> FindSlots(CarComponentTypeEnum component, CarTierEnum tier, int stars) =>
        Find(slots ??= IndexSlots(), (component, tier, stars)) ?? [];

    internal void MapTrucks()
    {
        TrucksNameMap = TrucksData.Where(row => row.Name is not null).ToDictionary(row => row.PrefabName, row => row.Name);
        TrucksDataMap = Index(TrucksData, row => row.PrefabName + row.ConfigKey);
        TruckConfigServerDataMap = Index(Trucks, row => row.ConfigKey);
    }

    // The rows tell how many slots there are in all at each level, so a level opens what it has more than the one before.
    Dictionary<(CarComponentTypeEnum, CarTierEnum, int), List<PartSlot>> IndexSlots()
    {
        var index = new Dictionary<(CarComponentTypeEnum, CarTierEnum, int), List<PartSlot>>();
        foreach (var row in Slots)
        {
            if (!index.TryGetValue((row.Component, row.Tier, row.Stars), out var all))
                index[(row.Component, row.Tier, row.Stars)] = all = [];
            var before = new int[CarUpgrades.ValidRarities.Count];
            for (var level = 1; level <= row.SlotsByLevels.Count; level++)
            {
                var counts = row.SlotsByLevels[level - 1];
                for (var rarity = 0; rarity < Math.Min(counts.Count, before.Length); rarity++)
                {
                    for (var added = counts[rarity] - before[rarity]; added > 0; added--)
                        all.Insert(all.FindLastIndex(slot => slot.Level <= level) + 1, new PartSlot(level, (CarItemRarityEnum)rarity, row));
                    before[rarity] = counts[rarity];
                }
            }
        }
        return index;
    }

    static TRow? Find<TKey, TRow>(Dictionary<TKey, TRow> index, TKey key)
        where TKey : notnull
        where TRow : class => index.GetValueOrDefault(key);

    // Where two rows have one key, the first one counts.
    static Dictionary<TKey, TRow> Index<TKey, TRow>(List<TRow> rows, Func<TRow, TKey> key, IEqualityComparer<TKey>? comparer = null)
        where TKey : notnull
    {
        var index = new Dictionary<TKey, TRow>(rows.Count, comparer);
        foreach (var row in rows)
            index.TryAdd(key(row), row);
        return index;
    }
}

public sealed class ABTests
{
    /// <summary>Takes away the chest that a video opens.</summary>
    public bool AdChestDisable;
}
