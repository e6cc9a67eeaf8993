using Drayline.Config;
using Drayline.Core.States;
using Drayline.Events;
using Drayline.MVVM.Models;
using Drayline.Profiles;

namespace Drayline.Core.Events;

/// <summary>Moves between the main states: garage, store, race, tournament rewarding, restart and exit.</summary>
public static class MainEventsHelper
{
    public static void ToStore() => EventSystem<GoToStoreGameEvent>.TriggerEvent();

    public static void ToTournamentRewarding(CarTierEnum tier) =>
        EventSystem<GoToTournamentRewardingGameEvent>.TriggerEvent(new GoToTournamentRewardingGameEvent(tier));

    /// <summary>Begins anew at the login; the services stay.</summary>
    public static void RestartGame() => EventSystem<RestartGameEvent>.TriggerEvent();
    public static void QuitGame() => EventSystem<ExitGameEvent>.TriggerEvent();

    /// <summary>Called by the race's main state while it loads.</summary>
    public static void StartRace()
    {
        switch (Debug.PerformanceTest)
        {
            case PerformanceTestEnum.None:
                EventSystem<LoadRaceToRaceGameEvent>.TriggerEvent();
                break;
            case PerformanceTestEnum.PerformanceTestWin or PerformanceTestEnum.PerformanceTestLose:
                EventSystem<LoadRaceToPerformanceTestRaceGameEvent>.TriggerEvent();
                break;
            default:
                throw new ArgumentOutOfRangeException(nameof(Debug.PerformanceTest), Debug.PerformanceTest, null);
        }
    }
    public static void ToMainMenu()
    {
        if (Managers.Player is not { SelectedCarModel.Value: { } truck } player
            || player.Garages.Any(garage => garage.Cars.Contains(truck)))
        {
            EventSystem<GoToMainMenuGameEvent>.TriggerEvent();
            return;
        }
        // The truck of the first race was only lent. Without one of his own the player has no garage, and signs in anew.
        if (Managers.Profiles is { IsRestartAfterTutorial: not true } profiles)
        {
            profiles.IsRestartAfterTutorial = true;
            if (profiles.Current is { } profile)
                profile.DailyTournamentsDataArrived = DailyTournamentsDataArrivedEnum.InfoAndRegistered;
        }
        EventSystem<RestartGameEvent>.TriggerEvent();
    }

    /// <summary>Starts a race, or asks for the fuel that it needs.</summary>
    public static void ToGame(LevelModel level)
    {
        if (!level.IsEnoughFuel.Value)
        {
            // The fuel screen leads back to this race.
            DraylineBlackboard.RaceToOpen = level.LevelType;
            DraylineBlackboard.TierToOpen = level.RaceConfigServerData?.Tier ?? CarTierEnum.UNKNOWN;
            MenuEventHelper.GetMoreFuel();
            return;
        }
        if (level.LevelType != LevelTypeEnum.TutorialInitial)
            RaceLinks.Audio.PlayUiSound(SoundsEnum.UseGas, 1);
        EventSystem<GoToRaceGameEvent>.TriggerEvent(new GoToRaceGameEvent(level));
        RaceEventsHelper.Start(level);
    }

    public static void RestartRace(LevelModel level)
    {
        if (!level.IsEnoughFuel.Value)
        {
            MenuEventHelper.GetMoreFuel();
            return;
        }
        RaceLinks.Audio.PlayUiSound(SoundsEnum.UseGas, 1);
        EventSystem<RestartRaceGameEvent>.TriggerEvent(new RestartRaceGameEvent(level));
    }
}
