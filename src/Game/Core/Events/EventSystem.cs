namespace Drayline.Events;

/// <summary>
/// The channel of one event class. A raise calls every listener at once, in the order in which they subscribed; a listener
/// that fails stops the raise, and the raiser sees the error. Listeners of a base class hear nothing of its subclasses.
/// </summary>
public static class EventSystem<T> where T : class, IEvent, new()
{
    static readonly ILogger _logger = LoggingService.GetLoggerExplicitly(typeof(EventSystem<T>));

    /// <summary>Delivered by every raise without an instance, so that such a raise allocates nothing.</summary>
    static readonly T _emptyEvent = new();

    /// <summary>Who was not unsubscribed when a game was broken off does not hear the next one.</summary>
    static readonly PerHost<Action<T>?> _listeners = new(static () => null);

    static Action<T>? _action { get => _listeners.Value; set => _listeners.Value = value; }

    public static void Subscribe(Action<T> listener) => _action += listener;

    /// <summary>Takes out the last entry of a listener; one that is not there is ignored.</summary>
    public static void Unsubscribe(Action<T> listener) => _action -= listener;

    public static void TriggerEvent()
    {
        if (Debug.IsDebugMode)
            _logger.Log(() => "Trigger Event -> " + Subscribers());
        _action?.Invoke(_emptyEvent);
    }

    public static void TriggerEvent(T gameEvent)
    {
        if (Debug.IsDebugMode)
            _logger.Log(() => $"Trigger Event -> {EventText.Of(gameEvent)}, {Subscribers()}");
        _action?.Invoke(gameEvent);
    }

    static string Subscribers() =>
        _action == null ? " no subscribers" : $" {_action.GetInvocationList().Length} subscribers";
}
