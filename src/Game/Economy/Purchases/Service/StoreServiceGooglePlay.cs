namespace Velmora.Services.Store;

/// <summary>Sells through the store of the platform; on a desktop that is the local one.</summary>
public sealed class StoreServiceGooglePlay(IStoreServiceHandler handler) : StoreService<StoreMobile, StoreInitializer, StoreServiceGooglePlay>(handler);
