/*
 * Connects the platform's product store to the flow in AStore. Setup subscribes to its events,
 * Initialize starts it with the catalogue's shop ids, and RequestPrices copies what it listed into
 * the matching ProductInfo objects. RequestPurchase only passes the id on; the outcome comes back
 * through the Purchased, Failed or Deferred event. A purchase is then granted by the backend and
 * confirmed to the platform, and Dispose ends the subscriptions.
 */
using Velmora.Engine.Device;

namespace Velmora.Services.Store;

/// <summary>
/// Sells through the platform's store. That reports a purchase at every start until it is confirmed.
/// </summary>
public sealed class StoreMobile : AStore
{
    readonly ILogger _logger = LoggingService.GetLogger<StoreMobile>();
    readonly IProductStore _platform = Platform.ProductStore;
    /// <summary>
    /// Null until the platform has started, and again after Dispose; IsInited rests on this alone.
    /// </summary>
    IReadOnlyList<StoreProduct>? _products;

    public override bool IsInited => _products is not null;
    public override bool CanMakePurchases => IsInited && _platform.CanMakePurchases;

    /// <summary>All products are used up at once, so there is nothing to restore.</summary>
    public override bool CanRestorePurchases => false;

    public override void Setup(IStoreListener listener, IProductsContainer productsContainer)
    {
        _logger.Log("Setup");
        base.Setup(listener, productsContainer);
        // Subscribed before Initialize starts the platform, so purchases left over from an earlier
        // run find a handler.
        _platform.Purchased += OnPurchased;
        _platform.Failed += OnPurchaseFailed;
        _platform.Deferred += listener.OnTransactionWaitingForParentsApproval;
    }

    public override void Initialize()
    {
        _logger.Log("Initialize");
        Start().RunLogged();
    }

    async Task Start()
    {
        var products = await _platform.Start([.. _productsContainer.Products.Select(static product => product.Info.ShopId)]);
        // Disposed during the wait: storing the products now would make IsInited true again and
        // call a listener that has left.
        if (_isDisposed)
            return;
        // Null means that the start failed. The listener is not called; the reason stays in
        // InitializationFailReason, and IsInited remains false.
        if (products is null)
        {
            InitializationFailReason = _platform.FailReason;
            _logger.LogWarning($"Initialize failed with error: {InitializationFailReason}");
            return;
        }
        _logger.Log("Initialized successful");
        _products = products;
        _listener.OnInitialized();
    }

    public override void RequestPrices()
    {
        _logger.Log("Requesting prices");
        foreach (var product in _products ?? [])
        {
            // A product that is unknown or unavailable is only logged, and its info keeps the
            // values it had.
            if (InfoOf(product.Id) is not { } info)
                _logger.Log("Unknown product in collection with shopId: {0}", product.Id);
            else if (!product.IsAvailable)
                _logger.Log("Unavailable to purchase product in collection with shopId: {0}", product.Id);
            else
            {
                (info.Price, info.CurrencyCode) = ((float)product.Price, product.Currency);
                (info.Title, info.Description) = (product.Title, product.Description);
                info.PriceString = StoreHelper.FormatPrice(product.Price, product.Currency);
                info.IsAvailableToPurchase = true;
                _listener.OnProductInfoReceived(info);
            }
        }
        PricesReceived = true;
        _listener.OnPricesReceived();
    }

    public override void RequestPurchase(ProductInfo productInfo)
    {
        _logger.Log("Initiate purchase for shopId: '{0}'", productInfo.ShopId);
        _platform.Buy(productInfo.ShopId);
    }

    public override void Dispose()
    {
        _logger.Log("Dispose");
        _platform.Purchased -= OnPurchased;
        _platform.Failed -= OnPurchaseFailed;
        // Deferred was bound to the listener itself, so this needs the same _listener that Setup
        // stored.
        _platform.Deferred -= _listener.OnTransactionWaitingForParentsApproval;
        _products = null;
        base.Dispose();
    }

    /// <summary>
    /// AStore calls this after a grant or a refusal. Other failures leave the purchase unconfirmed,
    /// so the platform reports it again at the next start.
    /// </summary>
    protected override void Confirm(StorePurchase purchase) => _platform.Confirm(purchase);
    protected override StoreProduct? Listed(string shopId) => _products?.FirstOrDefault(product => product.Id == shopId);

    /// <summary>
    /// A transaction already in the profile is only confirmed. With no current profile the
    /// comparison is false, and the purchase goes to the backend.
    /// </summary>
    void OnPurchased(StorePurchase purchase)
    {
        // The login has brought all that it gave; shown as a reward, its parts would come onto the shelf once more.
        if (Managers.Profiles.Current?.InAppTransactionIds.Contains(purchase.TransactionId) == true)
            Confirm(purchase);
        else
            Complete(purchase);
    }

    /// <summary>
    /// Reasons without a counterpart arrive as StoreError.Unknown, and Fail reports nothing once
    /// the store is disposed.
    /// </summary>
    void OnPurchaseFailed(string shopId, StoreFailure reason) => Fail(shopId, StoreHelper.PurchasingErrorToStoreError(reason));
}
