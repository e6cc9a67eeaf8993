using Velmora.Services;
using Velmora.Services.Store;

namespace Drayline.Store;

/// <summary>Opens the store for a player who has signed in, and closes it when the game restarts.</summary>
public static class Store
{
    /// <summary>A new service at each reading.</summary>
    public static IStoreService PlatformStore => StoreBuilder.GetDefaultStore();

    public static void Open(IServiceContainer container)
    {
        if (container.TryResolve<IStoreService>() is not null)
            return;
        Platform.ProductStore = LocalStore.Create();
        container.Register(PlatformStore).Initialize();
    }

    /// <summary>For developers: made-up prices until the next login.</summary>
    public static void OpenFake(IServiceContainer container)
    {
        Close(container);
        container.Register<IStoreService>(new StoreServiceFake(new StoreServiceHandler())).Initialize();
    }

    public static void Close(IServiceContainer container)
    {
        if (container.TryResolve<IStoreService>() is not { } service)
            return;
        service.Dispose();
        container.Unregister<IStoreService>();
    }
}
