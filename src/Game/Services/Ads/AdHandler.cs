namespace Drayline.Ads;

/// <summary>The videos that the game offers, each for something of its own. The game is silent while one plays.</summary>
public static class AdHandler
{
    /// <summary>Stays until the next video is asked for, because rewards may come late.</summary>
    static readonly PerHost<Action<AdRewardedShownEventArgs>?> _afterAdRewarded = new();

    static readonly PerHost<IAdService> _adService = new(Connect);

    /// <summary>Nothing in the game uses it today.</summary>
    public static bool IsRefillFuelAdReady => IsReady;
    /// <summary>Nothing in the game uses it today.</summary>
    public static bool IsRewardBonusAdReady => IsReady;
    /// <summary>Nothing in the game uses it today.</summary>
    public static bool IsRouletteFreeRollReady => IsReady;
    public static bool IsAdsChestReady => IsReady;

    static bool IsReady => _adService.Value.IsRewardedVideoAvailable(AdZones.RewardedVideo);

    public static void ShowRefillFuelAd(Action<AdRewardedShownEventArgs> afterAdRewarded) =>
        _ShowAdInternal(AdRewardedEnum.RefillFuel, afterAdRewarded);

    public static void ShowRewardBonusAd(Action<AdRewardedShownEventArgs> afterAdRewarded) =>
        _ShowAdInternal(AdRewardedEnum.RewardBonus, afterAdRewarded);

    public static void ShowChestAd(Action<AdRewardedShownEventArgs> afterAdRewarded) =>
        _ShowAdInternal(AdRewardedEnum.Chest, afterAdRewarded);

    public static void ShowRouletteFreeRollAd(Action<AdRewardedShownEventArgs> afterAdRewarded) =>
        _ShowAdInternal(AdRewardedEnum.RouletteFreeRoll, afterAdRewarded);

    public static void ShowDeliveryAd(Action<AdRewardedShownEventArgs> afterAdRewarded) =>
        _ShowAdInternal(AdRewardedEnum.Delivery, afterAdRewarded);

    static void _ShowAdInternal(AdRewardedEnum purpose, Action<AdRewardedShownEventArgs> afterAdRewarded)
    {
        _afterAdRewarded.Value = result =>
        {
            Analytics.AdRewardedWatched(purpose, result.TillTheEnd);
            afterAdRewarded(result);
        };
        _adService.Value.ShowRewardedVideo(AdZones.RewardedVideo);
    }

    static IAdService Connect()
    {
        var ads = Services.Ads;
        ads.AdShown += static _ => SimpleAudioManager.Instance?.MasterVolume = 0;
        ads.AdHidden += static _ => SimpleAudioManager.Instance?.MasterVolume = 1;
        ads.RewardedVideoWatched += static result => _afterAdRewarded.Value?.Invoke(result);
        return ads;
    }
}
