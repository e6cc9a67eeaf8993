/*
 * Shows translated messages about the profile in one text and lets the caller wait until the
 * player presses OK.
 */
using Velmora.Engine.UI;

namespace Drayline.UI.Windows;

/// <summary>What a new version of the game has changed in the player's profile.</summary>
public sealed class MigrationChangesWindow : Window
{
    readonly ConfirmationTask<Unit> _confirmationTask = new();
    UIButton _buttonOk = null!;
    Text _messages = null!;

    /// <summary>
    /// Fixed: the setter is empty, so a value assigned here is dropped.
    /// </summary>
    public override WindowPriority Priority { get => WindowPriority.BackendMessages; set { } }

    /// <param name="migrationMessages">Terms.</param>
    public Task ShowMessages(IEnumerable<string> migrationMessages)
    {
        _messages.Text = string.Join("\n\n", migrationMessages.Select(Translation.Text));
        return _confirmationTask.StartAsync();
    }

    protected override void OnActivate()
    {
        base.OnActivate();
        // Completes the task that ShowMessages gave out, so its caller can go on.
        OnClick(_buttonOk, () => _confirmationTask.Finish(Unit.Default));
    }
}
