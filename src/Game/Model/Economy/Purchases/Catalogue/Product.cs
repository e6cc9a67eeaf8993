/*
 * Gives each kind of purchase its own class around a shared product info. Silver and gold look up
 * their amounts in the configuration by shop id at each read. The others carry a
 * ChestRewardProductInfo, which has room for what a purchase brought.
 */
namespace Velmora.Services.Store;

/// <summary>An entry of the catalogue; its class tells what a purchase brings.</summary>
public class Product(ProductInfo info)
{
    public Product(string id, string shopId, bool isConsumable)
        : this(new ProductInfo(id, shopId, isConsumable))
    {
    }

    public ProductInfo Info { get; } = info;
}

public sealed class ProductSilver(string id, string shopId) : Product(id, shopId, isConsumable: true)
{
    public int Amount => ConfigManager.InAppsConfig.SilverForIAP(Info.ShopId);
}

public sealed class ProductGold(string id, string shopId) : Product(id, shopId, isConsumable: true)
{
    public int Amount => ConfigManager.InAppsConfig.GoldForIAP(Info.ShopId);
}

/// <summary>
/// Info is declared as the base class, so reaching the chest's contents takes a cast.
/// </summary>
public sealed class ProductHighStakesCar(string id, string shopId) : Product(new ChestRewardProductInfo(id, shopId, isConsumable: true));

public sealed class ProductSafe(string id, string shopId) : Product(new ChestRewardProductInfo(id, shopId, isConsumable: true));

public sealed class ProductOffer(string id, string shopId) : Product(new ChestRewardProductInfo(id, shopId, isConsumable: true));
