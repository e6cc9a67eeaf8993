namespace Velmora.Services.Store;

/// <summary>For developers; see <see cref="StoreFake"/>.</summary>
public sealed class StoreServiceFake(IStoreServiceHandler handler) : StoreService<StoreFake, StoreInitializer, StoreServiceFake>(handler);
