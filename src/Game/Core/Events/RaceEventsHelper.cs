using Drayline.Events;
using Drayline.MVVM.Models;

namespace Drayline.Core.Events;

/// <summary>Tells the phases of a race, with the analytics that belong to them.</summary>
public static class RaceEventsHelper
{
    public static void PreCountdown() => EventSystem<RacePreCountdownGameEvent>.TriggerEvent();

    public static void RaceCountdown(int remainSeconds) =>
        EventSystem<RaceCountDownGameEvent>.TriggerEvent(new RaceCountDownGameEvent { RemainSeconds = remainSeconds });

    public static void Pause() => EventSystem<RacePauseGameEvent>.TriggerEvent();
    public static void Resume() => CommonEventsHelper.ReturnToPreviousState();
    public static void Win() => EventSystem<RaceFinishWinGameEvent>.TriggerEvent();
    public static void Lose() => EventSystem<RaceFinishLoseGameEvent>.TriggerEvent();
    public static void Aftermath() => EventSystem<RaceAftermathGameEvent>.TriggerEvent();

    public static void Start(LevelModel level) => EventSystem<RaceStartGameEvent>.TriggerEvent();

    /// <summary>Drives a race again, or the next one, once its fuel is there.</summary>
    /// <returns>False when the player did not get the fuel.</returns>
    public static async Task<bool> RestartAsync(LevelModel level)
    {
        if (!level.IsEnoughFuel.Value)
            await RaceLinks.Screens.ShowNotEnoughFuel();
        if (!level.IsEnoughFuel.Value)
            return false;
        if (Managers.Player is { } player)
            player.SelectedLevelModel.Value = level;
        EventSystem<RaceRestartGameEvent>.TriggerEvent();
        Start(level);
        return true;
    }

    public static void Exit() => EventSystem<RaceExitGameEvent>.TriggerEvent();
}
