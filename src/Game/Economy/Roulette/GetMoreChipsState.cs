/*
 * Shows NotEnoughChipsWindow as a garage state, with the roulette bar in the top panel.
 */
using Drayline.UI.Windows;

namespace Drayline.Core.States;

public sealed class GetMoreChipsState() : AbstractGarageState<NotEnoughChipsWindow>(
    "Get More Chips", TopPanelState.BackButtonRouletteBarFinanceBar | TopPanelState.WindowName, isPreviousState: true);
