/*
 * Shows and hides windows through three helpers: the locator finds or loads a window, the stack
 * orders the shown ones by layer, and a transition switches the window on or off. A show enters
 * the window in the stack before its transition; a hide takes it out afterwards, so it keeps its
 * place while it leaves. The generic overloads fetch the window and pass it on. OnWake makes the
 * locator and the stack, so it must run before windows are asked for.
 */
using Drayline.UI.Transitions;
using Velmora.Engine.UI;

namespace Drayline.UI;

/// <summary>Stands in the launcher scene, with the canvas of the windows and the store of the hidden ones.</summary>
/// <param name="menuCanvas">Where shown windows live.</param>
/// <param name="invisibleParent">Where hidden ones wait, outside of all drawing.</param>
public sealed class WindowManager(Canvas menuCanvas, Transform invisibleParent) : Component, IWindowManager
{
    /// <summary>Where message boxes of the backend are drawn: above everything, the tutorial's canvases too.</summary>
    const int BackendMessagesSortOrder = 103;

    readonly ILogger _logger = LoggingService.GetLogger<WindowManager>();
    readonly Canvas _menuCanvas = menuCanvas;
    readonly Transform _invisibleParent = invisibleParent;
    readonly FocusTrail _focusTrail = new();
    WindowStack _stack = null!;
    IWindowLocator _locator = null!;

    public Canvas MenuCanvas => _menuCanvas;
    public ReadOnlyReactiveProperty<Window?> LastWindow => _stack.LastWindow;

    protected override void OnWake()
    {
        // Locator and stack share this transform, so windows just loaded and windows put away lie
        // together, where ClearStack looks for them.
        _locator = new WindowLocator(_invisibleParent);
        _stack = new WindowStack(_menuCanvas.Transform, _invisibleParent);
        _logger.Log("Awake");
    }

    protected override void OnUpdate() => _focusTrail.Follow(_stack.LastWindow.CurrentValue);

    /// <summary>
    /// Looks without loading and gives null if there is none. GetWindow, and with it the generic
    /// Hide, loads a missing window instead.
    /// </summary>
    public T? FindWindow<T>() where T : Window => _locator.FindWindow<T>();

    public T GetWindow<T>() where T : Window
    {
        var window = _locator.GetWindow<T>();
        // Repeated at each fetch, so animations that joined the window since the last one are made
        // unscaled too.
        window.Setup(this);
        return window;
    }

    public void Show(Window window, IWindowShowTransition? transition = null, WindowPriority? priority = null)
    {
        var layer = priority ?? window.Priority;
        _logger.Log("Show window: '{0}' with priority: '{1}'", window.Name, layer);
        if (!CanShow(window))
            return;
        // Must precede Add, which picks the place by this value. It also outlasts the show: unless
        // its type overrides Priority, a Common window shown once as Error is an Error window at
        // the next show that names no priority.
        window.Priority = layer;
        _stack.Add(window);
        (transition ?? WindowTransitions.Basic).Show(window, null);
        SetOwnLayer(window, layer == WindowPriority.BackendMessages);
    }

    public void Hide(Window? window, IWindowHideTransition? transition = null)
    {
        if (!window.Alive())
            return;
        _logger.Log("Hide window '{0}'", window.Name);
        if (CanHide(window))
            (transition ?? WindowTransitions.Basic).Hide(window, () => _stack.Remove(window));
    }

    public void First(Window window, WindowPriority? priority = null)
    {
        _logger.Log("First window in stack '{0}'", window.Name);
        window.Priority = priority ?? window.Priority;
        // Left as they are, they would count as shown and could not be opened again.
        foreach (var old in _stack.VisibleDestroyableWindows)
            if (old != window)
                WindowTransitions.Basic.Hide(old, null);
        // The hides above had no callback to tidy the stack, so First does it: it moves the old
        // windows to the store and then adds this one. Undestroyable windows stay shown.
        _stack.First(window);
        WindowTransitions.Basic.Show(window, null);
    }

    public T Show<T>(IWindowShowTransition? transition = null, WindowPriority? priority = null) where T : Window
    {
        var window = GetWindow<T>();
        Show(window, transition, priority);
        return window;
    }

    public T Hide<T>(IWindowHideTransition? transition = null) where T : Window
    {
        var window = GetWindow<T>();
        Hide(window, transition);
        return window;
    }

