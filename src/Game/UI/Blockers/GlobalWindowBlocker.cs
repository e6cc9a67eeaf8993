using Drayline.UI.Transitions;
using Drayline.UI.Windows;

namespace Drayline.UI;

/// <summary>Marks the blockers of the window system.</summary>
public interface IWindowBlocker : IBlocker;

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
