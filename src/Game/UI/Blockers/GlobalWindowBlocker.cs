using Drayline.UI.Transitions;
using Drayline.UI.Windows;

namespace Drayline.UI;

/// <summary>Marks the blockers of the window system.</summary>
public interface IWindowBlocker : IBlocker;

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

/// <summary>Covers the screen unseen, while windows move.</summary>
public sealed class GlobalWindowBlocker(IWindowManager? windowManager) : GlobalBlocker<BlockerWindow>(windowManager)
{
    protected override CompositeTransition Transition(bool useFade) =>
        useFade ? WindowTransitions.FadeWithoutBlock : WindowTransitions.InstantNoFadeWithoutBlock;
}

/// <summary>Tells the player that the game waits for the server.</summary>
public sealed class GlobalWindowBlockerWithWaiter(IWindowManager? windowManager) : GlobalBlocker<ServerWaitingWindow>(windowManager)
{
    protected override CompositeTransition Transition(bool useFade) =>
        useFade ? WindowTransitions.ServerWaitingWithFade : WindowTransitions.ServerWaitingWithoutFade;
}

/// <summary>Blocks for as long as the result lives: <c>using var _ = GlobalWindowBlockerDisposable.SetBlockerWithWaiter();</c></summary>
public static class GlobalWindowBlockerDisposable
{
    public static GlobalWindowBlocker SetBlock(IWindowManager? windowManager = null, bool useFade = false)
    {
        var blocker = new GlobalWindowBlocker(windowManager);
        blocker.Block(useFade);
        return blocker;
    }

    public static GlobalWindowBlockerWithWaiter SetBlockerWithWaiter(IWindowManager? windowManager = null, bool useFade = false)
    {
        var blocker = new GlobalWindowBlockerWithWaiter(windowManager);
        blocker.Block(useFade);
        return blocker;
    }
}
