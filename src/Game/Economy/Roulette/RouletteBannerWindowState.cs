/*
 * Shows RoulettePopupWindow as a garage state with a back button.
 */
using Drayline.UI.Windows;

namespace Drayline.Core.States;

public sealed class RouletteBannerWindowState() : AbstractGarageState<RoulettePopupWindow>(
    "RouletteBannerWindow", TopPanelState.BackButton, isPreviousState: true);
