using Velmora.Services;
using Velmora.Services.Store;

namespace Drayline.Store;

public static class StoreBuilder
{
    /// <summary>A new service for the store of the device.</summary>
    public static IStoreService GetDefaultStore() => Services.SystemInfoService.CurrentPlatform == PlatformTypeEnum.iOS
        ? new StoreServiceAppStore(new StoreServiceHandler())
        : new StoreServiceGooglePlay(new StoreServiceHandler());
}
