/*
 * Runs several components side by side on one window and reports once, when the last has called
 * back. Show and Hide both go through Run, which counts the components down and holds the optional
 * blocker meanwhile; ShowAsync wraps Show, and cancelling it stops only the wait.
 */
namespace Drayline.UI.Transitions;

/// <summary>Several things at once; the longest of them says when the window is there or gone.</summary>
public sealed class CompositeTransition : IWindowShowTransition, IWindowHideTransition, IWindowShowTransitionAsync
{
    readonly bool _useBlocker;
    readonly IWindowTransitionComponent[] _components;

    public CompositeTransition(bool useBlocker, params IWindowTransitionComponent[] components)
    {
        if (components.Length == 0)
            throw new ArgumentException("A transition without components would never end", nameof(components));
        _useBlocker = useBlocker;
        _components = components;
    }

    public void Show(Window window, Action? onShown)
    {
        window.Show();
        Run(static (component, window, onEnd) => component.Show(window, onEnd), window, onShown);
    }

    public void Hide(Window window, Action? onHidden)
    {
        // Kept to tell this leaving from a later state of the window.
        var leaving = window.BeginLeaving();
        Run(static (component, window, onEnd) => component.Hide(window, onEnd), window, () =>
        {
            // If the window's state has changed since, this hide is out of date: it neither calls
            // back nor hides.
            if (window.Leaving != leaving)
                return;
            // First out of the stack, so that what lies below is drawn again in the same frame.
            onHidden?.Invoke();
            // The callback may have destroyed the window.
            if (window.Alive())
                window.Hide();
        });
    }

    public async Task ShowAsync(Window window, CancellationToken cancellationToken)
    {
        var isShown = false;
        Show(window, () => isShown = true);
        if (!isShown)
            await Platform.Loop.Until(() => isShown || cancellationToken.IsCancellationRequested);
    }

    void Run(Action<IWindowTransitionComponent, Window, Action> step, Window window, Action? onEnd)
    {
        var blocker = _useBlocker ? GlobalWindowBlockerDisposable.SetBlock() : null;
        // Counted in full before any step starts, since a component may call back at once: with
        // two, the first takes it from 2 to 1 and only the second ends the run.
        var pending = _components.Length;
        foreach (var component in _components)
            step(component, window, () =>
            {
                if (--pending > 0)
                    return;
                blocker?.Dispose();
                onEnd?.Invoke();
            });
    }
}
