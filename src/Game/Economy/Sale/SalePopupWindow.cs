/*
 * Feeds the event pop-up with the sale model's state and its times to start and finish. Continuing
 * asks for the shop's gold tab with priority for offers; returning leads to the home menu.
 */
using Drayline.Core.Events;
using Drayline.MVVM.Models;

namespace Drayline.UI.Windows;

public sealed class SalePopupWindow : EventPopupWindow
{
    protected override ReadOnlyReactiveProperty<EventState> ReactiveState => Managers.Player.SaleModel.State;
    protected override ReadOnlyReactiveProperty<TimeSpan> ReactiveStartTime => Managers.Player.SaleModel.StartAfter;
    protected override ReadOnlyReactiveProperty<TimeSpan> ReactiveFinishTime => Managers.Player.SaleModel.FinishAfter;
    protected override Action? ContinueAction => static () => MenuEventHelper.ShowShopTabWithOffersPriority(ShopTab.Gold);
    protected override Action? ReturnAction => MenuEventHelper.ShowHomeMenu;
}
