/*
 * Shows the privacy talk and lets the caller wait for the answer: ShowGDPR starts the dialog and
 * returns a task, which the OK button set up in OnActivate completes.
 */
using Drayline.Core.Events;

namespace Drayline.UI.Windows;

/// <summary>Durir explains what happens to the player's data. Only OK closes it.</summary>
public sealed class GDPRWindow : DialogWindow
{
    readonly ConfirmationTaskBool _task = new();
    UIButton _buttonOk = null!, _buttonApple = null!, _buttonGoogle = null!, _buttonFacebook = null!;

    public override bool DisableMultiTouchOnShow => false;

    public Task ShowGDPR()
    {
        var dialog = ConfigManager.Config.GetDialog("T2_GDPR");
        // Without the talk there is no window whose button could answer.
        if (dialog == null)
            return Task.CompletedTask;
        // Not awaited: the caller waits for OK, not for the dialog's own task, whose errors can
        // only reach the log.
        ShowDialog(dialog, priority: WindowPriority.Dialogs).RunLogged();
        return _task.StartAsync();
    }

    protected override void OnActivate()
    {
        base.OnActivate();
        OnClick(_buttonOk, () =>
        {
            SendAnalytics();
            EndDialog();
            _task.Finish(true);
            RaceEventsHelper.LocalPlayerGdprAccept();
        });
        SignInButtonsHelper.AppleButtonInitialization(_buttonApple, this);
        SignInButtonsHelper.PlayGamesButtonInitialization(_buttonGoogle, this);
        SignInButtonsHelper.FacebookButtonInitialization(_buttonFacebook, this);
        RaceEventsHelper.LocalPlayerGdprShow();
    }
}
