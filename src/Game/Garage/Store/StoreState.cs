/*
 * Puts the player's store model into the trucks window before showing it, since the window reads
 * the model as soon as it is activated, then fits the top bar to it; leaving hides the window
 * again. For a new profile the bar has no profile button, and its back button opens a dialog
 * instead of leading to the main menu.
 */
using Drayline.Core.Events;
using Drayline.UI.Windows;

namespace Drayline.Core.States;

/// <summary>Shows what is for sale. Whoever has no truck yet leaves with one, or not at all.</summary>
public sealed class StoreState() : DraylineState("StoreState")
{
    const string FirstTruckDialog = "T11_TruckBuy";

    protected override void _OnEnterInternal()
    {
        base._OnEnterInternal();
        var window = Managers.Windows.GetWindow<TrucksStoreWindow>();
        window.Inject(Managers.Player.TrucksStoreModel);
        Managers.Windows.Show(window);

        // Without a current profile this is false, so the bar takes its ordinary form.
        var isNew = Managers.Profiles.Current?.IsNew == true;
        var topPanel = Managers.Windows.GetWindow<TopPanel>();
        topPanel.Setup((isNew ? TopPanelState.BackButtonFinanceBar : TopPanelState.BackButtonProfileFinanceBar) | TopPanelState.WindowName);
        topPanel.SetProfileButtonInteractable(false);
        topPanel.SetCurrentWindowName(window.LocalizedName);
        topPanel.SetBackButtonAction(isNew ? BackButtonAction : MainEventsHelper.ToMainMenu);
    }

    protected override void _OnExitInternal()
    {
        base._OnExitInternal();
        Managers.Windows.Hide<TrucksStoreWindow>();
    }

    static void BackButtonAction() => Managers.Dialogs.ShowDialogWindow(ConfigManager.Config.GetDialog(FirstTruckDialog)!).RunLogged();
}
