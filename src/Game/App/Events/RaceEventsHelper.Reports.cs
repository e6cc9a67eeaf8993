/*
 * Sends the race reports to Analytics for the phase methods in the other half of this class.
 * Report catches what a send throws, and ReportOfNewPlayer adds the condition that the player is
 * still new. SendRaceStart has no guard of its own, so Start wraps it in Report.
 */
using Drayline.Config;
using Drayline.MVVM.Models;
using Drayline.Physics;

namespace Drayline.Core.Events;

// What analytics hears of a race. A report that fails never stops the race.
public static partial class RaceEventsHelper
{
    static LevelModel? Level => Managers.Player?.SelectedLevelModel.Value;

    /// <summary>
    /// Level! holds because ReportOfNewPlayer checks Level right before it runs this action.
    /// </summary>
    public static void LocalPlayerLaunch(GearChangeRating status) =>
        ReportOfNewPlayer(() => Analytics.Start(Level!.LevelType, RaceId(Level), status));

    public static void LocalPlayerGearUp(int currentGear, GearChangeRating status) =>
        ReportOfNewPlayer(() => Analytics.Shift(Level!.LevelType, RaceId(Level), currentGear, status));

    public static void LocalPlayerGdprShow() => ReportOfNewPlayer(Analytics.GdprShow);

    public static void LocalPlayerGdprAccept() => ReportOfNewPlayer(Analytics.GdprAccept);

    static void SendRaceStart(LevelModel level)
    {
        // The level is a parameter, but the truck is the one selected now; its points are sent
        // with the bonus added.
        if (Managers.Player?.SelectedCarModel.CurrentValue is { } truck)
            Analytics.RaceStart(level.LevelType, RaceId(level), truck.ConfigKey, truck.PrefabName, truck.Stars,
                truck.CurrentPPIndex.Value + truck.CurrentPPindexBonus.Value);
    }

    static void SendRaceResult(RaceResult result) => Report(() =>
    {
        if (Level is { } level)
            Analytics.RaceFinish(level.LevelType, RaceId(level), result);
    });

    /// <summary>Only from the pause is a race left before its end.</summary>
    static void SendLeaving()
    {
        // Must run before the selected level changes, as in RestartAsync, or the leaving would be
        // reported for the next race.
        if (RaceSceneController.Instance is not null && RaceSceneController.IsRacePaused)
            SendRaceResult(RaceResult.Leave);
    }

    /// <summary>
    /// Takes the first id that exists: the configured UID, then for the first tutorial race its
    /// RaceUID, then the level name, so "Test" gives "Editor: Test". The plus binds tighter than
    /// ??, so the prefix touches only the last case.
    /// </summary>
    static string RaceId(LevelModel level) => level.RaceConfigServerData?.UID
        ?? (level.LevelType == LevelTypeEnum.TutorialInitial ? ConfigManager.AdditionalConfig.TutorialElement?.RaceUID : null)
        ?? "Editor: " + level.LevelName;

    static void ReportOfNewPlayer(Action send) => Report(() =>
    {
        // A new profile alone is not enough: once the tutorial is finished, nothing is sent.
        if (Managers.Profiles?.Current is { IsNew: true } && Managers.Player is { IsTutorialFinished.CurrentValue: false } && Level is not null)
            send();
    });

    static void Report(Action send)
    {
        // Catches only what is thrown while send runs; work it leaves running in the background
        // fails outside this block.
        try
        {
            send();
        }
        catch (Exception error)
        {
            LoggingService.GetLogger<TutorialManager>().LogException(error);
        }
    }
}
