using Drayline.UI.Transitions;
using Velmora.Engine.UI;

namespace Drayline.UI;

/// <summary>Opens and closes windows. It keeps one window of each type.</summary>
public interface IWindowManager : IInputManagerListener
{
    /// <summary>The top window that is neither the top bar nor a developer's overlay.</summary>
    ReadOnlyReactiveProperty<Window?> LastWindow { get; }
    Canvas MenuCanvas { get; }

    /// <summary>The loaded window of exactly that type; never loads one.</summary>
    T? FindWindow<T>() where T : Window;

    /// <summary>The window of that type, loaded at the first use.</summary>
    T GetWindow<T>() where T : Window;

    /// <summary>Without a transition the basic one is taken, without a priority the window's own.</summary>
    void Show(Window window, IWindowShowTransition? transition = null, WindowPriority? priority = null);
    void Show(Window window, WindowPriority priority) => Show(window, null, priority);
    void Hide(Window? window, IWindowHideTransition? transition = null);

    /// <summary>Empties the stack and begins it anew with this window.</summary>
    void First(Window window, WindowPriority? priority = null);

    T Show<T>(IWindowShowTransition? transition = null, WindowPriority? priority = null) where T : Window;
    T Show<T>(WindowPriority priority) where T : Window => Show<T>(null, priority);
    T Hide<T>(IWindowHideTransition? transition = null) where T : Window;
    T First<T>(WindowPriority? priority = null) where T : Window;

    Task ShowAsync(Window window, IWindowShowTransitionAsync? transition = null, WindowPriority? priority = null,
        CancellationToken cancellationToken = default);
    Task ShowAsync(Window window, WindowPriority priority) => ShowAsync(window, null, priority);
    Task<T> ShowAsync<T>(IWindowShowTransitionAsync? transition = null, WindowPriority? priority = null,
        CancellationToken cancellationToken = default) where T : Window;
    Task<T> ShowAsync<T>(WindowPriority priority) where T : Window => ShowAsync<T>(null, priority);

    Task HideAsync(Window? window, IWindowHideTransitionAsync? transition = null, CancellationToken cancellationToken = default);
    Task HideAsync<T>(IWindowHideTransitionAsync? transition = null, CancellationToken cancellationToken = default) where T : Window;

    /// <summary>Hides and unloads every window but the undestroyable ones.</summary>
    void ClearStack();
}
