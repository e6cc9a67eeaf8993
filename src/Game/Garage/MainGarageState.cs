using Drayline.Events;
using Drayline.MVVM.Models;

namespace Drayline.Core.States;

/// <summary>The player's trucks in their garage, with every screen around them.</summary>
public sealed class MainGarageState() : MainNestedState("MainGarage")
{
    /// <summary>The truck to select when the garage is loaded anew, and whether the server shall remember the choice.</summary>
    public static (CarModel? Car, bool ApplyToProfile) NeedToSelect { get; set; }

    /// <summary>Runs once, at the end of the next entry; the last one to set it wins.</summary>
    public static Action? OnEnterAction { get; set; }

    public static void SetEventToTriggerOnEnter<TEvent>() where TEvent : class, IEvent, new() =>
        OnEnterAction = EventSystem<TEvent>.TriggerEvent;

    public static void SetEventToTriggerOnEnter<TEvent>(TEvent onEnterEvent) where TEvent : class, IEvent, new() =>
        OnEnterAction = () => EventSystem<TEvent>.TriggerEvent(onEnterEvent);
}
