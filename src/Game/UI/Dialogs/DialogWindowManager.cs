using Drayline.UI.Transitions;
using Drayline.UI.Windows;

namespace Drayline.UI;

/// <summary>Asks the player something, or tells something, and waits until the window is closed again.</summary>
public sealed class DialogWindowManager
{
    /// <param name="message">The text itself, in the player's language.</param>
    public async Task ShowMessageBox(string message, WindowPriority priority, CancellationToken cancellationToken = default)
    {
        var box = Managers.Windows.GetWindow<MessageBoxWindow>();
        // One after the other: a box that is up is never replaced.
        if (box.ConfirmationTask.IsRunning)
            await Platform.Loop.Until(() => !box.ConfirmationTask.IsRunning || cancellationToken.IsCancellationRequested);
        if (cancellationToken.IsCancellationRequested)
            return;
        Managers.Windows.Show(box, WindowTransitions.Fade, priority);
        await box.Confirm(message, cancellationToken);
        Managers.Windows.Hide(box);
    }
}
