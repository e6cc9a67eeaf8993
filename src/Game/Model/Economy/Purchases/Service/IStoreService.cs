using Drayline.Profiles;

namespace Velmora.Services.Store;

/// <summary>The one way to the products of the store. It is there from the end of a login to the next restart.</summary>
public interface IStoreService : IService, IProductsContainer
{
    event Action? PricesReceived;
    event Action<ProductInfo>? ProductInfoReceived;
    event Action<PurchaseEventArgs>? ProductPurchased;
    event Action<TransactionFailedEventArgs>? TransactionFailed;

    /// <summary>What purchases brought for which nobody waited. Whoever shows an entry removes it.</summary>
    List<ChestContains> DeferredInApps { get; }

    /// <summary>The titles of such purchases that failed.</summary>
    List<string> DeferredFailedInApps { get; }

    string InitializationFailReason { get; }
    bool CanMakePayments { get; }
    bool CanRestorePurchases { get; }
    bool PricesRequestSucceeded { get; }

    Task<PurchaseResult> RequestPurchase(ProductInfo productInfo);
    void RequestPrices();

    T? TryGetProduct<T>(string id) where T : Product;
    T GetProduct<T>(string id) where T : Product;
    T? TryGetProductByShopId<T>(string shopId) where T : Product;
    T GetProductByShopId<T>(string shopId) where T : Product;

    // These four know only products that have a row in the configuration.
    ProductInfo? TryGetProductInfo(string id);
    ProductInfo GetProductInfo(string id);
    ProductInfo? TryGetProductInfoByShopId(string shopId);
    ProductInfo GetProductInfoByShopId(string shopId);

    bool IsProductValid(string shopId);
    bool IsProductAvailableForPurchase(string shopId);

    /// <summary>For developers: buys the starter pack without waiting for it.</summary>
    void FakeProcessPurchase();

    /// <summary>For developers: reports the starter pack as declined.</summary>
    void FakePurchaseFailure();
}
