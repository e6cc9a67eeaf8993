using Drayline.Server;
using Velmora.Engine.Device;

namespace Velmora.Services.Store;

/// <summary>A store as the service drives it: it prices the catalogue, sells, has the backend grant what was sold, and reports to its listener.</summary>
public abstract class AStore : IDisposable
{
    protected IStoreListener _listener = null!;
    protected IProductsContainer _productsContainer = null!;

    /// <summary>Nobody listens any more.</summary>
    protected bool _isDisposed;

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
    public virtual void Dispose() => (_isDisposed, PricesReceived) = (true, false);

    /// <summary>The purchase needs no report at the next start: it is granted, or never will be.</summary>
    protected virtual void Confirm(StorePurchase purchase) { }

    protected virtual StoreProduct? Listed(string shopId) => null;

    protected ProductInfo? InfoOf(string shopId) => _productsContainer.Products.Find(product => product.Info.ShopId == shopId)?.Info;

    /// <summary>For something that was paid for. A failure is told to the listener.</summary>
    protected void Complete(StorePurchase purchase) =>
        Grant(purchase).RunLogged(onFailed: () => Fail(purchase.ProductId, StoreError.Unknown));

    protected void Fail(string shopId, StoreError error)
    {
        if (_isDisposed)
            return;
        _listener.OnPurchaseFinished();
        _listener.OnTransactionFailed(error, InfoOf(shopId)?.Title is { Length: > 0 } title ? title : shopId);
    }

    async Task Grant(StorePurchase purchase)
    {
        ProfileAndChestContainsResponse? response;
        try
        {
            response = await Backend.PurchaseComplete(purchase.ProductId, purchase.TransactionId, purchase.Receipt);
        }
        catch (AWS.PurchaseRefusedException)
        {
            Confirm(purchase);
            Fail(purchase.ProductId, StoreError.PaymentDeclined);
            return;
        }
        if (response?.Contains is null || _isDisposed)
        {
            Fail(purchase.ProductId, StoreError.Unknown);
            return;
        }

        Confirm(purchase);
        var info = InfoOf(purchase.ProductId) ?? new ProductInfo(purchase.ProductId, purchase.ProductId, isConsumable: true);
        (info as ChestRewardProductInfo)?.ChestRewardContainer = response.Contains;
        _listener.OnPurchaseFinished();
        _listener.OnProductPurchased(new PurchaseEventArgs(info, purchase.TransactionId, purchase.Receipt, Listed(purchase.ProductId)), response);
    }
}
