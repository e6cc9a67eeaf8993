/*
 * Shows the sale's pop-up, then tells the sale model so.
 */
using Drayline.UI.Windows;

namespace Drayline.Core.States;

public sealed class SalePopupState() : PopupEventBannerState<SalePopupWindow>("SalePopupState")
{
    protected override void AfterShow() => Managers.Player.SaleModel.PopUpShown();
}
