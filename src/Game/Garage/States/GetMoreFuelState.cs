using Drayline.UI.Windows;

namespace Drayline.Core.States;

public sealed class GetMoreFuelState()
    : AbstractGarageState<NotEnoughFuelWindow>("Get More Fuel", TopPanelState.BackButtonFuelBarFinanceBar, isPreviousState: true)
{
    protected override void _OnEnterInternal()
    {
        base._OnEnterInternal();
        SetFuelBar(isHere: true);
    }

    protected override void _OnExitInternal()
    {
        SetFuelBar(isHere: false);
        base._OnExitInternal();
    }

    // The bar shows how long the next fuel takes, and no button that leads here.
    static void SetFuelBar(bool isHere)
    {
        var topPanel = Managers.Windows.GetWindow<TopPanel>();
        topPanel.IsFuelReserveTimerVisible = isHere;
        topPanel.IsFuelReserveEnabled = !isHere;
    }
}
