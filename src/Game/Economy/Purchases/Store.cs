using Velmora.Services;
using Velmora.Services.Store;

namespace Drayline.Store;

/// <summary>Opens the store for a player who has signed in, and closes it when the game restarts.</summary>
public static class Store
{
    /// <summary>A new service at each reading.</summary>
    public static IStoreService PlatformStore => new StoreServiceGooglePlay(new StoreServiceHandler());

    public static void Open(IServiceContainer container)
    {
        if (container.TryResolve<IStoreService>() is not null)
            return;
        Platform.ProductStore = LocalStore.Create();
        container.Register(PlatformStore).Initialize();
    }

    public static void Close(IServiceContainer container)
    {
        if (container.TryResolve<IStoreService>() is not { } service)
            return;
        service.Dispose();
        container.Unregister<IStoreService>();
    }
}
