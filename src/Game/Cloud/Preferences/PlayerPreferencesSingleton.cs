/*
 * Holds each preference in memory as a reactive member and mirrors it as JSON in an
 * IKeyValueStore. The constructor builds the members through Single, List and Map, which load the
 * stored text, subscribe to later changes and register what Reset has to do. A change then runs
 * through its subscription into Save, so callers only set members and need no separate call to
 * store them. Reset runs the registered actions one after another. Instance keeps one object for
 * the current Platform.Store and builds another when that store is replaced.
 */
using System.Numerics;
using Drayline.Config;
using Drayline.Profiles;
using Newtonsoft.Json;
using Velmora.Engine.Data;

namespace Drayline.Core;

/// <summary>
/// What the game remembers on this computer, beside the profile of the backend: settings, hints already seen, and the
/// statistics. A change is stored at once, under the name of its member.
/// </summary>
public sealed class PlayerPreferencesSingleton
{
    /// <summary>
    /// Begins each stored key. With another text here, values already stored would no longer be
    /// found and the members would start from their defaults.
    /// </summary>
    public const string PREFS_KEY_NAME = "Drayline.PlayerPreferences";

    /// <summary>
    /// Tells AddReset what Reset does to a member. Keep registers no action, so memory and store
    /// stay untouched; Forget puts the default back in memory and deletes the entry.
    /// </summary>
    enum AtReset
    {
        Keep,
        Forget,

        /// <summary>What the running game knows stays; the next start begins anew.</summary>
        ForgetStored,
    }

    static PlayerPreferencesSingleton? instance;

    readonly ILogger _logger = LoggingService.GetLogger<PlayerPreferencesSingleton>();
    readonly IKeyValueStore store;
    /// <summary>
    /// One action for each member that is not kept, added only while the constructor runs.
    /// </summary>
    readonly List<Action> resets = [];

