/*
 * Two dialogs of the boss, one before and one after a race. Each builds a key from the UID of the
 * selected race and the circumstances, looks it up in the configuration and returns the task of
 * the dialog.
 */
using Drayline.MVVM.Models;

namespace Drayline.UI.Windows;

/// <summary>The boss says hello before the race.</summary>
public sealed class BossGreetingDialogWindow : DialogWindow
{
    public override bool DisableMultiTouchOnShow => false;

    public Task ShowBossDialog()
    {
        var player = Managers.Player;
        var key = "BossGreeting-" + player.SelectedLevelModel.Value?.RaceConfigServerData?.UID;
        // Two tutorial steps have their own words: UID "a" gives "BossGreeting-a-win" or
        // "BossGreeting-a-lose".
        if (!player.IsTutorialFinished.Value)
            key += player.TutorialStep.Value switch
            {
                TutorialGlobalStepsEnum.RaceCareerWithNitrous => "-win",
                TutorialGlobalStepsEnum.RaceCareerInvincible => "-lose",
                _ => "",
            };
        return ShowDialog(ConfigManager.Config.GetDialog(key), GetDefaultDialogParams());
    }
}

/// <summary>What the boss has to say afterwards; often nothing.</summary>
public sealed class BossEndRaceDialogWindow : DialogWindow
{
    public override bool DisableMultiTouchOnShow => false;

    public Task ShowBossDialog(bool isLocalPlayerWinner)
    {
        var level = Managers.Player.SelectedLevelModel.Value;
        // Losses are numbered from the count of dialogs shown: after one, the key ends in "lose2".
        var key = $"BossEndRace-{level?.RaceConfigServerData?.UID}-"
            + (isLocalPlayerWinner ? "win" : $"lose{level?.DialogEndRaceShowedCount + 1}");
        return ConfigManager.Config.GetDialog(key) is { } dialog ? ShowDialog(dialog, GetDefaultDialogParams()) : Task.CompletedTask;
    }
}
