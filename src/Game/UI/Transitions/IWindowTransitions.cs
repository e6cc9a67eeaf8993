namespace Drayline.UI.Transitions;

/// <summary>Activates a window and calls back, where asked to, when it has fully appeared.</summary>
public interface IWindowShowTransition
{
    void Show(Window window, Action? onShown);
}

public interface IWindowHideTransition
{
    void Hide(Window window, Action? onHidden);
}

/// <summary>The same to await. Cancelling ends the wait without a failure.</summary>
public interface IWindowShowTransitionAsync
{
    Task ShowAsync(Window window, CancellationToken cancellationToken);
}

public interface IWindowHideTransitionAsync
{
    Task HideAsync(Window window, CancellationToken cancellationToken);
}

/// <summary>One part of a composite transition; calls back exactly once.</summary>
public interface IWindowTransitionComponent
{
    void Show(Window window, Action onShown);
    void Hide(Window window, Action onHidden);
}
