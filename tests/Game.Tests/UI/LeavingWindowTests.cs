/*
 * Checks that a window, a waiting cover or a queued message survives what would normally take it
 * away. The tests act through a fresh Stage, let frames or game time pass, then read the window's
 * state or the returned tasks. xUnit builds the class anew for each case, so no stage is shared.
 */
using Drayline.Core;
using Drayline.UI;
using Drayline.UI.Transitions;
using Drayline.UI.Windows;

namespace Drayline.Game.Tests.UI;

/// <summary>What is asked for again while it is still on its way out.</summary>
public sealed class LeavingWindowTests : IDisposable
{
    readonly Stage stage = new Stage().WithWindows();

    public void Dispose() => stage.Dispose();

    [Theory]
    [InlineData(0, false)]
    [InlineData(10, false)]
    [InlineData(10, true)]
    public void AWindowThatIsCalledBackStays(int frames, bool isAwaited)
    {
        var window = stage.Windows.Show<HomeWindow>();
        if (isAwaited)
            _ = stage.Windows.HideAsync(window, WindowTransitionsAsync.FadeWithoutBlock);
        else
            stage.Windows.Hide(window, WindowTransitions.Fade);
        // With 0 frames the call back comes in the same frame as the hide; with 10 the fade has
        // already begun.
        stage.Game.Frame(frames);

        stage.Windows.Show(window);
        stage.Game.Run(1);

        Assert.True(window.IsShowing);
        Assert.Equal(1, window.CanvasGroup!.Alpha);
        Assert.Same(window, stage.Windows.LastWindow.CurrentValue);
    }

    [Fact]
    public void RequestsThatFollowEachOtherLeaveNoFrameUncovered()
    {
        var cover = GlobalWindowBlockerDisposable.SetBlockerWithWaiter();
        for (var i = 0; i < 5; i++)
        {
            // No frame runs between release and renewal, so a cover that closed at once would fail
            // the check below.
            cover.Dispose();
            cover = GlobalWindowBlockerDisposable.SetBlockerWithWaiter();
            stage.Game.Frame();
            Assert.True(stage.Game.Shows(nameof(ServerWaitingWindow)));
        }

        cover.Dispose();
        stage.Game.Frame(2);

        Assert.False(stage.Game.Shows(nameof(ServerWaitingWindow)));
    }

    [Fact]
    public void AMessageThatWaitsItsTurnOutlivesAChangeOfScene()
    {
        var first = Managers.Dialogs.ShowMessageBox("first", WindowPriority.Dialogs);
        var second = Managers.Dialogs.ShowMessageBox("second", WindowPriority.Dialogs);

        stage.Windows.ClearStack();
        stage.Game.Run(1);
        // One click answers one box, so the clearing itself has to complete the other task.
        stage.Game.Click("MessageBoxWindow/_okButton");

        Assert.True(first.IsCompletedSuccessfully && second.IsCompletedSuccessfully);
    }
}
