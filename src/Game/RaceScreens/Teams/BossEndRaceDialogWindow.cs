/*
 * Shows the boss's words after a race, or returns a finished task when the configuration has none
 * for the key.
 */
namespace Drayline.UI.Windows;

/// <summary>What the boss has to say afterwards; often nothing.</summary>
public sealed class BossEndRaceDialogWindow : DialogWindow
{
    public override bool DisableMultiTouchOnShow => false;

    public Task ShowBossDialog(bool isLocalPlayerWinner)
    {
        var level = Managers.Player.SelectedLevelModel.Value;
        // A win has one key per race; a loss with a count of 2 ends in "lose3".
        var key = $"BossEndRace-{level?.RaceConfigServerData?.UID}-"
            + (isLocalPlayerWinner ? "win" : $"lose{level?.DialogEndRaceShowedCount + 1}");
        return ConfigManager.Config.GetDialog(key) is { } dialog ? ShowDialog(dialog, GetDefaultDialogParams()) : Task.CompletedTask;
    }
}
