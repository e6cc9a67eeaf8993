/*
 * Drives the window manager through stacking, opaque covering, fades, clearing, input blocking,
 * the back key and window sequences. xUnit builds a new instance of the class for every test case,
 * so each starts with its own Stage and disposes it afterwards. A test shows or hides windows
 * through Windows, moves game time on with stage.Game.Frame or Run where the outcome needs it, and
 * then reads the windows or LastWindow. The moments chosen in seconds depend on the lengths of the
 * fades and animations, so changing such a length means recalculating them.
 */
using Drayline.UI;
using Drayline.UI.Transitions;
using Drayline.UI.Windows;
using Velmora.Engine.Scenes;
using Velmora.Engine.UI;
using Velmora.UI;

namespace Drayline.Game.Tests.UI;

/// <summary>
/// The bodies are empty because the manager finds a window by its type; separate types are what let
/// several be open side by side.
/// </summary>
public class HomeWindow : Window;
public class MapWindow : Window;
public class CoverWindow : Window;

public sealed class WindowManagerTests : IDisposable
{
    readonly Stage stage = new Stage().WithWindows();

    IWindowManager Windows => stage.Windows;

    public void Dispose() => stage.Dispose();

    /// <summary>
    /// A covered window keeps its object active, so the canvas has to be asked as well. For a
    /// window that is not showing, the canvas lookup is skipped.
    /// </summary>
    static bool IsDrawn(Window window) => window.IsShowing && window.Object.GetAbove<Canvas>()!.IsShown;

    [Fact]
    public void ADialogStaysAboveAScreenThatIsShownLater()
    {
        var dialog = Windows.Show<CoverWindow>(WindowPriority.Dialogs);
        var home = Windows.Show<HomeWindow>();
        var map = Windows.Show<MapWindow>();

        Assert.Same(dialog, Windows.LastWindow.CurrentValue);
        // Sorting by sibling index gives the order from back to front. The dialog was shown first
        // and still has to come out last, because its priority outranks the order of showing.
        Assert.Equal([home, map, dialog], new Window[] { home, map, dialog }.OrderBy(window => window.Transform.SiblingIndex));
    }

    [Fact]
    public void TheTopBarIsNeverTheCurrentWindow()
    {
        Windows.Show<HomeWindow>(WindowPriority.TopPanel);
        Windows.Show<MapWindow>(WindowPriority.Debug);

        Assert.Null(Windows.LastWindow.CurrentValue);
    }

    [Fact]
    public void WhatAnOpaqueWindowCoversIsNotDrawnButLivesOn()
    {
        var home = Windows.Show<HomeWindow>();
        // Set before the window is shown, on the instance that Show<CoverWindow> then brings up.
        Windows.GetWindow<CoverWindow>().IsTransparent = false;
        var cover = Windows.Show<CoverWindow>();
        var map = Windows.Show<MapWindow>();
        Assert.True(home.Object.IsActive);
        // Home lies below the opaque cover and is not drawn; the cover itself and the map above it
        // are.
        Assert.Equal((false, true, true), (IsDrawn(home), IsDrawn(cover), IsDrawn(map)));

        Windows.Hide(cover);

        Assert.True(IsDrawn(home));
    }

    [Fact]
    public void ClearingTheStackUnloadsAllButLastingWindows()
    {
        var loading = Windows.GetWindow<LoadingWindow>();
        loading.IsUndestroyable = true;
        Windows.Show(loading);
        var home = Windows.Show<HomeWindow>();
        // Loaded but not shown, so it is not on the stack; clearing has to unload it all the same.
        var neverShown = Windows.GetWindow<MapWindow>();

        Windows.ClearStack();
        // Gives the unloading a frame to take effect before Alive is asked.
        stage.Game.Frame();

        Assert.True(loading.IsShowing);
        Assert.False(home.Alive());
        Assert.False(neverShown.Alive());
        // Asking for an unloaded type builds a new window, while the lasting one comes back as the
        // same instance.
        Assert.NotSame(home, Windows.GetWindow<HomeWindow>());
        Assert.Same(loading, Windows.GetWindow<LoadingWindow>());
    }

    [Fact]
    public void AWindowThatFadesOutCanBeClearedAwayMeanwhile()
    {
        var home = Windows.Show<HomeWindow>();
        Windows.Hide(home, WindowTransitions.FadeWithoutBlock);
        stage.Game.Frame(5);

        Windows.ClearStack();
        // Runs past the end of the fade, whose remaining steps now meet a window that is gone.
        // They must neither throw nor bring it back as the last window.
        stage.Game.Run(1);

        Assert.False(home.Alive());
        Assert.Null(Windows.LastWindow.CurrentValue);
    }

