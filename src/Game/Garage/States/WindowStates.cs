/*
 * Ties each window to a garage state through the type argument, while the base class is given the
 * name and the top bar's layout. TruckSelectionState differs from the others: its bar shows the
 * money, and it leaves isPreviousState at its default.
 */
using Drayline.UI.Windows;

namespace Drayline.Core.States;

// States that show one window each.

public sealed class SettingsState()
    : AbstractGarageState<SettingsWindow>("Settings Window", TopPanelState.BackButton, isPreviousState: true);

public sealed class LanguageSelectState()
    : AbstractGarageState<LanguageSelectWindow>("Language Select Window", TopPanelState.BackButton, isPreviousState: true);

public sealed class LocalProfileState()
    : AbstractGarageState<LocalProfileWindow>("Profile Local Window", TopPanelState.BackButton, isPreviousState: true);

public sealed class TruckSelectionState()
    : AbstractGarageState<GarageCollectionWindow>("Truck Selection", TopPanelState.BackButtonFinanceBar);