    /// <summary>
    /// The store has to be assigned first, because the first Single call already reads from it. The
    /// nameof texts become part of the stored keys, so renaming a member cuts it off from its
    /// stored value.
    /// </summary>
    public PlayerPreferencesSingleton(IKeyValueStore store)
    {
        this.store = store;
        MusicMute = Single(nameof(MusicMute), false, AtReset.Keep);
        SoundMute = Single(nameof(SoundMute), false, AtReset.Keep);
        NotificationsEnabled = Single(nameof(NotificationsEnabled), false, AtReset.Keep);
        CCPANotShare = Single(nameof(CCPANotShare), false, AtReset.Keep);
        CCPANeedToBeVisible = Single(nameof(CCPANeedToBeVisible), false, AtReset.Keep);
        // Starts true, as NeverLoggedIn does, so Reset turns both on again; the other flags that
        // Reset touches fall back to false.
        TutorialEnabled = Single(nameof(TutorialEnabled), true);
        // A default is used but not written. Until this member changes for the first time, each
        // start therefore takes the value of Debug.FpsWindowEnabled afresh.
        FpsWindowEnabled = Single(nameof(FpsWindowEnabled), Debug.FpsWindowEnabled, AtReset.Keep);
        RemoteTestEnabled = Single(nameof(RemoteTestEnabled), Debug.IsRemoteTestSupported, AtReset.Keep);
        QualitySettingsGroupInfoBias = Single(nameof(QualitySettingsGroupInfoBias), 0, AtReset.Keep);
        PlayingTime = Single(nameof(PlayingTime), TimeSpan.Zero);
        NextDayTimeStamp = Single(nameof(NextDayTimeStamp), 0);
        // In these calls List is the method further down, which loads and subscribes, not the
        // collection type.
        NewItems = List<string>(nameof(NewItems), AtReset.Keep);
        ShownAvatarElements = List<string>(nameof(ShownAvatarElements));
        ShownAvailableUpgrades = List<string>(nameof(ShownAvailableUpgrades));
        ShownChallengeNotifications = List<DailyQuestType>(nameof(ShownChallengeNotifications));
        ShownRateSuggestions = Single(nameof(ShownRateSuggestions), 0);
        NeverShowRateSuggestion = Single(nameof(NeverShowRateSuggestion), false);
        // The two-letter name is "en" for en-GB as well as en-US, so both begin with miles. The
        // language decides only while nothing is stored; afterwards the stored choice wins.
        IsImperialSystem = Single(
            nameof(IsImperialSystem), System.Globalization.CultureInfo.CurrentUICulture.TwoLetterISOLanguageName == "en", AtReset.Keep);
        SuggestBuyTierTwoTruck = Single(nameof(SuggestBuyTierTwoTruck), false);
        NeverLoggedIn = Single(nameof(NeverLoggedIn), true);
        LastSessionDayWithAdsAvailable = Single(nameof(LastSessionDayWithAdsAvailable), 0);
        LastSessionDayWithHighStakeAvailable = Single(nameof(LastSessionDayWithHighStakeAvailable), 0);
        ShownHighStakesPaidTrucks = List<string>(nameof(ShownHighStakesPaidTrucks));
        NotifiedOfSecondGarage = Single(nameof(NotifiedOfSecondGarage), false);
        NotifiedOfUnlockedTournament = Single(nameof(NotifiedOfUnlockedTournament), false);
        NotifiedOfUnlockedLadder = Single(nameof(NotifiedOfUnlockedLadder), false);
        ShownFinishedTournamentNotifications = List<string>(nameof(ShownFinishedTournamentNotifications));
        ZorereRadu2021 = Single(nameof(ZorereRadu2021), "", AtReset.ForgetStored);
        ZorereRaduPopUpShownOnState = Single(nameof(ZorereRaduPopUpShownOnState), "", AtReset.ForgetStored);
        ShownNewRaceSelectionMarkNotifications =
            Map<CarTierEnum, HashSet<LevelTypeEnum>>(nameof(ShownNewRaceSelectionMarkNotifications));
        ShownNewDailyRaceMarkNotification = Single(nameof(ShownNewDailyRaceMarkNotification), false);
        ShownDeliveryForFreeTutorial = Single(nameof(ShownDeliveryForFreeTutorial), false);
        ShownDeliveryForGoldTutorial = Single(nameof(ShownDeliveryForGoldTutorial), false);
        ShownCanBuySafeNotification = Single(nameof(ShownCanBuySafeNotification), false);
        ShownDialogs = List<string>(nameof(ShownDialogs));
        // The suffix decides T: 0L makes a Value of long, while a plain 0 would make one of int
        // and not fit the property.
        SilverEarned = Single(nameof(SilverEarned), 0L);
        TrucksOwned = Single(nameof(TrucksOwned), 0L);
        TotalPlayingTime = Single(nameof(TotalPlayingTime), TimeSpan.Zero);
        TuningTime = Single(nameof(TuningTime), TimeSpan.Zero);
        RacesStarted = Single(nameof(RacesStarted), 0L);
        RacesWon = Single(nameof(RacesWon), 0L);
        RacesLost = Single(nameof(RacesLost), 0L);
        BestTimeEighthMile = Single(nameof(BestTimeEighthMile), 0f);
        BestTimeQuarterMile = Single(nameof(BestTimeQuarterMile), 0f);
        // After Reset the running game still knows when the pop-up was last shown. The next start
        // finds no entry and begins with DateTime.MinValue, which lies before any real showing.
        LastRoulettePopUpShowing = Single(nameof(LastRoulettePopUpShowing), DateTime.MinValue, AtReset.ForgetStored);
        LastSalePopUpShowing = Single(nameof(LastSalePopUpShowing), DateTime.MinValue, AtReset.ForgetStored);
        // T is written out because a bare null gives the compiler nothing to infer it from.
        MapFocusPoint = Single<Vector3?>(nameof(MapFocusPoint), null);
        MapZoom = Single(nameof(MapZoom), 0.5f);
    }

    /// <summary>The preferences in the store of the running host.</summary>
    public static PlayerPreferencesSingleton Instance =>
        instance?.store == Platform.Store ? instance : instance = new PlayerPreferencesSingleton(Platform.Store);

    /// <summary>Debug and release builds on one computer do not see each other's values.</summary>
    public static string DebugPrefix => Debug.IsDebugMode ? ".Debug." : ".Release.";

    /// <summary>The game has run on this computer before.</summary>
    public bool IsAnyDataLoaded { get; set; }

    public Value<bool> MusicMute { get; }
    public Value<bool> SoundMute { get; }
    public Value<bool> NotificationsEnabled { get; }

    /// <summary>The player does not want personal data to be shared.</summary>
    public Value<bool> CCPANotShare { get; }

