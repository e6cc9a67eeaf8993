using System.Numerics;
using Drayline.Config;
using Drayline.Profiles;

namespace Drayline.Core;

/// <summary>
/// Everything that the game keeps on this device apart from the player's profile. Assigning a value stores it.
/// </summary>
public sealed class PlayerPreferencesSingleton(PreferenceStorage storage)
{
    static readonly PerHost<PlayerPreferencesSingleton> _instance = new(() => new PlayerPreferencesSingleton(new PreferenceStorage()));

    public static PlayerPreferencesSingleton Instance => _instance.Value;

    public readonly Value<bool> MusicMute = storage.Setting(nameof(MusicMute), false);
    public readonly Value<bool> SoundMute = storage.Setting(nameof(SoundMute), false);

    /// <summary>Loudness, 0 to 1.</summary>
    public readonly Value<float> SoundLevel = storage.Setting(nameof(SoundLevel), 1f), MusicLevel = storage.Setting(nameof(MusicLevel), 1f);

    public readonly Value<bool> NotificationsEnabled = storage.Setting(nameof(NotificationsEnabled), false);

    /// <summary>The player does not want personal data to be shared.</summary>
    public readonly Value<bool> CCPANotShare = storage.Setting(nameof(CCPANotShare), false);
    public readonly Value<bool> CCPANeedToBeVisible = storage.Setting(nameof(CCPANeedToBeVisible), false);
    public readonly Value<bool> TutorialEnabled = storage.DeviceProgress(nameof(TutorialEnabled), true);
    public readonly Value<bool> FpsWindowEnabled = storage.Setting(nameof(FpsWindowEnabled), Debug.FpsWindowEnabled);
    public readonly Value<bool> RemoteTestEnabled = storage.Setting(nameof(RemoteTestEnabled), Debug.IsRemoteTestSupported);
    public readonly Value<int> QualitySettingsGroupInfoBias = storage.Setting(nameof(QualitySettingsGroupInfoBias), 0);
    public readonly Value<bool> SocialPlatformAuthDeclined = storage.Setting(nameof(SocialPlatformAuthDeclined), false);

    /// <summary>Played on the current day.</summary>
    public readonly Value<TimeSpan> PlayingTime = storage.Progress(nameof(PlayingTime), TimeSpan.Zero);
    public readonly Value<int> NextDayTimeStamp = storage.Progress(nameof(NextDayTimeStamp), 0);
    public readonly ReactiveList<(string, DateTime)> OffersEndTimes =
        storage.ProgressList<(string, DateTime)>(nameof(OffersEndTimes));
    public readonly ReactiveList<string> OffersBannersShown = storage.ProgressList<string>(nameof(OffersBannersShown));

    /// <summary>One entry for each part that the player has not looked at.</summary>
    public readonly ReactiveList<string> NewItems = storage.CareerList<string>(nameof(NewItems));
    public readonly ReactiveList<string> ShownAvatarElements = storage.ProgressList<string>(nameof(ShownAvatarElements));
    public readonly ReactiveList<string> ShownAvailableUpgrades = storage.ProgressList<string>(nameof(ShownAvailableUpgrades));
    public readonly ReactiveList<DailyQuestType> ShownChallengeNotifications =
        storage.ProgressList<DailyQuestType>(nameof(ShownChallengeNotifications));
    public readonly Value<int> ShownRateSuggestions = storage.DeviceProgress(nameof(ShownRateSuggestions), 0);
    public readonly Value<bool> NeverShowRateSuggestion = storage.DeviceProgress(nameof(NeverShowRateSuggestion), false);

    /// <summary>Miles, until the player chooses, where the game speaks English.</summary>
    public readonly Value<bool> IsImperialSystem = storage.LanguageSetting(nameof(IsImperialSystem),
        static () => Platform.Texts.CurrentLanguage.StartsWith("en", StringComparison.OrdinalIgnoreCase));
    public readonly Value<bool> SuggestBuyTierTwoTruck = storage.Progress(nameof(SuggestBuyTierTwoTruck), false);
    public readonly Value<bool> NeverLoggedIn = storage.DeviceProgress(nameof(NeverLoggedIn), true);

    /// <summary>The scene to which the next start will probably lead, if it is not the garage.</summary>
    public readonly Value<string> FirstPlace = storage.DeviceProgress(nameof(FirstPlace), "");
    public readonly Value<int> LastSessionDayWithAdsAvailable = storage.Progress(nameof(LastSessionDayWithAdsAvailable), 0);
    public readonly Value<int> LastSessionDayWithHighStakeAvailable = storage.Progress(nameof(LastSessionDayWithHighStakeAvailable), 0);
    public readonly ReactiveList<string> ShownHighStakesPaidTrucks = storage.ProgressList<string>(nameof(ShownHighStakesPaidTrucks));
    public readonly Value<bool> NotifiedOfSecondGarage = storage.Progress(nameof(NotifiedOfSecondGarage), false);
    public readonly Value<bool> NotifiedOfUnlockedTournament = storage.Progress(nameof(NotifiedOfUnlockedTournament), false);
    public readonly Value<bool> NotifiedOfUnlockedLadder = storage.Progress(nameof(NotifiedOfUnlockedLadder), false);
    public readonly ReactiveList<string> ShownFinishedTournamentNotifications =
        storage.ProgressList<string>(nameof(ShownFinishedTournamentNotifications));

    /// <summary>The festival's own save.</summary>
    public readonly Value<string> ZorereRadu2021 = storage.EventProgress(nameof(ZorereRadu2021), "");

