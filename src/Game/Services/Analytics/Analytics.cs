/*
 * Turns moments of the game into named events for the analytics service. Each public method pairs
 * one event name with its parameters and leaves the rest to Send, which fills a pooled dictionary
 * and hands it to the service that is registered at that time. Enum values go out in lower case
 * and floats in invariant form, so receivers read the same text whatever the language of the
 * device.
 */
using System.Globalization;
using Drayline.Config;
using Drayline.MVVM.Models;
using Drayline.Physics;
using Velmora.ObjectPool;
using Velmora.Services;
using Velmora.Services.Analytics;
using EventNames = Velmora.Services.Analytics.AnalyticsEventNames;

namespace Drayline.Core;

/// <summary>Every event that the game reports, with its parameters. A call returns at once, and a report that fails is only logged.</summary>
public static class Analytics
{
    /// <summary>
    /// AnalyticsService withholds this event and RaceFinish from the backend, which is the one
    /// event sender it has, so both end at its filter.
    /// </summary>
    public static void RaceStart(
        LevelTypeEnum raceType, string raceUID, string truckConfigKey, string truckPrefabName, int truckStars, int truckPoints) =>
        Send(EventNames.RaceStart, ("type", Lower(raceType)), ("uid", raceUID), ("truck_config_key", truckConfigKey),
            ("truck_prefab", truckPrefabName), ("truck_stars", truckStars), ("truck_points", truckPoints));

    public static void Start(LevelTypeEnum raceType, string raceUID, GearChangeRating status) =>
        Send(EventNames.Start, ("type", Lower(raceType)), ("uid", raceUID), ("status", Lower(status)));

    public static void Shift(LevelTypeEnum raceType, string raceUID, int gearNum, GearChangeRating status) =>
        Send(EventNames.Shift, ("type", Lower(raceType)), ("uid", raceUID), ("n", gearNum), ("status", Lower(status)));

    public static void Nitrous(LevelTypeEnum raceType, string raceUID) => Send(EventNames.Nitrous, ("type", Lower(raceType)), ("uid", raceUID));

    public static void RaceFinish(LevelTypeEnum raceType, string raceUID, RaceResult result)
    {
        // Without a meter, or without a reading from it, the two FPS values are null and Send
        // leaves them out, so a missing measurement is not mistaken for 0.
        var meter = RaceFpsMetrEcho.Instance;
        Send(EventNames.RaceFinish, ("type", Lower(raceType)), ("uid", raceUID), ("result", Lower(result)),
            ("AvgFPS", meter?.TryGetAverageFpsInRace(out var average) == true ? Format(average) : null),
            ("StDevFPS", meter?.TryGetStdDevInRace(out var deviation) == true ? Format(deviation) : null));
    }

    public static void Tutorial(TutorialGlobalStepsEnum step) => Send(EventNames.Tutorial, ("step", Lower(step)));

    public static void GdprShow()
    {
        // Takes the preview readings of the meter, not those of a race as RaceFinish does.
        var meter = RaceFpsMetrEcho.Instance;
        Send(EventNames.GdprWindowShow,
            ("AvgFPS", meter?.TryGetAverageFpsPreview(out var average) == true ? Format(average) : null),
            ("StDevFPS", meter?.TryGetStdDevPreview(out var deviation) == true ? Format(deviation) : null));
    }

    public static void GdprAccept() => Send(EventNames.GdprAccept);

    public static void DeviceProductIdNotFound(string deviceProductId) => Send(EventNames.UnknownDevice, ("device_product_id", deviceProductId));

    /// <summary>
    /// The "ended" value is "True" or "False" with a capital, as Boolean.ToString writes it.
    /// </summary>
    public static void AdRewardedWatched(AdRewardedEnum rewardedEnum, bool tillTheEnd) =>
        Send(EventNames.RewardedVideoWatched, ("type", Lower(rewardedEnum)), ("ended", tillTheEnd.ToString()));

    /// <param name="animatedTextPortion">How much of the text the player let come, 0 to 1.</param>
    /// <param name="showUserTime">Seconds.</param>
    public static void DialogShow(string dialogId, float animatedTextPortion, float showUserTime, bool firstShow) =>
        Send(EventNames.DialogShowed, ("dialog_id", dialogId.ToLowerInvariant()), ("animText", Format(animatedTextPortion, "#0.0000")),
            ("time", Format(showUserTime, "#0.00")), ("first", firstShow ? "true" : "false"));

    /// <summary>
    /// Without an OfferId the end of the product ID stands in, from its last dot on and with that
    /// dot: "com.game.pack1" gives ".pack1". In an ID without a dot LastIndexOf gives -1, which Max
    /// raises to 0, so the whole ID is used.
    /// </summary>
    public static void OfferBannerShow(IAPServerData iapData) => Send(EventNames.OfferBannerShown,
        ("offer_id", string.IsNullOrEmpty(iapData.OfferId) ? iapData.ID[Math.Max(0, iapData.ID.LastIndexOf('.'))..] : iapData.OfferId),
        ("prefab_name", iapData.PrefabName));

    /// <summary>A parameter without a value is left out.</summary>
    static void Send(string name, params ReadOnlySpan<(string Key, object? Value)> parameters)
    {
        // With no container or no analytics service the event is dropped silently, so game code
        // may report without asking first.
        if (ServiceContainer.Default?.TryResolve<IAnalyticsService>() is not { } sender)
            return;
        var values = DictionaryPool<string, object>.Get();
        try
        {
            // A key given twice makes Add throw; the event is then logged as an error and not
            // sent.
            foreach (var (key, value) in parameters)
                if (value is not null)
                    values.Add(key, value);
            // The service has made its copy when the call returns.
            sender.CustomEvent(name, values).RunLogged();
        }
        catch (Exception error)
        {
            LoggingService.GetLoggerExplicitly(typeof(Analytics)).LogException(error);
        }
        // Reached after a failure too, because the catch above swallows it, so the dictionary goes
        // back to the pool on both paths.
        DictionaryPool<string, object>.Release(values);
    }

    static string Lower<T>(T value) where T : struct, Enum => EnumHelper<T>.ToLowerInvariant(value);

    /// <summary>
    /// Invariant culture keeps the decimal point: 59.5 stays "59.5" where the device would write
    /// "59,5". With "#0.00", 3.456 becomes "3.46"; without a format the number is not cut to fixed
    /// places.
    /// </summary>
    static string Format(float value, string? format = null) => value.ToString(format, CultureInfo.InvariantCulture);
}