    public Value<bool> CCPANeedToBeVisible { get; }
    public Value<bool> TutorialEnabled { get; }
    public Value<bool> FpsWindowEnabled { get; }
    public Value<bool> RemoteTestEnabled { get; }

    /// <summary>Moves the choice of the quality group by so many places.</summary>
    public Value<int> QualitySettingsGroupInfoBias { get; }

    /// <summary>Played today.</summary>
    public Value<TimeSpan> PlayingTime { get; }

    /// <summary>The stamp of the next day's quests that the game has seen last.</summary>
    public Value<int> NextDayTimeStamp { get; }

    /// <summary>Ids of parts that the player has not looked at yet, one for each copy.</summary>
    public ReactiveList<string> NewItems { get; }

    public ReactiveList<string> ShownAvatarElements { get; }
    public ReactiveList<string> ShownAvailableUpgrades { get; }
    public ReactiveList<DailyQuestType> ShownChallengeNotifications { get; }
    public Value<int> ShownRateSuggestions { get; }
    public Value<bool> NeverShowRateSuggestion { get; }

    /// <summary>Miles instead of kilometres.</summary>
    public Value<bool> IsImperialSystem { get; }

    public Value<bool> SuggestBuyTierTwoTruck { get; }
    public Value<bool> NeverLoggedIn { get; }
    public Value<int> LastSessionDayWithAdsAvailable { get; }
    public Value<int> LastSessionDayWithHighStakeAvailable { get; }
    public ReactiveList<string> ShownHighStakesPaidTrucks { get; }
    public Value<bool> NotifiedOfSecondGarage { get; }
    public Value<bool> NotifiedOfUnlockedTournament { get; }
    public Value<bool> NotifiedOfUnlockedLadder { get; }
    public ReactiveList<string> ShownFinishedTournamentNotifications { get; }
    public Value<string> ZorereRadu2021 { get; }
    public Value<string> ZorereRaduPopUpShownOnState { get; }

    /// <summary>Kinds of races whose mark on the map the player has seen, by tier. Store a changed set again under its tier.</summary>
    public ReactiveMap<CarTierEnum, HashSet<LevelTypeEnum>> ShownNewRaceSelectionMarkNotifications { get; }

    public Value<bool> ShownNewDailyRaceMarkNotification { get; }
    public Value<bool> ShownDeliveryForFreeTutorial { get; }
    public Value<bool> ShownDeliveryForGoldTutorial { get; }
    public Value<bool> ShownCanBuySafeNotification { get; }
    public ReactiveList<string> ShownDialogs { get; }
    public Value<long> SilverEarned { get; }
    public Value<long> TrucksOwned { get; }
    public Value<TimeSpan> TotalPlayingTime { get; }
    public Value<TimeSpan> TuningTime { get; }
    public Value<long> RacesStarted { get; }
    public Value<long> RacesWon { get; }
    public Value<long> RacesLost { get; }

    /// <summary>Seconds; 0 for none.</summary>
    public Value<float> BestTimeEighthMile { get; }

    /// <summary>
    /// Like the eighth mile, 0 until a time is set, so a comparison for a new best must treat 0 as
    /// no time and not as the fastest one.
    /// </summary>
    public Value<float> BestTimeQuarterMile { get; }
    public Value<DateTime> LastRoulettePopUpShowing { get; }
    public Value<DateTime> LastSalePopUpShowing { get; }
    /// <summary>
    /// Null while no point is remembered. A null set later is stored as the text "null" and loads
    /// as null again.
    /// </summary>
    public Value<Vector3?> MapFocusPoint { get; }
    public Value<float> MapZoom { get; }

    /// <summary>Forgets the player's progress and keeps the settings.</summary>
    public void Reset()
    {
        // Members marked Keep have no action here, so their entries are not touched.
        foreach (var reset in resets)
            reset();
        // The deletions come after any flush that Save made during the loop, so they need this
        // one.
        store.Flush();
    }

    /// <summary>
    /// For example MusicMute in a debug build is stored under
    /// "Drayline.PlayerPreferences.Debug.MusicMute".
    /// </summary>
    static string Key(string name) => PREFS_KEY_NAME + DebugPrefix + name;

    Value<T> Single<T>(string name, T byDefault, AtReset atReset = AtReset.Forget)
    {
        var value = new Value<T>(Load(name, byDefault));
        // Skip(1) passes over the value just loaded, which would otherwise be written straight
        // back at each start.
        value.Skip(1).Subscribe(changed => Save(name, changed));
        AddReset(name, atReset, () => value.Value = byDefault);
        return value;
    }

