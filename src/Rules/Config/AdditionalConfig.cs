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

    public TutorialConfigServerData? TutorialElement => Tutorial.FirstOrDefault();

    public TutorialConfigServerData? DailyRaceElement => Tutorial.LastOrDefault();
}

public sealed class FuelConfigServerData
{
    /// <summary>Refilling over time stops here; bought fuel may go above.</summary>
    public int FuelMax;

    public int FuelDelta;

    /// <summary>Seconds from one refill to the next.</summary>
    public int FuelDeltaTime;

    public int FuelRefuelGoldCost;
    public int FuelRefuelAdsCount;
}

/// <summary>Single prices and rewards.</summary>
public sealed class GlobalConfigServerData
{
    public int TruckSellSilverBase;
    public int ItemFitSilverBase;
    public int ItemUnfitGoldBase;
    public int HighStakesFuel;
    public int AdsMaxRaceReward;
    public int AdsRewardInitial;
    public int AdsRewardPerRank;
    public int AdsRankDivider;
    public int AdsRankOffset;
    public int GoldChestPrice;
    public int SilverChestPrice;
    public int ItemsChestPrice;
    public int NicknameChangeGold;
    public int TuneGoldCoeff;
    public int DailyTournamentFuel;
    public int ZorereRadu2021Fuel;
    public int RewardSilver;
    public int DeliveryPriceGoldForMinute;

    /// <summary>Seconds that can be skipped for nothing.</summary>
    public int DeliveryFreeTime;

    /// <summary>Seconds that one watched video takes off.</summary>
    public int DeliveryDecreaseTimeWithAd;

    public int TruckDecalBaseSilverCost;
}

public sealed class ABTests
{
    /// <summary>Takes away the chest that a video opens.</summary>
    public bool AdChestDisable;
}
