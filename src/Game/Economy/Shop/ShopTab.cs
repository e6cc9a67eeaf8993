/*
 * The key by which the shop's sections, toggles and events match.
 */
namespace Drayline.UI.Windows;

public enum ShopTab
{
    Offers,
    Chest,
    Gold,
    Cash,
    PromoCode,
}
