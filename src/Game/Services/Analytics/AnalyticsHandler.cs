/*
 * Keeps one subscription to the purchases of the store that is registered now and passes each
 * purchase to the sender. Initialize listens to the container and adopts a store already there;
 * later registrations and removals switch the store through Follow.
 */
using Velmora.Services.Store;

namespace Velmora.Services.Analytics;

/// <summary>Hands on the purchases of the store, which comes with each login and goes with each restart.</summary>
public sealed class AnalyticsHandler(IAnalyticsPurchaseSender purchaseSender) : IDisposable
{
    readonly ILogger _logger = LoggingService.GetLogger<AnalyticsHandler>();
    IServiceContainer? _container;
    IStoreService? _storeService;

    public void Initialize()
    {
        // Remembered so that Dispose detaches from this same container, even if Default has
        // changed by then.
        _container = ServiceContainer.Default;
        _container?.ServiceRegistered += OnServiceRegistered;
        _container?.ServiceUnregistered += OnServiceUnregistered;
        Follow(_container?.TryResolve<IStoreService>());
    }

    public void Dispose()
    {
        _container?.ServiceRegistered -= OnServiceRegistered;
        _container?.ServiceUnregistered -= OnServiceUnregistered;
        Follow(null);
    }

    void OnServiceRegistered(IService service)
    {
        if (service is IStoreService store)
            Follow(store);
    }

    void OnServiceUnregistered(IService service)
    {
        // Only the followed store counts, so the late removal of an older one does not cut off its
        // successor.
        if (service == _storeService)
            Follow(null);
    }

    void Follow(IStoreService? store)
    {
        // Detaching first prevents double reports when the same store is given twice. Null only
        // detaches.
        _storeService?.ProductPurchased -= OnProductPurchased;
        _storeService = store;
        _storeService?.ProductPurchased += OnProductPurchased;
    }

    void OnProductPurchased(PurchaseEventArgs args)
    {
        _logger.Log("Product purchased: {0} {1}", args.Info, Debug.IsDebugMode ? "Debug version - analytics will not send for some platforms" : "");
        purchaseSender.Purchase(args);
    }
}
