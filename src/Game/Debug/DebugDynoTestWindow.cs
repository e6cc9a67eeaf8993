using Drayline.UI;

namespace Drayline.Debugging;

/// <summary>
/// Tests the selected truck each time it opens, and shows the run before beside the new one: so a developer sees what an upgrade
/// has changed.
/// </summary>
public sealed class DebugDynoTestWindow : Window
{
    readonly DynoTest _dynoTest = new();
    UIButton _backButton = null!;
    DebugDynoResultsPanel _previous = null!, _current = null!;
    DynoTestResults? _previousResults;

    public override WindowPriority Priority { get; set; } = WindowPriority.Debug;

    bool _IsPreviousResults => _previousResults is not null;

    /// <summary>Opens the window, for a player who has a truck.</summary>
    public static void Open()
    {
        if (Managers.Player?.SelectedCarModel.CurrentValue is null)
            throw new InvalidOperationException("There is no truck to test yet.");
        Managers.Windows.Show<DebugDynoTestWindow>();
    }

    protected override void OnActivate()
    {
        base.OnActivate();
        OnClick(_backButton, () => _manager.Hide(this));

        var truck = Managers.Player.SelectedCarModel.CurrentValue ?? throw new InvalidOperationException("There is no truck to test yet.");
        var results = _dynoTest.Run(truck);
        _current.Object.ActiveSelf = _IsPreviousResults;
        _previous.Setup(_previousResults ?? results);
        if (_previousResults is { } before)
            _current.SetupWithPrevious(results, before);
        _previousResults = results;
    }

    public override bool OnBackKey()
    {
        _manager.Hide(this);
        return true;
    }
}
