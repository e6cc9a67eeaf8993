using Drayline.Core.Events;
using Drayline.UI.Windows;

namespace Drayline.Core.States;

/// <summary>Rewards are handed out: the bar has only the money that they fly to, and the way back.</summary>
public sealed class RewardsState() : AbstractGarageState("Rewards", isPreviousState: true)
{
    static TopPanel TopPanel => Managers.Windows.GetWindow<TopPanel>();

    protected override void _OnEnterInternal()
    {
        base._OnEnterInternal();
        TopPanel.SetBackButtonAction(CommonEventsHelper.ReturnToPreviousState);
        TopPanel.Setup(TopPanelState.BackButtonFinanceBar);
        TopPanel.IsShopButtonVisible = false;
    }

    protected override void _OnExitInternal()
    {
        TopPanel.Setup(TopPanelState.NoBackButton);
        TopPanel.SetBackButtonAction(MainEventsHelper.TryQuitGame);
        base._OnExitInternal();
    }
}
