/*
 * Ties the challenges window to a garage state and its top panel.
 */
using Drayline.UI.Windows;

namespace Drayline.Core.States;

public sealed class ChallengeMenuState()
    : AbstractGarageState<ChallengesWindow>("Challenge Menu", TopPanelState.BackButtonProfileFuelBarFinanceBar | TopPanelState.WindowName);
