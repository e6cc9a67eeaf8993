using Velmora.Engine.UI;

namespace Drayline.UI;

/// <summary>
/// The shown windows, lowest first. What lies below a window that is not transparent moves under a canvas that is switched
/// off: it keeps its state and its subscriptions, and costs neither drawing nor hit tests.
/// </summary>
public sealed class WindowStack
{
    readonly List<Window> _visibleWindows = [];
    readonly Value<Window?> _lastWindow = new(null);
    readonly Transform _canvas;
    readonly Transform _stash;
    readonly Transform _invisibleWindowsRoot;
    readonly ILogger _logger;

    public WindowStack(Transform canvas, Transform stash)
    {
        _canvas = canvas;
        _stash = stash;
        _logger = LoggingService.GetLogger<WindowStack>(canvas.Object.Name);
        var root = new RectTransform();
        _invisibleWindowsRoot = new SceneObject("InvisibleWindowsRoot", canvas, transform: root).Transform;
        root.Fill();
        root.Object.Add(new Canvas { Enabled = false });
    }

    public ReadOnlyReactiveProperty<Window?> LastWindow => _lastWindow;
    public IReadOnlyList<Window> VisibleWindows => _visibleWindows;
    public List<Window> VisibleDestroyableWindows => _visibleWindows.FindAll(static window => !window.IsUndestroyable);

    /// <summary>Puts the window above all of its layer.</summary>
    public void Add(Window window)
    {
        _logger.Log("Added window: '{0}' with priority {1}", window.Name, window.Priority);
        // A window that comes back while its hide still runs would stand here twice.
        _visibleWindows.Remove(window);
        var place = _visibleWindows.FindIndex(other => other.Priority > window.Priority);
        _visibleWindows.Insert(place < 0 ? _visibleWindows.Count : place, window);
        Refresh();
    }

    public void Remove(Window window)
    {
        TakeOut(window);
        Refresh();
    }

    /// <summary>Takes out all windows but the undestroyable ones.</summary>
    public void Clear()
    {
        _logger.Log("Clear");
        foreach (var window in VisibleDestroyableWindows)
            TakeOut(window);
        Refresh();
    }

    public void First(Window window)
    {
        _logger.Log("Prepare stack with first window '{0}'", window.Name);
        Clear();
        Add(window);
    }

    void TakeOut(Window window)
    {
        if (window.Alive())
        {
            _logger.Log("Remove window '{0}'", window.Name);
            window.SetParent(_stash);
        }
        _visibleWindows.Remove(window);
    }

    void Refresh()
    {
        _visibleWindows.RemoveAll(static window => !window.Alive());
        _lastWindow.Value = _visibleWindows.FindLast(
            static window => window.Priority is not (WindowPriority.TopPanel or WindowPriority.Debug));

        // From the top down and always in front of the siblings, so each parent ends with its windows in stack order.
        var parent = _canvas;
        for (var i = _visibleWindows.Count - 1; i >= 0; i--)
        {
            var window = _visibleWindows[i];
            if (window.StandsInWorld)
                continue;
            window.SetParent(parent);
            if (!window.IsTransparent)
                parent = _invisibleWindowsRoot;
            window.SetAsFirstSibling();
        }
    }
}
