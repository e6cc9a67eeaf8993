/*
 * Opens dialogs by calling their methods directly with sample messages, so that no race or
 * purchase has to lead up to them. The three windows that play a conversation share the one that
 * Talk picks.
 */
using Drayline.Config;
using Drayline.UI;
using Drayline.UI.Dialogs;
using Drayline.UI.Windows;

namespace Drayline.Debugging;

sealed class DialogSamples : WindowSamples
{
    public override Dictionary<string, Func<Task>> Ways => new()
    {
        ["MessageBoxWindow"] = Ask(() => Managers.Dialogs.ShowMessageBox(Translation.Text("Windows/RaceSelection/HintHighStake"), WindowPriority.Dialogs)),
        ["MigrationChangesWindow"] = Ask(() => Managers.Windows.Show<MigrationChangesWindow>()
            .ShowMessages(["Windows/RaceSelection/LadderUnlockedHint_v2", "Windows/RaceSelection/HintHighStake"])),
        ["CharacterMessageWindow"] = Ask(() => Managers.Dialogs.ShowCharacterMessageWindow(new UniqueTruckMessage())),
        ["CharacterQuestionWindow"] = Ask(() => Managers.Dialogs.ShowCharacterQuestionWindow(new QuitMessage())),
        ["ExtremeDifficultyWindow"] = Ask(() => Managers.Dialogs.ShowExtremeDifficultyWindow(new SuggestBuyTierTwoTruck())),
        ["DialogWindow"] = Ask(() => Managers.Dialogs.ShowDialogWindow(Talk)),
        ["DialogQuestionWindow"] = Ask(() => Managers.Dialogs.ShowDialogQuestionWindow(Talk, "Buttons/Yes", "Buttons/No")),
        ["BossGreetingDialogWindow"] = Ask(() => Managers.Windows.GetWindow<BossGreetingDialogWindow>().ShowDialog(Talk)),
    };

    /// <summary>
    /// The talk with the most entries, looked up at each use: of talks with 2, 7 and 5 entries it
    /// is the one with 7, and of equals the first. The configuration must hold at least one.
    /// </summary>
    static DialogData Talk => ConfigManager.Config.Dialogs.MaxBy(static talk => talk.Dialogs.Count)!;
}
