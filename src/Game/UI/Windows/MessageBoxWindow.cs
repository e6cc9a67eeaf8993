using Velmora.Engine.UI;

namespace Drayline.UI.Windows;

/// <summary>One text and an OK button. <see cref="DialogWindowManager.ShowMessageBox"/> shows and hides it.</summary>
public sealed class MessageBoxWindow : Window
{
    Text _message = null!;
    UIButton _okButton = null!;

    public ConfirmationTaskBool ConfirmationTask { get; } = new();

    /// <returns>Whether the wait ended well, and the answer.</returns>
    public Task<(bool Success, bool Value)> Confirm(string message, CancellationToken cancellationToken)
    {
        _message.Text = message;
        return ConfirmationTask.StartAsync(cancellationToken).SuppressThrow();
    }

    protected override void OnActivate()
    {
        _message.Text = "";
        base.OnActivate();
        OnClick(_okButton, () => ConfirmationTask.Finish(true));
    }

    protected override void OnDeactivate()
    {
        if (ConfirmationTask.IsRunning)
            ConfirmationTask.Finish(false);
        base.OnDeactivate();
    }

    public override bool OnBackKey()
    {
        ConfirmationTask.Finish(false);
        return true;
    }
}
