/*
 * Adds a yes-or-no answer to a talk. ShowDialogQuestion starts the talk without waiting for its
 * end and returns a second task, which Answer finishes with the button pressed, or OnDeactivate
 * with false.
 */
using Drayline.Config;

namespace Drayline.UI.Windows;

/// <summary>A talk that ends with a question.</summary>
public sealed class DialogQuestionWindow : DialogWindow
{
    readonly ConfirmationTaskBool _task = new();
    UIButton _buttonYes = null!, _buttonNo = null!;

    public Task<bool> ShowDialogQuestion(DialogData dialog, string answerPositive, string answerNegative, WindowPriority? priority = null)
    {
        _buttonYes.Text = answerPositive;
        _buttonNo.Text = answerNegative;
        ShowDialog(dialog, priority: priority).RunLogged();
        return _task.StartAsync();
    }

    protected override void OnActivate()
    {
        base.OnActivate();
        OnClick(_buttonYes, () => Answer(true));
        OnClick(_buttonNo, () => Answer(false));
    }

    /// <summary>A question that is cleared away has been declined.</summary>
    protected override void OnDeactivate()
    {
        base.OnDeactivate();
        // After a button the task has already been finished, so hiding the window then must not
        // answer again.
        if (_task.IsRunning)
            _task.Finish(false);
    }

    void Answer(bool answer)
    {
        EndDialog();
        _task.Finish(answer);
    }
}
