using Drayline.Store.Deliveries;

namespace Drayline.UI;

/// <summary>Buys, orders and delivers one product, so that cards, store and upgrades offer all of them alike.</summary>
public interface IDeliveryPurchasesHandler
{
    IProduct Product { get; }

    /// <summary>For gold, at once.</summary>
    Task<StoreManagerStatus> BuyAsync();

    /// <summary>For cash; it arrives later.</summary>
    Task<StoreManagerStatus> OrderAsync();

    /// <summary>Pays gold for the rest of the way.</summary>
    Task<StoreManagerStatus> DeliverAsync();
}
