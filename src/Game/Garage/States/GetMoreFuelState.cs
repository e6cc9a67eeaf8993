using Drayline.UI.Windows;

namespace Drayline.Core.States;

/// <summary>Here the fuel bar has no button, as it would lead here.</summary>
public sealed class GetMoreFuelState()
    : AbstractGarageState<NotEnoughFuelWindow>("Get More Fuel", TopPanelState.BackButtonFuelBarFinanceBar, isPreviousState: true)
{
    protected override void _OnEnterInternal()
    {
        base._OnEnterInternal();
        Managers.Windows.GetWindow<TopPanel>().IsFuelReserveEnabled = false;
    }

    protected override void _OnExitInternal()
    {
        Managers.Windows.GetWindow<TopPanel>().IsFuelReserveEnabled = true;
        base._OnExitInternal();
    }
}
