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
        _ = ShowDialog(dialog, priority: priority);
        return _task.StartAsync();
    }

    protected override void OnActivate()
    {
        base.OnActivate();
        buttonYes.OnClickAsObservable.Subscribe(_ => Answer(true)).AddTo(ActivateDisposables);
        buttonNo.OnClickAsObservable.Subscribe(_ => Answer(false)).AddTo(ActivateDisposables);
    }

    void Answer(bool answer)
    {
        _EndDialog();
        _task.Finish(answer);
    }
}
