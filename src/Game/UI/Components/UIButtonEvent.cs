namespace Drayline.UI;

/// <summary>
/// Tells its listeners about a button. It remembers them, so that the tutorial can take them away while it guides the player
/// to the button, and give them back.
/// </summary>
public class UIButtonEvent
{
    readonly List<Action<UIButton>> _listeners = [];

    public int Listeners => _listeners.Count;

    public void AddListener(Action<UIButton> listener) => _listeners.Add(listener);
    public void RemoveListener(Action<UIButton> listener) => _listeners.Remove(listener);
    public void RemoveAllListeners() => _listeners.Clear();

    public List<Action<UIButton>> GetListenersAndClear()
    {
        List<Action<UIButton>> listeners = [.. _listeners];
        RemoveAllListeners();
        return listeners;
    }

    public void Invoke(UIButton button)
    {
        foreach (var listener in _listeners.ToArray())
            listener(button);
    }
}

public sealed class UIButtonClickedEvent : UIButtonEvent;
public sealed class UIButtonDownedEvent : UIButtonEvent;
public sealed class UIButtonUpedEvent : UIButtonEvent;
public sealed class UIButtonLongPressedEvent : UIButtonEvent;

public static class UIButtonExtensions
{
    public static Observable<UIButton> AsObservable(this UIButtonEvent buttonEvent) =>
        Observable.FromEvent<UIButton>(buttonEvent.AddListener, buttonEvent.RemoveListener);
}
