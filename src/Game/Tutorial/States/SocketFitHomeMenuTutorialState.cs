/*
 * Sends the player to the upgrades only if some socket of the selected car can take a part;
 * otherwise, or with no car selected, it finishes without a hint.
 */
using Drayline.Config;
using Drayline.UI.Windows;

namespace Drayline.Core.States;

public sealed class SocketFitHomeMenuTutorialState() : AbstractHomeMenuTutorialState("SocketFitHomeMenuTutorialState")
{
    protected override Task TutorialTask(MainWindow window) =>
        Managers.Player.SelectedCarModel.CurrentValue?.SocketWithRarityCanFitted.Values.Any(static canFit => canFit.CurrentValue) == true
            ? Point(window.ButtonUpgrades, "Windows/Tutorial/SocketFit/Menu/Message_v2", MessageAlign.TopRight, Characters.Type.Durir)
            : Task.CompletedTask;
}
