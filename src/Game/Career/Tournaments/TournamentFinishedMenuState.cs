/*
 * Opens TournamentFinishedWindow as a garage state, with profile, fuel and finance bars in the top
 * panel.
 */
using Drayline.UI.Windows;

namespace Drayline.Core.States;

public sealed class TournamentFinishedMenuState() : AbstractGarageState<TournamentFinishedWindow>(
    "Tournament Finished Menu", TopPanelState.Profile | TopPanelState.FuelBar | TopPanelState.FinanceBar);
