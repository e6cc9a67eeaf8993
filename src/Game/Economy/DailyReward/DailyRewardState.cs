/*
 * Pairs the daily reward window with a garage state and its top panel.
 */
using Drayline.UI.Windows;

namespace Drayline.Core.States;

public sealed class DailyRewardState()
    : AbstractGarageState<DailyRewardWindow>("DailyRewardState", TopPanelState.BackButtonFuelBarFinanceBar | TopPanelState.WindowName);
