using Drayline.Core.States;
using Drayline.Events;
using Drayline.MVVM.Models;

namespace Drayline.Core.Events;

/// <summary>Tells the phases of a race.</summary>
public static partial class RaceEventsHelper
{
    public static void PreCountdown() => EventSystem<RacePreCountdownGameEvent>.TriggerEvent();

    public static void RaceCountdown(int remainSeconds) =>
        EventSystem<RaceCountDownGameEvent>.TriggerEvent(new RaceCountDownGameEvent { RemainSeconds = remainSeconds });

    public static void Start(LevelModel level)
    {
        Report(() => SendRaceStart(level));
        EventSystem<RaceStartGameEvent>.TriggerEvent();
    }

    public static void Pause() => EventSystem<RacePauseGameEvent>.TriggerEvent();
    public static void Resume() => CommonEventsHelper.ReturnToPreviousState();

    public static void Win()
    {
        SendRaceResult(RaceResult.Win);
        EventSystem<RaceFinishWinGameEvent>.TriggerEvent();
    }

    public static void Lose()
    {
        SendRaceResult(RaceResult.Lose);
        EventSystem<RaceFinishLoseGameEvent>.TriggerEvent();
    }

    public static void Aftermath() => EventSystem<RaceAftermathGameEvent>.TriggerEvent();

    /// <summary>Drives a race again, or the next one, once its fuel is there.</summary>
    /// <returns>False when the player did not get the fuel.</returns>
    public static async Task<bool> RestartAsync(LevelModel level)
    {
        if (!await GetFuel(level))
            return false;
        SendLeaving();
        if (Managers.Player is { } player)
            player.SelectedLevelModel.Value = level;
        EventSystem<RaceRestartGameEvent>.TriggerEvent();
        Start(level);
        return true;
    }

    /// <summary>Offers some when there is not enough for that race.</summary>
    /// <returns>Whether there is now.</returns>
    public static async Task<bool> GetFuel(LevelModel level)
    {
        if (!level.IsEnoughFuel.Value)
            await RaceLinks.Screens.ShowNotEnoughFuel();
        return level.IsEnoughFuel.Value;
    }

    /// <param name="toMap">The garage opens the race map at once.</param>
    public static void Exit(bool toMap = false)
    {
        SendLeaving();
        if (toMap)
            MainGarageState.SetEventToTriggerOnEnter<RaceSelectionEvent>();
        EventSystem<RaceExitGameEvent>.TriggerEvent();
    }
}
