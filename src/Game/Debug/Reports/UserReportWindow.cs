using Drayline.UI;
using Velmora.Engine.UI;

namespace Drayline.Debugging;

/// <summary>Asks a tester what is wrong.</summary>
public sealed class UserReportWindow : Window
{
    InputField _summary = null!;
    UIButton _saveButton = null!, _cancelButton = null!;
    TaskCompletionSource<string?>? _question;

    // The game goes on behind it, and may go from one place to the next.
    public UserReportWindow() => IsUndestroyable = true;

    public override WindowPriority Priority { get; set; } = WindowPriority.Debug;

    protected override void OnWake() => _summary.Submitted += Close;

    /// <returns>The sentence; none when the tester drops the report.</returns>
    public async Task<string?> Ask(CancellationToken token)
    {
        _question = new();
        using var cancelling = token.Register(() => Close(null));
        return await _question.Task;
    }

    protected override void OnActivate()
    {
        base.OnActivate();
        _summary.Text = "";
        _summary.Submit();
        OnClick(_saveButton, () => Close(_summary.Text));
        OnClick(_cancelButton, () => Close(null));
    }

    public override bool OnBackKey()
    {
        Close(null);
        return true;
    }

    void Close(string? summary)
    {
        _manager.Hide(this);
        _question?.TrySetResult(summary);
    }
}
