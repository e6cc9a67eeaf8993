/*
 * Joins a store that reports through callbacks to callers that await one purchase. RequestPurchase
 * starts _task and remembers the product in _awaited; the store, given this object in the
 * constructor, later reports a purchase, a failure or a wait for approval. Such a report raises
 * its event and, if it fits _awaited, ends the wait through Finish; purchases and failures that
 * fit nothing awaited can land in the Deferred lists. Requests need an inited store, while product
 * look-ups read Products without testing for it.
 */
using Drayline.Profiles;
using Drayline.Server;

namespace Velmora.Services.Store;

/// <summary>Turns the reports of a store into one awaited purchase at a time, and keeps those for which nobody waits.</summary>
/// <typeparam name="TService">Gives the log its name.</typeparam>
public abstract class StoreService<TStore, TInitializer, TService> : IStoreService, IStoreListener
    where TStore : AStore, new() where TInitializer : IStoreInitializer, new()
{
    const string NotFound = "Product not found";

    readonly ILogger _logger = LoggingService.GetLogger<TService>();
    readonly ConfirmationTask<PurchaseResult> _task = new();
    readonly IStoreServiceHandler _handler;
    readonly TStore _store = new();

    /// <summary>A late purchase may end while the player waits for another one.</summary>
    ProductInfo? _awaited;

    protected StoreService(IStoreServiceHandler handler)
    {
        _logger.Log("Creating");
        _handler = handler ?? throw new ArgumentNullException(nameof(handler));
        Products = new TInitializer().Products;
        // Comes last, so that a callback during Setup would already find _handler and Products
        // set.
        _store.Setup(this, this);
    }

    public event Action? PricesReceived;
    public event Action<ProductInfo>? ProductInfoReceived;
    public event Action<PurchaseEventArgs>? ProductPurchased;
    public event Action<TransactionFailedEventArgs>? TransactionFailed;
    public event Action<string>? TransactionWaitingForParentsApproval;

    public List<Product> Products { get; }
    public List<ChestContains> DeferredInApps { get; } = [];
    public List<string> DeferredFailedInApps { get; } = [];
    public string InitializationFailReason => _store.InitializationFailReason ?? "service is not initialized";
    /// <summary>
    /// The store is asked only once it is inited; before that the answer is false. Each reading
    /// writes to the log.
    /// </summary>
    public bool CanMakePayments => IsInited() && Logged("Can make purchases: {0}", _store.CanMakePurchases);
    public bool CanRestorePurchases => IsInited() && Logged("Can restore purchases: {0}", _store.CanRestorePurchases);
    public bool PricesRequestSucceeded => _store.PricesReceived;

    ProductInfo? StarterPack => Products.Find(static product => product.Info.ShopId.Contains("starter2"))?.Info;

    public void Initialize()
    {
        _logger.Log("Connecting and initializing store");
        if (!_store.IsInited)
            _store.Initialize();
    }

    public void Dispose()
    {
        DeferredInApps.Clear();
        DeferredFailedInApps.Clear();
        // Nothing below ends the task, so whoever still awaits a purchase gets StoreDisposed here.
        if (_task.IsRunning)
            Finish(new PurchaseResult(StoreError.StoreDisposed));
        _logger.Log("Dispose");
        _handler.Dispose();
        _store.Dispose();
    }

    public Task<PurchaseResult> RequestPurchase(ProductInfo productInfo)
    {
        if (!IsInited())
            return Task.FromResult(new PurchaseResult(StoreError.StoreNotInitialized));
        _logger.Log("Purchasing product: {0}", productInfo.ShopId);
        // The wait and _awaited are set before the store is asked, because a store that reports
        // from inside RequestPurchase must find them. Set afterwards, that report would count as
        // one nobody waits for.
        var result = _task.StartAsync();
        _awaited = productInfo;
        _handler.OnPurchaseStarted();
        _store.RequestPurchase(productInfo);
        return result;
    }

    public void RequestPrices()
    {
        _logger.Log("Requesting prices for products");
        if (IsInited())
            _store.RequestPrices();
    }

    public T GetProduct<T>(string id) where T : Product =>
        As<T>(ById(id), $"Product with Id:{id} not found");

    public T GetProductByShopId<T>(string shopId) where T : Product =>
        As<T>(ByShopId(shopId), $"Product with ShopId:{shopId} not found");

    /// <summary>
    /// Null stands both for an unknown id and for a product that is not a T.
    /// </summary>
    public T? TryGetProduct<T>(string id) where T : Product => OrLog(ById(id) as T, $"{NotFound}, ProductId: {id}");
    public T? TryGetProductByShopId<T>(string shopId) where T : Product => OrLog(ByShopId(shopId) as T, $"{NotFound}, ProductShopId: {shopId}");
    public ProductInfo GetProductInfo(string id) => Configured(ById(id)) ?? throw new NullProductException(NotFound);
    public ProductInfo GetProductInfoByShopId(string shopId) => Configured(ByShopId(shopId)) ?? throw new NullProductException(NotFound);
    public ProductInfo? TryGetProductInfo(string id) => OrLog(Configured(ById(id)), $"{NotFound}, ProductId: {id}");
    public ProductInfo? TryGetProductInfoByShopId(string shopId) => OrLog(Configured(ByShopId(shopId)), $"{NotFound}, ProductShopId: {shopId}");

    public bool IsProductValid(string shopId)
    {
        if (ByShopId(shopId) is not null)
            return true;
        _logger.LogError("product can not be found by shop id " + shopId);
        return false;
    }

    public bool IsProductAvailableForPurchase(string shopId) => IsProductValid(shopId) && ByShopId(shopId)!.Info.IsAvailableToPurchase;

    /// <summary>
    /// Goes past _task and _awaited, so unless the same pack is being awaited, its purchase is
    /// treated as a late one.
    /// </summary>
    public void FakeProcessPurchase()
    {
        if (IsInited() && StarterPack is { } pack)
            _store.RequestPurchase(pack);
    }

    public void FakePurchaseFailure()
    {
        // With the pack's title a wait for that pack ends in PaymentDeclined; otherwise the title
        // is added to DeferredFailedInApps.
        if (IsInited() && StarterPack is { } pack)
            OnTransactionFailed(StoreError.PaymentDeclined, pack.Title);
    }

    public void OnInitialized()
    {
        _logger.Log("Initialized. Requesting prices");
        // RequestPrices tests IsInited again, so the store has to be inited before it calls this.
        RequestPrices();
    }

    public void OnPurchaseFinished()
    {
        _logger.Log("Purchase finished");
        _handler.OnPurchaseFinished();
    }

    public void OnPricesReceived() => PricesReceived?.Invoke();

    public void OnProductInfoReceived(ProductInfo info)
    {
        _logger.Log("Product info received for product '{0}'", info.ProductId);
        ProductInfoReceived?.Invoke(info);
    }

    public void OnProductPurchased(PurchaseEventArgs purchase, ProfileAndChestContainsResponse? response)
    {
        _logger.Log("Product purchased: '{0}'", purchase.Info.ProductId);
        ProductPurchased?.Invoke(purchase);
        // Only the awaited product ends the wait. If A is awaited and B arrives, B's contents are
        // kept in DeferredInApps and the wait for A goes on; without contents in the response,
        // only the event tells of B.
        if (_awaited == purchase.Info)
            Finish(new PurchaseResult(purchase));
        else if (response?.Contains is { } contents)
            DeferredInApps.Add(contents);
    }

    public void OnTransactionFailed(StoreError error, string? productTitle)
    {
        var failure = new TransactionFailedEventArgs(error);
        _handler.OnTransactionFailed(failure);
        TransactionFailed?.Invoke(failure);
        // The title may hold either the title or the shop id. A null title is taken as the failure
        // of whatever is awaited, and is not kept if nothing is. While "A" is awaited, a failure
        // of "B" goes to the list and "A" stays open.
        if (_awaited is { } awaited && (productTitle is null || productTitle == awaited.Title || productTitle == awaited.ShopId))
            Finish(new PurchaseResult(error));
        else if (productTitle is not null)
            DeferredFailedInApps.Add(productTitle);
    }

    public void OnTransactionWaitingForParentsApproval(string storeSpecificId)
    {
        _handler.OnTransactionWaitingForParentsApproval(storeSpecificId);
        TransactionWaitingForParentsApproval?.Invoke(storeSpecificId);
        // Ends the wait without a purchase. Once approved, the product is no longer awaited, so
        // OnProductPurchased handles it as a late one.
        if (_awaited?.ShopId == storeSpecificId)
            Finish(new PurchaseResult(StoreError.WaitingForParentsApproval));
    }

    public void OnRestorePurchasesFinished()
    {
        _handler.OnRestorePurchasesFinished();
        _logger.Log("Restore purchases finished");
    }

    void Finish(PurchaseResult result)
    {
        // Cleared before the task ends: code resumed by Finish may request the next purchase at
        // once, and clearing later would wipe out its _awaited.
        _awaited = null;
        _task.Finish(result);
    }

    bool IsInited()
    {
        if (!_store.IsInited)
            _logger.Log("Store not inited. Last request won't be processed");
        return _store.IsInited;
    }

    bool Logged(string line, bool value)
    {
        _logger.Log(line, value);
        return value;
    }

    T? OrLog<T>(T? found, string line) where T : class
    {
        if (found is null)
            _logger.Log(line);
        return found;
    }

    Product? ById(string id) => Products.Find(product => product.Info.ProductId == id);
    Product? ByShopId(string shopId) => Products.Find(product => product.Info.ShopId == shopId);

    /// <summary>
    /// A product without server data for its shop id counts as missing here, so TryGetProductInfo
    /// can give null where TryGetProduct finds the product.
    /// </summary>
    static ProductInfo? Configured(Product? product) =>
        product is not null && ConfigManager.InAppsConfig.GetIAPServerData(product.Info.ShopId) is not null ? product.Info : null;

    /// <summary>
    /// The passed text is used only when the product exists but is not a T.
    /// </summary>
    static T As<T>(Product? product, string ofAnotherClass) where T : Product =>
        product as T ?? throw new NullProductException(product is null ? NotFound : ofAnotherClass);
}
