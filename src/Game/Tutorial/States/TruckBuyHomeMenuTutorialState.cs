using Drayline.Profiles;
using Drayline.UI;
using Drayline.UI.Windows;

namespace Drayline.Core.States;

/// <summary>The garage is empty: Chet lends some money and sends the player to the dealer.</summary>
public sealed class TruckBuyHomeMenuTutorialState() : AbstractHomeMenuTutorialState("TruckBuyHomeMenuTutorialState")
{
    protected override TopPanelState TopPanelState => TopPanelState.None;

    protected override async Task TutorialTask(MainWindow window)
    {
        if (ConfigManager.Config.GetDialog("T3_TruckBuy") is { } dialog)
            await Managers.Dialogs.ShowDialogWindow(dialog);
        if (!IsCurrent)
            return;
        // The money is the player's already; the chest only shows it.
        var money = new ChestContains { Gold = Managers.Player.Gold.Value, Silver = Managers.Player.Silver.Value };
        await new TutorialChestOpener(Managers.Windows).Open(
            money, showHomeMenu: false, goToMainMenu: false, changeClientModel: true, selectNewTruck: true);
        if (IsCurrent)
            await Point(window.ButtonTrucksStore);
    }
}
