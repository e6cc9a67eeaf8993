using Drayline.Events;

namespace Drayline.Core.Events;

/// <summary>Tells the phases of a race, with the analytics that belong to them.</summary>
public static class RaceEventsHelper
{
    public static void PreCountdown() => EventSystem<RacePreCountdownGameEvent>.TriggerEvent();

    public static void RaceCountdown(int remainSeconds) =>
        EventSystem<RaceCountDownGameEvent>.TriggerEvent(new RaceCountDownGameEvent { RemainSeconds = remainSeconds });

    public static void Pause() => EventSystem<RacePauseGameEvent>.TriggerEvent();
    public static void Resume() => CommonEventsHelper.ReturnToPreviousState();
    public static void Aftermath() => EventSystem<RaceAftermathGameEvent>.TriggerEvent();
}