    [Fact]
    public void AWindowThatIsClearedAwayWhileItFadesInLeavesNoCoverBehind()
    {
        Windows.Show<MapWindow>(WindowTransitions.Fade);
        // Stops early in the fade: the next test finds the same transition about half done at 0.25
        // seconds.
        stage.Game.Run(0.05);
        Windows.ClearStack();
        stage.Game.Run(1);
        Assert.False(Windows.FindWindow<BlockerWindow>()!.IsShowing);
    }

    [Fact]
    public void AFadeLeavesTheStackBeforeTheWindowIsSwitchedOff()
    {
        var home = Windows.Show<HomeWindow>();

        Windows.Hide(home, WindowTransitions.Fade);
        // Halfway through, the window is still showing at about half alpha and the blocker is up.
        // The next 0.4 seconds bring the total to 0.65, past the end of the fade.
        stage.Game.Run(0.25);
        Assert.True(home.IsShowing);
        Assert.InRange(home.CanvasGroup!.Alpha, 0.4f, 0.6f);
        Assert.True(Windows.FindWindow<BlockerWindow>()!.IsShowing);

        stage.Game.Run(0.4);
        Assert.False(home.IsShowing);
        Assert.False(Windows.FindWindow<BlockerWindow>()!.IsShowing);
    }

    [Fact]
    public void TheWaitingCoverStaysUntilTheLastRequestIsDone()
    {
        // Both requests share one ServerWaitingWindow, so disposing the first must not take the
        // cover away from the second.
        var first = GlobalWindowBlockerDisposable.SetBlockerWithWaiter();
        var second = GlobalWindowBlockerDisposable.SetBlockerWithWaiter();
        var cover = Windows.FindWindow<ServerWaitingWindow>()!;
        first.Dispose();
        stage.Game.Frame(3);
        Assert.True(cover.IsShowing);

        second.Dispose();
        // A new request arrives while the cover is still on its way out.
        using var third = GlobalWindowBlockerDisposable.SetBlockerWithWaiter();
        // Leaves time for the hiding that second.Dispose began; the third request has to win over
        // it.
        stage.Game.Frame(5);
        Assert.True(cover.IsShowing);
    }

    [Fact]
    public void TheBackKeyGoesToTheHighestWindow()
    {
        Windows.Show<HomeWindow>();
        Windows.Show<MapWindow>();

        // True means that a window took the key. With the stack cleared nobody can, and the answer
        // is false.
        Assert.True(Windows.OnBackKey());
        Windows.ClearStack();
        Assert.False(Windows.OnBackKey());
    }

    /// <summary>
    /// Gives a window a movement of known length. Each call adds another part to the same window,
    /// which the pointer test uses to get two movements at once.
    /// </summary>
    T Moving<T>(float seconds) where T : Window
    {
        var window = Windows.GetWindow<T>();
        // Created inactive and switched on after Duration is set, so the animation does not start
        // with another length.
        var part = new SceneObject("part", window.Transform, active: false, new RectTransform());
        part.Add<WindowAnimation>().Duration = seconds;
        part.ActiveSelf = true;
        return window;
    }

    [Fact]
    public void OfSeveralWindowsEachWaitsForTheMovementOfTheOneBefore()
    {
        var (left, middle, last) = (Moving<HomeWindow>(0.3f), Moving<MapWindow>(0.6f), Moving<CoverWindow>(0.3f));
        // Skipping one leaves out the left window. The middle one moves until 0.6 seconds, then
        // the last until about 0.9, so the checks at 0.5, 0.7 and 1.1 fall clearly between the
        // changes.
        var sequence = new WindowsSequence(left, middle, last).Start(WindowPriority.Dialogs, skipCount: 1);

        stage.Game.Run(0.5);
        Assert.Equal([false, true, false], [left.IsShowing, middle.IsShowing, last.IsShowing]);
        stage.Game.Run(0.2);
        Assert.Equal([false, false, true], [left.IsShowing, middle.IsShowing, last.IsShowing]);
        Assert.False(sequence.IsCompleted);
        stage.Game.Run(0.4);
        Assert.True(sequence.IsCompletedSuccessfully && last.IsShowing);
    }

    [Theory]
    [InlineData(0.5, true)]
    [InlineData(0.7, false)]
    public void ThePointerWaitsForTheLongestMovementOfAWindow(double seconds, bool isBlocked)
    {
        // The same window gets movements of 0.3 and 0.6 seconds. At 0.5 the shorter is over but
        // the longer still blocks; at 0.7 both are done.
        Moving<HomeWindow>(0.3f);
        Windows.Show(Moving<HomeWindow>(0.6f));

        stage.Game.Run(seconds);
        Assert.Equal(isBlocked, Windows.FindWindow<BlockerWindow>()!.IsShowing);

        // In the 0.5 case the movement is cut short here, and the blocker must go with the window.
        Windows.Hide<HomeWindow>();
        stage.Game.Frame(2);
        Assert.False(Windows.FindWindow<BlockerWindow>()!.IsShowing);
    }
}
