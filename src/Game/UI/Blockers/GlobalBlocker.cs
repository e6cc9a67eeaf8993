using Drayline.UI.Transitions;

namespace Drayline.UI;

/// <summary>
/// Keeps a covering window up as long as at least one of all blocks of its kind is open. Each block needs exactly one unblock.
/// </summary>
public abstract class GlobalBlocker<TWindow>(IWindowManager? windowManager) : IWindowBlocker, IDisposable where TWindow : Window
{
    // The counts belong to one run of the game; tests start many.
    static readonly PerHost<Counter> _counter = new(static () => new Counter());

    readonly IWindowManager _windowManager = windowManager ?? Managers.Windows;
    bool _useFade;

    sealed class Counter
    {
        public int Blocks;
    }

    protected abstract CompositeTransition Transition(bool useFade);

    public void Block(bool useFade)
    {
        if (_counter.Value.Blocks++ > 0)
            return;
        _useFade = useFade;
        _windowManager.Show<TWindow>(Transition(useFade), WindowPriority.Blocker);
    }

    public void Unblock()
    {
        if (--_counter.Value.Blocks == 0)
            _windowManager.Hide<TWindow>(Transition(_useFade));
    }

    public void Dispose() => Unblock();
}
