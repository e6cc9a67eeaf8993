namespace Velmora.Services.Store;

/// <summary>A product as the catalogue, the store and the buttons share it. The store fills in price and texts.</summary>
public class ProductInfo(string productId, string shopId, bool isConsumable)
{
    /// <summary>The game's name for it.</summary>
    public string ProductId { get; } = productId;

    /// <summary>The store's and the backend's name for it.</summary>
    public string ShopId { get; } = shopId;

    /// <summary>Nothing in the game uses it today.</summary>
    public bool IsConsumable { get; } = isConsumable;
    public float Price { get; set; }
    public string PriceString { get; set; } = "";
    public string CurrencyCode { get; set; } = "";
    public string Title { get; set; } = "";
    public string Description { get; set; } = "";
    public bool IsAvailableToPurchase { get; set; }
}
