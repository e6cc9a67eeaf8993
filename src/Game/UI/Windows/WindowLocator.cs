/*
 * Keeps loaded windows in a list and finds them there by exact type, so a subclass does not count.
 * GetWindow makes a missing one under the storage transform and enters it; LoadWindow alone leaves
 * the list untouched, so what it returns is not found later.
 */
namespace Drayline.UI;

public interface IWindowLocator
{
    T? FindWindow<T>() where T : Window;
    T GetWindow<T>() where T : Window;
    T? LoadWindow<T>(Transform parent) where T : Window;
    void UnloadWindow(Window window);
}

/// <summary>A template was found, but its root is no window of the wanted type.</summary>
public sealed class NullWindowException(string windowName) : Exception(windowName);

/// <summary>Keeps one window of each type; loads it at the first use.</summary>
public sealed class WindowLocator(Transform storage) : IWindowLocator
{
    readonly List<Window> _windows = [];
    readonly Transform _storage = storage;
    readonly ILogger _logger = LoggingService.GetLogger<WindowLocator>();

    public T? FindWindow<T>() where T : Window =>
        _windows.Find(static window => window.GetType() == typeof(T)) is T found && found.Alive() ? found : null;

    public T GetWindow<T>() where T : Window
    {
        if (FindWindow<T>() is { } loaded)
            return loaded;
        var window = LoadWindow<T>(_storage) ?? throw new NullWindowException(typeof(T).Name);
        // FindWindow stops at the first entry of a type, alive or not. A destroyed one left in
        // front would hide the new window and cause another load at each call.
        _windows.RemoveAll(static destroyed => !destroyed.Alive());
        _windows.Add(window);
        return window;
    }

    public T? LoadWindow<T>(Transform parent) where T : Window
    {
        var name = typeof(T).Name;
        _logger.Log("Loading window named: '{0}'", name);
        return ResourceManager.LoadWindow(name, parent).Get<T>();
    }

    public void UnloadWindow(Window window)
    {
        _windows.Remove(window);
        ResourceManager.UnloadWindow(window);
    }
}
