/*
 * Carries the wish to see the shop at a certain tab, the chests unless told otherwise; OfferId can
 * be set only through the longer constructor.
 */
using Drayline.UI.Windows;

namespace Drayline.Core.Events;

public sealed class ShowShopCurrencyEvent : AbstractUIEvent
{
    public ShowShopCurrencyEvent() { }

    public ShowShopCurrencyEvent(ShopTab tab, bool isShowNotEnoughMessage = false, string? offerId = null)
    {
        Tab = tab;
        IsShowNotEnoughMessage = isShowNotEnoughMessage;
        OfferId = offerId;
    }

    public ShopTab Tab { get; set; } = ShopTab.Chest;
    public bool IsShowNotEnoughMessage { get; set; }
    public string? OfferId { get; }
}
