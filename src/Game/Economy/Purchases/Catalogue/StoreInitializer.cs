/*
 * Assembles the catalogue from the fixed ids, the player's safe and the configured offers.
 */
namespace Velmora.Services.Store;

/// <summary>All that the game sells. The profile and the configuration must be in force.</summary>
public sealed class StoreInitializer : IStoreInitializer
{
    /// <summary>
    /// Two reads return different Product objects, so a caller that writes to them must keep its
    /// list. Configuration rows without an OfferId become no product.
    /// </summary>
    public List<Product> Products =>
    [
        .. ProductIds.Silver.Select(static id => new ProductSilver(id, ProductIds.ShopIdOf(id))),
        .. ProductIds.Gold.Select(static id => new ProductGold(id, ProductIds.ShopIdOf(id))),
        .. ProductIds.HighStakesCars.Select(static id => new ProductHighStakesCar(id, ProductIds.ShopIdOf(id))),
        new ProductSafe(ProductIds.Safe, Managers.Player.SafeModel.IapID.CurrentValue),
        .. ConfigManager.AdditionalConfig.IAP
            .Where(static row => !string.IsNullOrEmpty(row.OfferId))
            .Select(static row => new ProductOffer(row.OfferId, row.ID)),
    ];
}
