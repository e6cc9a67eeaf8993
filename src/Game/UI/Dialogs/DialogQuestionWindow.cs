using Drayline.Config;

namespace Drayline.UI.Windows;

/// <summary>A talk that ends with a question.</summary>
public sealed class DialogQuestionWindow : DialogWindow
{
    readonly ConfirmationTaskBool _task = new();
    UIButton buttonYes = null!, buttonNo = null!;

    public Task<bool> ShowDialogQuestion(DialogData dialog, string answerPositive, string answerNegative, WindowPriority? priority = null)
    {
        buttonYes.Text = answerPositive;
        buttonNo.Text = answerNegative;
        ShowDialog(dialog, priority: priority).RunLogged();
        return _task.StartAsync();
    }

    protected override void OnActivate()
    {
        base.OnActivate();
        OnClick(buttonYes, () => Answer(true));
        OnClick(buttonNo, () => Answer(false));
    }

    /// <summary>A question that is cleared away has been declined.</summary>
    protected override void OnDeactivate()
    {
        base.OnDeactivate();
        if (_task.IsRunning)
            _task.Finish(false);
    }

    void Answer(bool answer)
    {
        EndDialog();
        _task.Finish(answer);
    }
}
