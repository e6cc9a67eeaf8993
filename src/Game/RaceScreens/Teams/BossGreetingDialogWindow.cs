/*
 * Looks up the boss's greeting by the UID of the selected race and returns the task of its dialog.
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
        // Only an unfinished tutorial can add an ending; its other steps use the plain key of the
        // race.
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