    /// <summary>
    /// Loads the list, or a new empty one of its own, and ties it to the store and to Reset.
    /// </summary>
    ReactiveList<T> List<T>(string name, AtReset atReset = AtReset.Forget)
    {
        var list = new ReactiveList<T>(Load<List<T>>(name, []));
        // The count is the trigger: going from 2 to 3 elements writes all 3 again, not just the
        // new one.
        list.ObserveCount.Skip(1).Subscribe(_ => Save(name, list));
        AddReset(name, atReset, list.Clear);
        return list;
    }

    ReactiveMap<TKey, TValue> Map<TKey, TValue>(string name)
        where TKey : notnull
    {
        var map = new ReactiveMap<TKey, TValue>(Load<Dictionary<TKey, TValue>>(name, []));
        // A new value under a key already present leaves the count as it was, so ObserveCount
        // alone would miss it and ObserveReplace is merged in. AsUnitObservable gives both streams
        // one type, which Merge needs.
        map.ObserveCount.Skip(1).AsUnitObservable().Merge(map.ObserveReplace.AsUnitObservable()).Subscribe(_ => Save(name, map));
        AddReset(name, AtReset.Forget, map.Clear);
        return map;
    }

    void AddReset(string name, AtReset atReset, Action renew)
    {
        if (atReset == AtReset.Keep)
            return;
        resets.Add(() =>
        {
            // Renewing must come before the deletion, because it sets off the subscription and
            // Save writes the default. With RacesWon at 12, memory goes to 0, "0" is stored, and
            // then the key is deleted; the other way round the "0" would remain in the store.
            if (atReset == AtReset.Forget)
                renew();
            store.Delete(Key(name));
        });
    }

    /// <summary>
    /// Falls back to the default for an absent, empty or unreadable entry, so one damaged value
    /// does not keep the other members from loading.
    /// </summary>
    T Load<T>(string name, T byDefault)
    {
        var text = store.Read(Key(name));
        if (string.IsNullOrEmpty(text))
            return byDefault;
        // Set before parsing, so an entry that cannot be read still shows that the game ran here.
        // As the constructor does the loading, the flag is settled once the object exists.
        IsAnyDataLoaded = true;
        try
        {
            var value = JsonConvert.DeserializeObject<T>(text, PointConverter.Shared);
            // The text "null" parses without an error. For a string whose default is "" or for a
            // list, the default replaces it; MapFocusPoint has null as its default and keeps it.
            return value is null && byDefault is not null ? byDefault : value!;
        }
        catch (Exception e) when (e is JsonException or FormatException or OverflowException)
        {
            // The unreadable text stays in the store until the member changes and Save overwrites
            // it, or Reset deletes it.
            _logger.LogException(e);
            return byDefault;
        }
    }

    /// <summary>
    /// Writes the whole value under its key. A failure caught here is logged and not passed to
    /// whoever changed the member, which keeps its new value in memory.
    /// </summary>
    void Save(string name, object? value)
    {
        try
        {
            store.Write(Key(name), JsonConvert.SerializeObject(value, PointConverter.Shared));
        }
        catch (Exception e) when (e is JsonException or IOException)
        {
            _logger.LogException(e);
        }
        store.Flush();
    }

    /// <summary>A point as {"x":1,"y":2,"z":3}.</summary>
    sealed class PointConverter : JsonConverter<Vector3>
    {
        public static readonly PointConverter Shared = new();

        /// <summary>
        /// The lower-case field names are the names in the stored JSON, so renaming them changes
        /// the format.
        /// </summary>
        struct Point
        {
            public float x;
            public float y;
            public float z;
        }

        public override Vector3 ReadJson(
            JsonReader reader, Type objectType, Vector3 existingValue, bool hasExistingValue, JsonSerializer serializer)
        {
            // A coordinate missing from the JSON stays 0: {"x":1,"z":3} gives (1, 0, 3).
            var point = serializer.Deserialize<Point>(reader);
            return new Vector3(point.x, point.y, point.z);
        }

        public override void WriteJson(JsonWriter writer, Vector3 value, JsonSerializer serializer) =>
            serializer.Serialize(writer, new Point { x = value.X, y = value.Y, z = value.Z });
    }
}
