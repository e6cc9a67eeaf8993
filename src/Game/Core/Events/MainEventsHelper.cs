using Drayline.Config;
using Drayline.Events;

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
}
