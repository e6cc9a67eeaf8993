/*
 * Shows LoyaltyRewardDetailsWindow for gold or silver chests. The choice is copied from
 * DraylineBlackboard before the base entry, as the window reads it on activation.
 */
using Drayline.UI.Windows;

namespace Drayline.Core.States;

public sealed class LoyaltyRewardDetailsState()
    : AbstractGarageState<LoyaltyRewardDetailsWindow>("LoyaltyRewardDetailsWindow", TopPanelState.BackButtonFuelBarFinanceBar, isPreviousState: true)
{
    protected override void _OnEnterInternal()
    {
        Managers.Windows.GetWindow<LoyaltyRewardDetailsWindow>().IsGoldChestDetail = DraylineBlackboard.IsLoyaltyRewardGoldChest;
        base._OnEnterInternal();
    }
}