    public T First<T>(WindowPriority? priority = null) where T : Window
    {
        var window = GetWindow<T>();
        First(window, priority);
        return window;
    }

    public async Task ShowAsync(
        Window window, IWindowShowTransitionAsync? transition = null, WindowPriority? priority = null,
        CancellationToken cancellationToken = default)
    {
        var layer = priority ?? window.Priority;
        _logger.Log("Show window async: '{0}' with priority: '{1}'", window.Name, layer);
        if (!CanShow(window))
            return;
        window.Priority = layer;
        // Entered before the wait, so lower windows are covered and LastWindow is up to date from
        // the start of the transition.
        _stack.Add(window);
        await (transition ?? WindowTransitionsAsync.Basic).ShowAsync(window, cancellationToken);
    }

    public async Task<T> ShowAsync<T>(
        IWindowShowTransitionAsync? transition = null, WindowPriority? priority = null,
        CancellationToken cancellationToken = default) where T : Window
    {
        var window = GetWindow<T>();
        await ShowAsync(window, transition, priority, cancellationToken);
        return window;
    }

    public async Task HideAsync(
        Window? window, IWindowHideTransitionAsync? transition = null, CancellationToken cancellationToken = default)
    {
        if (!window.Alive())
            return;
        _logger.Log("Hide window async'{0}'", window.Name);
        if (!CanHide(window))
            return;
        await (transition ?? WindowTransitionsAsync.Basic).HideAsync(window, cancellationToken);
        // The window may have been shown again during the wait. It must then keep its place in the
        // stack.
        if (!window.IsShowing)
            _stack.Remove(window);
    }

    public Task HideAsync<T>(IWindowHideTransitionAsync? transition = null, CancellationToken cancellationToken = default)
        where T : Window => HideAsync(GetWindow<T>(), transition, cancellationToken);

    public void ClearStack()
    {
        _logger.Log("Clearing stack");
        foreach (var window in _stack.VisibleDestroyableWindows)
            WindowTransitions.Basic.Hide(window, null);
        // This moves the windows just hidden to the invisible parent. The sweep below looks only
        // there, so before this step it would miss them and leave them loaded.
        _stack.Clear();
        foreach (var window in _invisibleParent.Object.GetAllBelow<Window>(alsoInactive: true))
            if (!window.IsUndestroyable)
                _locator.UnloadWindow(window);
    }

    /// <summary>
    /// Asks from the top layer down, covered windows too, until one uses up the key. False means
    /// that none did.
    /// </summary>
    public bool OnBackKey()
    {
        // A copy: a window that lets the key pass may still change the stack.
        foreach (var window in _stack.VisibleWindows.Reverse().ToArray())
            if (window.OnBackKey())
            {
                // The answer may have destroyed the window, and the type's name then serves for
                // the log.
                _logger.Log("Back key handled by window: '{0}'", window.Alive() ? window.Name : window.GetType().Name);
                return true;
            }
        return false;
    }

    /// <summary>
    /// Not a mere question: a hide under way is finished here, which switches the window off and
    /// lets it pass. Refused is a window that is shown and not leaving; callers set the priority
    /// only afterwards, so it keeps its old one.
    /// </summary>
    bool CanShow(Window window)
    {
        // Refused, it would vanish a moment later under the eyes of whoever asked for it.
        if (window.IsLeaving)
            window.Hide();
        if (window.IsShowing)
            _logger.LogWarning("Window '{0}' is already showing", window.Name);
        return !window.IsShowing;
    }

    /// <summary>
    /// A window that is leaving still counts as showing, so a second hide passes.
    /// </summary>
    bool CanHide(Window window)
    {
        if (!window.IsShowing)
            _logger.LogWarning("Window '{0}' is already hidden", window.Name);
        return window.IsShowing;
    }

    /// <summary>
    /// The canvas stays on the window after a backend message. Without the switch back, a later
    /// show in an ordinary layer would still be drawn at 103.
    /// </summary>
    static void SetOwnLayer(Window window, bool isOwn)
    {
        if (isOwn)
        {
            var canvas = window.Object.GetOrAdd<Canvas>();
            canvas.SortOrder = BackendMessagesSortOrder;
            canvas.OverrideSorting = true;
        }
        else if (window.Get<Canvas>() is { } canvas)
            canvas.OverrideSorting = false;
    }
}