    /// <summary>The round of the festival to which its saved position belongs.</summary>
    public readonly Value<string> ZorereRadu2021Round = storage.EventProgress(nameof(ZorereRadu2021Round), "");

    /// <summary>What this round of the festival has given, by the wins that it took.</summary>
    public readonly ReactiveMap<int, ChestContains> ZorereRadu2021Prizes = storage.ProgressMap<int, ChestContains>(nameof(ZorereRadu2021Prizes));
    public readonly Value<string> ZorereRaduPopUpShownOnState = storage.EventProgress(nameof(ZorereRaduPopUpShownOnState), "");

    /// <summary>Assign a tier's set again after changing it, or the change is not stored.</summary>
    public readonly ReactiveMap<CarTierEnum, HashSet<LevelTypeEnum>> ShownNewRaceSelectionMarkNotifications =
        storage.ProgressMap<CarTierEnum, HashSet<LevelTypeEnum>>(nameof(ShownNewRaceSelectionMarkNotifications));
    public readonly Value<bool> ShownNewDailyRaceMarkNotification = storage.Progress(nameof(ShownNewDailyRaceMarkNotification),
        false);
    public readonly Value<bool> ShownDeliveryForFreeTutorial = storage.Progress(nameof(ShownDeliveryForFreeTutorial), false);
    public readonly Value<bool> ShownDeliveryForGoldTutorial = storage.Progress(nameof(ShownDeliveryForGoldTutorial), false);
    public readonly Value<bool> ShownCanBuySafeNotification = storage.Progress(nameof(ShownCanBuySafeNotification), false);
    public readonly ReactiveList<string> ShownDialogs = storage.ProgressList<string>(nameof(ShownDialogs));

    public readonly Value<long> SilverEarned = storage.Progress(nameof(SilverEarned), 0L);
    public readonly Value<long> TrucksOwned = storage.Progress(nameof(TrucksOwned), 0L);
    public readonly Value<TimeSpan> TotalPlayingTime = storage.Progress(nameof(TotalPlayingTime), TimeSpan.Zero);
    public readonly Value<TimeSpan> TuningTime = storage.Progress(nameof(TuningTime), TimeSpan.Zero);
    public readonly Value<long> RacesStarted = storage.Progress(nameof(RacesStarted), 0L);
    public readonly Value<long> RacesWon = storage.Progress(nameof(RacesWon), 0L);
    public readonly Value<long> RacesLost = storage.Progress(nameof(RacesLost), 0L);

    /// <summary>Seconds; 0 for none.</summary>
    public readonly Value<float> BestTimeEighthMile = storage.Progress(nameof(BestTimeEighthMile), 0f);
    public readonly Value<float> BestTimeQuarterMile = storage.Progress(nameof(BestTimeQuarterMile), 0f);

    public readonly Value<DateTime> LastRoulettePopUpShowing = storage.EventProgress(nameof(LastRoulettePopUpShowing),
        DateTime.MinValue);
    public readonly Value<DateTime> LastSalePopUpShowing = storage.EventProgress(nameof(LastSalePopUpShowing), DateTime.MinValue);

    /// <summary>Where the race map was looking when it closed.</summary>
    public readonly Value<Vector3?> MapFocusPoint = storage.Progress<Vector3?>(nameof(MapFocusPoint), null);
    public readonly Value<float> MapZoom = storage.Progress(nameof(MapZoom), 0.5f);

    public bool IsAnyDataLoaded { get => storage.IsAnyDataLoaded; set => storage.IsAnyDataLoaded = value; }

    /// <inheritdoc cref="PreferenceStorage.UseProfile"/>
    public void UseProfile(string profileId) => storage.UseProfile(profileId);

    /// <summary>Forgets what the player has done and seen here; how the game is set up stays.</summary>
    public void Reset() => storage.Reset();

    /// <summary>Keeps a preference and a value outside equal. The stored value comes first; the getter is asked once a frame.</summary>
    public static IDisposable TwoWayBinding<T>(
        Func<PlayerPreferencesSingleton, ReactiveProperty<T>> preference, Action<T> setter, Func<T> getter) =>
        TwoWayBinding(preference, setter, Observable.EveryValueChanged(getter, static read => read()));

    /// <inheritdoc cref="TwoWayBinding{T}(Func{PlayerPreferencesSingleton,ReactiveProperty{T}},Action{T},Func{T})"/>
    public static IDisposable TwoWayBinding<T>(
        Func<PlayerPreferencesSingleton, ReactiveProperty<T>> preference, Action<T> setter, Observable<T> outside)
    {
        var stored = preference(Instance);
        return Disposable.Combine(stored.Subscribe(setter), outside.Subscribe(value => stored.Value = value));
    }

    public static IDisposable TwoWayBinding<T>(ReactiveProperty<T> first, ReactiveProperty<T> second) =>
        first.TwoWayBinding(second);

    /// <summary>Hands the stored value out once and then follows the value outside.</summary>
    public static IDisposable OnWayBinding<T>(
        Func<PlayerPreferencesSingleton, ReactiveProperty<T>> preference, Action<T> setter, Func<T> getter)
    {
        var stored = preference(Instance);
        setter(stored.Value);
        return OnWayBinding(stored, Observable.EveryValueChanged(getter, static read => read()));
    }

    public static IDisposable OnWayBinding<T>(ReactiveProperty<T> target, Observable<T> source) =>
        source.Subscribe(value => target.Value = value);
}
