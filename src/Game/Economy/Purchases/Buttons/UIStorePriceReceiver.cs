using Velmora.Services;
using Velmora.Services.Store;

namespace Drayline.UI;

/// <summary>Shows one product of the store. It follows whichever store service there is, for as long as it is switched on.</summary>
public abstract class UIStorePriceReceiver : Component
{
    IServiceContainer? _container;
    IStoreService? _storeService;

    public string ProductId { get; set; } = "";

    /// <summary>Goes before <see cref="ProductId"/> when both are set.</summary>
    public string ProductShopId
    {
        get;
        set
        {
            if (field == value)
                return;
            field = value;
            LookUp();
        }
    } = "";

    /// <summary>Hears of every product of the catalogue.</summary>
    protected abstract void OnProductInfoReceived(ProductInfo info);

    protected override void OnEnable()
    {
        _container = ServiceContainer.Default;
        _container?.ServiceRegistered += Follow;
        _container?.ServiceUnregistered += Forget;
        Follow(_container?.TryResolve<IStoreService>());
    }

    protected override void OnDisable()
    {
        _container?.ServiceRegistered -= Follow;
        _container?.ServiceUnregistered -= Forget;
        Forget(_storeService);
    }

    void Follow(IService? service)
    {
        if (service is not IStoreService store)
            return;
        Forget(_storeService);
        _storeService = store;
        store.ProductInfoReceived += OnProductInfoReceived;
        LookUp();
    }

    void Forget(IService? service)
    {
        if (service != _storeService)
            return;
        _storeService?.ProductInfoReceived -= OnProductInfoReceived;
        _storeService = null;
    }

    void LookUp()
    {
        if ((ProductShopId.Length > 0 ? _storeService?.TryGetProductInfoByShopId(ProductShopId) : _storeService?.TryGetProductInfo(ProductId)) is { } info)
            OnProductInfoReceived(info);
    }
}
