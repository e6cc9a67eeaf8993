/*
 * Raises ToPreviousStateEvent without an event object; RaceEventsHelper.Resume uses it to leave
 * the pause.
 */
using Drayline.Events;

namespace Drayline.Core.Events;

public static class CommonEventsHelper
{
    public static void ReturnToPreviousState() => EventSystem<ToPreviousStateEvent>.TriggerEvent();
}
