namespace Drayline.Config;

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
