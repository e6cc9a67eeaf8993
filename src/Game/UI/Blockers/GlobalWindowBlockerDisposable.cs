/*
 * Both methods open a block and hand back its blocker, whose disposal closes it; undisposed, it
 * keeps the window up.
 */
namespace Drayline.UI;

/// <summary>Blocks for as long as the result lives: <c>using var _ = GlobalWindowBlockerDisposable.SetBlockerWithWaiter();</c></summary>
public static class GlobalWindowBlockerDisposable
{
    public static GlobalWindowBlocker SetBlock(IWindowManager? windowManager = null, bool useFade = false)
    {
        var blocker = new GlobalWindowBlocker(windowManager);
        // The fade counts only for the first open block of this kind; later ones just raise the
        // count.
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
