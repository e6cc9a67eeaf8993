namespace Drayline.UI;

/// <summary>Tells its listeners about a button, or the tutorial in their place while it guides the player there.</summary>
public class UIButtonEvent
{
    readonly List<Action<UIButton>> _listeners = [];
    Action<UIButton>? _diversion;

    public int Listeners => _listeners.Count;

    public void AddListener(Action<UIButton> listener) => _listeners.Add(listener);
    public void RemoveListener(Action<UIButton> listener) => _listeners.Remove(listener);
    public void RemoveAllListeners() => _listeners.Clear();

    /// <summary>Only that one hears the button until the result is disposed. Listeners can come and go meanwhile.</summary>
    public IDisposable Divert(Action<UIButton> listener)
    {
        _diversion = listener;
        return Disposable.Create(() =>
        {
            if (_diversion == listener)
                _diversion = null;
        });
    }

    public void Invoke(UIButton button)
    {
        foreach (var listener in _diversion is null ? _listeners.ToArray() : [_diversion])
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
