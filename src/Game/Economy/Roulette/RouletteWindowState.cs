using Drayline.Core.Events;
using Drayline.UI.Windows;

namespace Drayline.Core.States;

public sealed class RouletteWindowState() : AbstractGarageState<RouletteWindow>(
    "RouletteWindow", TopPanelState.BackButtonRouletteBarFinanceBar | TopPanelState.WindowName, isPreviousState: true)
{
    /// <summary>The screen before may be the wheel's pop-up, which leads here again.</summary>
    protected override Action BackButtonAction => MenuEventHelper.ShowHomeMenu;
}
