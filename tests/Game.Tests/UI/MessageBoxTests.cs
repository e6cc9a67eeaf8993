/*
 * Checks how message boxes and questions queue, which of them gets the back key, and how a click
 * beside them is taken. Each test opens dialogs through Managers.Dialogs, keeps the returned task,
 * and lets game time run before it acts, since a box needs time to appear or change. A completed
 * task means that the player has answered; for a question its result is the answer.
 */
using Drayline.Core;
using Drayline.UI;
using Drayline.UI.Dialogs;
using Drayline.UI.Windows;
using Velmora.Engine.UI;

namespace Drayline.Game.Tests.UI;

public sealed class MessageBoxTests : IDisposable
{
    readonly Stage stage = new Stage().WithWindows();

    public void Dispose() => stage.Dispose();

    [Fact]
    public void TwoMessagesAreReadOneAfterTheOther()
    {
        var first = Managers.Dialogs.ShowMessageBox("first", WindowPriority.BackendMessages);
        var second = Managers.Dialogs.ShowMessageBox("second", WindowPriority.BackendMessages);
        var box = stage.Windows.FindWindow<MessageBoxWindow>()!;
        stage.Game.Run(1);
        Assert.Equal("first", box.Object.GetBelow<Text>()!.Text);

        box.OnBackKey();
        stage.Game.Run(1);
        Assert.True(first.IsCompletedSuccessfully);
        // The same window object serves both messages: after the first answer it shows the second
        // text without being looked up again.
        Assert.Equal(("second", true), (box.Object.GetBelow<Text>()!.Text, box.IsShowing));

        box.OnBackKey();
        stage.Game.Run(1);
        Assert.True(second.IsCompletedSuccessfully);
        Assert.False(box.IsShowing);
    }

    [Fact]
    public void TheBackKeyAnswersTheQuestionThatIsSeenAndNotTheCoverBelow()
    {
        using var waiting = GlobalWindowBlockerDisposable.SetBlockerWithWaiter();
        var answer = Managers.Dialogs.ShowCharacterQuestionWindow(new Message { Term = "OK" }, WindowPriority.BackendMessages);
        stage.Game.Run(1);
        stage.Windows.OnBackKey();
        Assert.False(stage.Game.Await(answer));

        // The next one is an ordinary question again.
        _ = Managers.Dialogs.ShowCharacterQuestionWindow(new Message { Term = "OK" });
        // Without a priority argument the question is back at Dialogs, so the BackendMessages
        // priority of the call before must not stick to the reused window.
        Assert.Equal(WindowPriority.Dialogs, stage.Windows.GetWindow<CharacterQuestionWindow>().Priority);
    }

    [Fact]
    public void AClickBesideAQuestionDeclinesItButNotTheSecondClickOfTheDoubleClickThatAsked()
    {
        var answer = Managers.Dialogs.ShowCharacterQuestionWindow(new Message { Term = "OK" });
        // The first click falls 0.2 after the question and is ignored. ClickBeside then runs 1
        // more, so the second click comes late enough to decline.
        stage.Game.Run(0.2);
        ClickBeside();
        Assert.False(answer.IsCompleted);

        ClickBeside();
        Assert.False(stage.Game.Await(answer));
        var message = Managers.Dialogs.ShowMessageBox("read", WindowPriority.Dialogs);
        stage.Game.Run(1);
        ClickBeside();
        Assert.True(message.IsCompletedSuccessfully);
        Assert.Empty(stage.Windows.MenuCanvas.Object.GetAllBelow<Window>());

        void ClickBeside()
        {
            stage.Game.PressAt(new(20, 1060));
            stage.Game.Release();
            stage.Game.Run(1);
        }
    }

    [Fact]
    public void AFailureOfTheBackendDoesNotWaitForABoxThatNobodyCanReach()
    {
        // This local hides the field of the same name, so the calls below reach the second stage.
        // It is disposed after the cover, as using declarations end in reverse order.
        using var stage = new Stage().WithWindows();
        var covered = Managers.Dialogs.ShowMessageBox("Covered", WindowPriority.Dialogs);
        using var waiting = GlobalWindowBlockerDisposable.SetBlockerWithWaiter();
        var failure = Managers.Dialogs.ShowMessageBox("No connection", WindowPriority.BackendMessages);
        stage.Game.Run(1);

        stage.Game.Click("MessageBoxWindow/_okButton");
        // There is a single click for two boxes, yet both tasks have to complete.
        stage.Game.Until(() => covered.IsCompleted && failure.IsCompleted);
    }
}
