namespace Drayline.UI.Windows;

/// <summary>A page of the shop.</summary>
public abstract class AbstractShopSection : Component
{
    public abstract ShopTab Tab { get; }
}
