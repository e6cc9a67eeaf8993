/*
 * Turns each control action into a trigger of its own event type, with no event object. The
 * throttle needs a pair, Throttle on press and ThrottleStop on release, while a gear change,
 * nitrous or skip is a single event. A long press on gear up has its own type, apart from the
 * plain press.
 */
using Drayline.Events;

namespace Drayline.Core.Events;

/// <summary>The player's hands on the truck. Buttons and keys call these; the truck listens.</summary>
public static class ControlsEventsHelper
{
    public static void Skip() => EventSystem<SkipEvent>.TriggerEvent();
    public static void LongGearUp() => EventSystem<GearUpButtonLongPressEvent>.TriggerEvent();
    public static void GearUp() => EventSystem<GearUpButtonDownEvent>.TriggerEvent();
    public static void GearDown() => EventSystem<GearDownButtonDownEvent>.TriggerEvent();
    public static void Throttle() => EventSystem<ThrottleButtonDownEvent>.TriggerEvent();
    public static void ThrottleStop() => EventSystem<ThrottleButtonUpEvent>.TriggerEvent();
    public static void Nitrous() => EventSystem<NitrousButtonDownEvent>.TriggerEvent();
}
