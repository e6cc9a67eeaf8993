using Drayline.Config;
using Drayline.Core.States;
using Drayline.Events;
using Drayline.MVVM.Models;
using Drayline.Profiles;
using Drayline.UI;
using Drayline.UI.Dialogs;
using Drayline.UI.Windows;

namespace Drayline.Core.Events;

/// <summary>Moves between the main states: garage, store, race, tournament rewarding, restart and exit.</summary>
public static class MainEventsHelper
{
    public static void ToMainMenu()
    {
        if (Managers.Player is not { SelectedCarModel.Value: { } truck } player || player.Trucks.Contains(truck))
        {
            EventSystem<GoToMainMenuGameEvent>.TriggerEvent();
            return;
        }
        // The truck of the first race was only lent. A player who owns no truck has no garage, and signs in anew.
        if (Managers.Profiles is { IsRestartAfterTutorial: not true } profiles)
        {
            profiles.IsRestartAfterTutorial = true;
            if (profiles.Current is { } profile)
                profile.DailyTournamentsDataArrived = DailyTournamentsDataArrivedEnum.InfoAndRegistered;
        }
        RestartGame();
    }

    public static void ToMainMenuAndTriggerEvent<TEvent>() where TEvent : AbstractUIEvent, new()
    {
        MainGarageState.SetEventToTriggerOnEnter<TEvent>();
        ToMainMenu();
    }

    public static void ToMainMenuAndShowRace(LevelTypeEnum levelType, CarTierEnum tier)
    {
        MainGarageState.SetEventToTriggerOnEnter(new RaceSelectionEvent { LevelType = levelType, TierToSelect = tier });
        ToMainMenu();
    }

    /// <summary>Starts a race, or leads to the fuel that it needs.</summary>
    public static void ToGame(LevelModel level)
    {
        if (!level.IsEnoughFuel.Value)
        {
            // The festival is not on the map.
            DraylineBlackboard.RaceToOpen = level.LevelType == LevelTypeEnum.ZorereRadu ? LevelTypeEnum.NotSet : level.LevelType;
            DraylineBlackboard.TierToOpen = level.RaceConfigServerData?.Tier ?? CarTierEnum.UNKNOWN;
            MenuEventHelper.GetMoreFuel();
            return;
        }
        if (level.LevelType != LevelTypeEnum.TutorialInitial)
            UISounds.Play(SoundsEnum.UseGas);
        EventSystem<GoToRaceGameEvent>.TriggerEvent(new GoToRaceGameEvent(level));
        RaceEventsHelper.Start(level);
    }

    /// <summary>From the result of a race into the same race.</summary>
    public static void RestartRace(LevelModel level)
    {
        if (!level.IsEnoughFuel.Value)
        {
            MenuEventHelper.GetMoreFuel();
            return;
        }
        UISounds.Play(SoundsEnum.UseGas);
        EventSystem<RestartRaceGameEvent>.TriggerEvent(new RestartRaceGameEvent(level));
    }

    /// <summary>
    /// Selects one of the player's trucks; an unknown one stands for the first. A truck that stands in another garage is selected
    /// when that garage has been set up.
    /// </summary>
    /// <param name="applyToProfile">The backend shall remember the choice.</param>
    public static void SelectTruck(string tuid, bool showHomeMenu, bool goToMainMenu, bool applyToProfile)
    {
        ArgumentException.ThrowIfNullOrEmpty(tuid);
        var player = Managers.Player;
        var truck = player.GetCarModelByTUID(tuid) ?? player.Trucks.FirstOrDefault();
        if (GarageSceneController.Instance is not null && truck is not null
            && player.SelectedGarageModel.CurrentValue?.Cars.Contains(truck) != true)
        {
            MainGarageState.NeedToSelect = (truck, applyToProfile);
            MenuEventHelper.ChangeGarageInstance();
            return;
        }
        if (goToMainMenu)
            ToMainMenu();
        if (showHomeMenu)
            MenuEventHelper.ShowHomeMenu();
        player.SelectCar(truck, applyToProfile);
    }

    public static void ToStore() => EventSystem<GoToStoreGameEvent>.TriggerEvent();

    public static void ToStore(CarTierEnum carTier)
    {
        TrucksStoreWindow.TierToSelect = carTier;
        ToStore();
    }

    public static void ToTournamentRewarding(CarTierEnum tier) =>
        EventSystem<GoToTournamentRewardingGameEvent>.TriggerEvent(new GoToTournamentRewardingGameEvent(tier));

    /// <summary>
    /// Begins anew at the login; the services stay. After the tutorial the loaded profile stays too, and only running work ends.
    /// </summary>
    public static void RestartGame()
    {
        var container = Services.ServiceContainer;
        if (container?.TryResolve<IProfilesManager>() is { } profiles)
        {
            if (profiles.IsRestartAfterTutorial == true)
                profiles.CancelAllOperations();
            else
            {
                profiles.Dispose();
                profiles.Initialize();
                if (container.TryResolve<IPlayerModelService>() is { } player)
                {
                    player.Dispose();
                    player.Initialize();
                }
                Store.Store.Close(container);
            }
        }
        EventSystem<RestartGameEvent>.TriggerEvent();
    }

    /// <summary>Asks first; in the tutorial the question would only disturb.</summary>
    public static async void TryQuitGame()
    {
        if (Managers.Player is { IsTutorialFinished.Value: false })
            return;
        if (await Managers.Dialogs.ShowCharacterQuestionWindow(new QuitMessage(), WindowPriority.BackendMessages))
            GameManager.Instance?.QuitGame();
    }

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
}
