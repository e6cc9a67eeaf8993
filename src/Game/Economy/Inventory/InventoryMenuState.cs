/*
 * Garage state that pairs InventoryWindow with the BackButtonFinanceBar form of the top panel.
 */
using Drayline.UI.Windows;

namespace Drayline.Core.States;

public sealed class InventoryMenuState() : AbstractGarageState<InventoryWindow>("Inventory Menu", TopPanelState.BackButtonFinanceBar);
