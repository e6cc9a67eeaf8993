namespace Velmora.Services.Store;

/// <summary>A store as the service drives it: it prices the catalogue, sells, and reports to its listener.</summary>
public abstract class AStore : IDisposable
{
    protected IStoreListener _listener = null!;
    protected IProductsContainer _productsContainer = null!;

    public string? InitializationFailReason { get; protected set; } = "not initialized";
    public bool PricesReceived { get; protected set; }
    public abstract bool IsInited { get; }
    public abstract bool CanMakePurchases { get; }
    public abstract bool CanRestorePurchases { get; }

    public virtual void Setup(IStoreListener listener, IProductsContainer productsContainer) =>
        (_listener, _productsContainer) = (listener, productsContainer);

    public abstract void Initialize();
    public abstract void RequestPurchase(ProductInfo productInfo);
    public abstract void RequestPrices();
    public abstract void Dispose();
}
