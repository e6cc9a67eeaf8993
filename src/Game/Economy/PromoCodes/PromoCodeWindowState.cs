/*
 * Ties PromoCodeWindow to a garage state and chooses what the top panel shows.
 */
using Drayline.UI.Windows;

namespace Drayline.Core.States;

public sealed class PromoCodeWindowState() : AbstractGarageState<PromoCodeWindow>(
    "PromoCodeWindow", TopPanelState.BackButtonFuelBarFinanceBar | TopPanelState.WindowName, isPreviousState: true);
