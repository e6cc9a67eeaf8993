/*
 * Shows MailWindow at an important letter until the player goes back. The task from Show ends when
 * the back button is pressed, and _OnExitInternal hides the window.
 */
using Drayline.UI.Windows;

namespace Drayline.Core.States;

/// <summary>Opens the mailbox at an important letter.</summary>
public sealed class ImportantMessagePopupState() : PopupState("ImportantMessagePopupState")
{
    protected override Task Show()
    {
        var window = Managers.Windows.GetWindow<MailWindow>();
        // Set before the window is shown, because it picks its first letter on activation.
        window.LetterToShow = Managers.Player.MailModel.GetFirstAndUnmarkAllImportant();
        Managers.Windows.Show(window);
        var closed = new TaskCompletionSource();
        var topPanel = Managers.Windows.GetWindow<TopPanel>();
        topPanel.Setup(MailWindow.TopPanelParts);
        topPanel.SetCurrentWindowName(window.LocalizedName);
        // A second press does nothing here, where SetResult would throw.
        topPanel.SetBackButtonAction(() => closed.TrySetResult());
        return closed.Task;
    }

    protected override void _OnExitInternal()
    {
        Managers.Windows.Hide<MailWindow>();
        base._OnExitInternal();
    }
}
