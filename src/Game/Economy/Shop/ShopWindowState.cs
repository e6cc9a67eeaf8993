using Drayline.Core.Events;
using Drayline.MVVM.Models;
using Drayline.UI.Windows;

namespace Drayline.Core.States;

/// <summary>Shows the shop at the tab that was asked for; after a chest or a purchase, at the one where the player was.</summary>
public sealed class ShopWindowState() : DraylineState("ShopWindowState")
{
    ShopWindow? _window;

    protected override void _OnEnterInternal()
    {
        base._OnEnterInternal();
        _window = Managers.Windows.Show<ShopWindow>();
        _window.SetTab(DraylineBlackboard.TabToOpen);
        _window.TabChanged += Remember;

        var topPanel = Managers.Windows.GetWindow<TopPanel>();
        topPanel.Setup(Managers.Tutorial.IsStepCompleted(TutorialGlobalStepsEnum.TruckBuy) ? TopPanelState.BackButtonFinanceBar : TopPanelState.None);
        topPanel.SetCurrentWindowName(_window.LocalizedName);
        topPanel.SetBackButtonAction(CommonEventsHelper.ReturnToPreviousState);
        topPanel.IsShopButtonVisible = false;
    }

    protected override void _OnExitInternal()
    {
        _window?.TabChanged -= Remember;
        Managers.Windows.Hide(_window);
        _window = null;
        base._OnExitInternal();
    }

    static void Remember(ShopTab tab) => DraylineBlackboard.TabToOpen = tab;
}
