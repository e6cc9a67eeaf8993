namespace Velmora.Engine.Device;

public enum StoreFailure
{
    Unknown,
    PurchasingUnavailable,
    ExistingPurchasePending,
    ProductUnavailable,
    UserCancelled,
    PaymentDeclined,
    DuplicateTransaction,
}

/// <param name="Currency">Its code, such as "USD".</param>
public sealed record StoreProduct(string Id, string Title, string Description, decimal Price, string Currency, bool IsAvailable = true);

public sealed record StorePurchase(string ProductId, string TransactionId, string Receipt);

/// <summary>The shop of the system, where things cost real money.</summary>
public interface IProductStore
{
    bool CanMakePurchases { get; }

    /// <summary>Asks the shop for what the game sells.</summary>
    /// <returns>Null when the shop cannot be used; <see cref="FailReason"/> tells why.</returns>
    Task<IReadOnlyList<StoreProduct>?> Start(IReadOnlyCollection<string> productIds);
    string? FailReason { get; }

    void Buy(string productId);

    /// <summary>
    /// A purchase that was paid for, now or in an earlier run. It comes again at each start until <see cref="Confirm"/>.
    /// </summary>
    event Action<StorePurchase>? Purchased;
    event Action<string, StoreFailure>? Failed;

    /// <summary>The purchase of this product waits for somebody's approval; it succeeds or fails later.</summary>
    event Action<string>? Deferred;

    /// <summary>The player has got what was bought.</summary>
    void Confirm(StorePurchase purchase);
}
