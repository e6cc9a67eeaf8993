/*
 * Shows RouletteChallengesWindow as a garage state, with the roulette bar in the top panel.
 */
using Drayline.UI.Windows;

namespace Drayline.Core.States;

public sealed class RouletteChallengesWindowState() : AbstractGarageState<RouletteChallengesWindow>(
    "RouletteChallenges", TopPanelState.BackButtonRouletteBarFinanceBar | TopPanelState.WindowName, isPreviousState: true);
