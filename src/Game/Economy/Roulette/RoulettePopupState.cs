/*
 * Shows RoulettePopupWindow as a pop-up and reports to the model that it was shown.
 */
using Drayline.UI.Windows;

namespace Drayline.Core.States;

public sealed class RoulettePopupState() : PopupEventBannerState<RoulettePopupWindow>("RoulettePopupState")
{
    protected override void AfterShow() => Managers.Player.Roulette.PopUpShown();
}
