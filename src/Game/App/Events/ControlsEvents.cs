/*
 * Gives each driving control and the skip an event type without data, so a listener tells them
 * apart by type alone; ControlsEventsHelper raises them.
 */
namespace Drayline.Core.Events;

public sealed class ThrottleButtonDownEvent : AbstractUIEvent;
public sealed class ThrottleButtonUpEvent : AbstractUIEvent;
public sealed class GearUpButtonDownEvent : AbstractUIEvent;
public sealed class GearUpButtonLongPressEvent : AbstractUIEvent;
public sealed class GearDownButtonDownEvent : AbstractUIEvent;
public sealed class NitrousButtonDownEvent : AbstractUIEvent;
public sealed class SkipEvent : AbstractUIEvent;
