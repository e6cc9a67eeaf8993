namespace Velmora.Services.Store;

/// <summary>The same for phones whose store has that name.</summary>
public sealed class StoreServiceAppStore(IStoreServiceHandler handler) : StoreService<StoreMobile, StoreInitializer, StoreServiceAppStore>(handler);
