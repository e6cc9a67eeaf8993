/*
 * Imitates a store with timers: initialization, prices and purchases each take effect three
 * seconds after they are asked for. Setup invents a price for each product, and RequestPrices
 * later formats that same number. A purchase goes through AStore's Complete with a locally made
 * receipt, so the backend still grants or refuses it. Delayed work passes through After, which
 * drops it once the store is disposed.
 */
using System.Globalization;
using Drayline.StandIns;
using Velmora.Engine.Device;

namespace Velmora.Services.Store;

/// <summary>
/// For developers: a store with made-up prices that takes its time and takes no money. It shows how the buttons look where things cost
/// something, in a currency and in letters that strain the fonts.
/// </summary>
public sealed class StoreFake : AStore
{
    /// <summary>Seconds.</summary>
    const double InitializationDelay = 3, OperationDelay = 3;
    const int MaxPrice = 25;

    readonly ILogger _logger = LoggingService.GetLogger<StoreFake>();
    bool _isInited;

    public override bool IsInited => _isInited;
    public override bool CanMakePurchases => true;
    public override bool CanRestorePurchases => true;

    public override void Setup(IStoreListener listener, IProductsContainer productsContainer)
    {
        _logger.Log("Setup");
        base.Setup(listener, productsContainer);
        foreach (var info in productsContainer.Products.Select(static product => product.Info))
        {
            // Written into the container's own ProductInfo objects, where RequestPrices reads it
            // again, so Setup has to run first. These dollar texts stand until then.
            info.Price = Rand.NextPrice99(MaxPrice);
            (info.PriceString, info.CurrencyCode) = (info.Price.ToString(CultureInfo.InvariantCulture), "USD");
        }
    }

    public override void Initialize()
    {
        _logger.Log("Initialize");
        After(InitializationDelay, () =>
        {
            _logger.Log("Initialize complete");
            // Set before the report, so a listener that checks IsInited in its handler sees true.
            _isInited = true;
            _listener.OnInitialized();
        });
    }

    public override void RequestPrices()
    {
        _logger.Log("Requesting prices");
        After(OperationDelay, () =>
        {
            foreach (var info in _productsContainer.Products.Select(static product => product.Info))
            {
                // Only the text changes to yen; the amount drawn in Setup is not converted.
                info.PriceString = StoreHelper.FormatPrice((decimal)info.Price, "JPY");
                info.Title = $"č{info.ProductId}č";
                info.IsAvailableToPurchase = true;
                _listener.OnProductInfoReceived(info);
            }
            PricesReceived = true;
            _listener.OnPricesReceived();
            _logger.Log("Prices received");
        });
    }

    public override void RequestPurchase(ProductInfo productInfo)
    {
        _logger.Log("Request purchase: {0}", productInfo.ShopId);
        // A new id for each request keeps two purchases of one product apart, and the receipt is
        // made for the same id.
        var transaction = $"Fake transaction id {Guid.NewGuid():N}";
        After(OperationDelay, () => Complete(new StorePurchase(productInfo.ShopId, transaction, LocalShop.ReceiptFor(productInfo.ShopId, transaction))));
    }

    public override void Dispose()
    {
        _logger.Log("Dispose");
        base.Dispose();
    }

    void After(double seconds, Action act)
    {
        Wait().RunLogged();

        async Task Wait()
        {
            // Runs on real time. Dispose does not cut the wait short, so the check has to come
            // after it.
            await Platform.Loop.Delay(seconds, Platform.Clock.RealTime);
            if (!_isDisposed)
                act();
        }
    }
}
