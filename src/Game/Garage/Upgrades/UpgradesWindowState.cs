/*
 * Keeps the upgrades window on screen while the state is active: entering shows it and sets up the
 * top panel, and leaving hides it.
 */
using Drayline.Core.Events;
using Drayline.UI.Windows;

namespace Drayline.Core.States;

public sealed class UpgradesWindowState() : DraylineState("UpgradesWindowState")
{
    protected override void _OnEnterInternal()
    {
        base._OnEnterInternal();
        var window = Managers.Windows.Show<UpgradesWindow>();
        var topPanel = Managers.Windows.GetWindow<TopPanel>();
        topPanel.Setup(TopPanelState.BackButtonProfileFuelBarFinanceBar | TopPanelState.WindowName);
        // Needs the instance that Show returned, so the window is opened first.
        topPanel.SetCurrentWindowName(window.LocalizedName);
        topPanel.SetBackButtonAction(MenuEventHelper.ShowHomeMenu);
    }

    protected override void _OnExitInternal()
    {
        Managers.Windows.Hide<UpgradesWindow>();
        base._OnExitInternal();
    }
}
